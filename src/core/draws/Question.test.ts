/*
 * Checks that an older request's late answer neither reaches `take` nor leaves the question open.
 */
import { expect, it, vi } from 'vitest'
import { Question } from './Question'

it('drops an answer that a later one has overtaken', async () => {
  const pending: ((answer: string) => void)[] = []
  const take = vi.fn()
  const question = new Question('draw', () => new Promise<string>((end) => pending.push(end)), take)
  question.ask()
  question.ask()

  pending[1]?.('new')
  pending[0]?.('old')
  // A timer runs only after the promise callbacks of both answers.
  await new Promise((resolve) => setTimeout(resolve))
  expect(take.mock.calls).toEqual([['new']])
  expect(question.isOpen).toBe(false)
})
