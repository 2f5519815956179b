/*
 * Runs useDrawQuestion in a bare effect scope that stands for the screen, with promises resolved
 * by hand, so that answers can come out of order or after the scope has stopped.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { isWaiting } from '@/core/waiting'
import { useDrawQuestion } from './useDrawQuestion'

it('answers only the latest question, and ends its cover with the screen', async () => {
  const screen = effectScope()
  const question = screen.run(useDrawQuestion)!
  const answers: ((answer: string) => void)[] = []
  const request = () => new Promise<string>((resolve) => answers.push(resolve))
  const [take, fail] = [vi.fn(), vi.fn()]

  void question.send(request, take, fail)
  void question.send(request, take, fail)
  // The second send has already aborted the first, so 'May' may reach neither callback.
  answers[1]!('June')
  answers[0]!('May')
  await flushPromises()
  expect(take.mock.calls).toEqual([['June']])
  expect(isWaiting()).toBe(false)

  void question.send(request, take, fail)
  expect(isWaiting()).toBe(true)
  // The request is still open here, so only the abort on disposal can end the cover.
  screen.stop()
  await flushPromises()
  expect(isWaiting()).toBe(false)
  answers[2]!('July')
  await flushPromises()
  expect(take).toHaveBeenCalledOnce()
  expect(fail).not.toHaveBeenCalled()
})
