/*
 * Mounts the statistics page against a replaced network and checks what it asks for, when the
 * waiting cover lies over it and how many rows its sections show. `openPage` hands back the page
 * with two readers, one for the lists asked for and one for the rows; both look afresh at each
 * call. The tests differ in the answers and the configuration they pass in.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { isWaiting } from '@/core/waiting'
import { expectConsole } from '@/testing/expectConsole'
import { CUT, replaceNetwork, type Answers } from '@/testing/gameNetwork'
import Stats5eMarbo from './stats5eMarbo.vue'

/**
 * More than the five rows that a section shows by default, so the counts below come from the limit
 * and not from the data.
 */
const TEN = {
  numeri: Array.from({ length: 10 }, (_, index) => ({ numero: index + 1, numeroEstrazioni: 20 })),
}

function openPage(answers: Answers, remoteConfig: RemoteConfiguration = {}) {
  const requests = replaceNetwork(answers)
  const page = mount(Stats5eMarbo, { props: { remoteConfig } })
  return {
    page,
    asked: () => requests('/daily/').map(({ url }) => /(\w+)\.json/.exec(url)?.[1]),
    rowCounts: () => page.findAll('section').map((section) => section.findAll('li').length),
  }
}

it('asks for one list after another, under a cover until the second has come', async () => {
  // Each request hangs until the test calls its `resolve`, which lets it look at the page between
  // two answers.
  const arrivals: ((answer: unknown) => void)[] = []
  const { page, asked, rowCounts } = openPage({
    '/daily/': () => new Promise((resolve) => arrivals.push(resolve)),
  })
  // The order of the requests, which isn't that of the page. The flag tells whether the cover is
  // still there while that list is awaited.
  const expected = [
    ['frequenti', true],
    ['ritardatari', true],
    ['ritardatariAssoluti', false],
    ['ritardatariOvertime', false],
    ['frequentiOvertime', false],
  ] as const
  for (const [index, [name, isCovered]] of expected.entries()) {
    await flushPromises()
    expect(asked()).toHaveLength(index + 1)
    expect(asked().at(-1)).toBe(name)
    expect(isWaiting()).toBe(isCovered)
    arrivals[index]!(TEN)
  }
  await flushPromises()
  expect(rowCounts()).toEqual([5, 5, 5, 5, 5])
  page.unmount()
})

it('takes the cover along, and asks no further, when the player leaves', async () => {
  let answer!: (answer: unknown) => void
  const { page, asked } = openPage({ '/daily/': new Promise((resolve) => (answer = resolve)) })
  expect(isWaiting()).toBe(true)
  page.unmount()
  expect(isWaiting()).toBe(false)
  // The answer comes after the page has gone, and must not set off the request for `ritardatari`.
  answer(TEN)
  await flushPromises()
  expect(asked()).toEqual(['frequenti'])
})

it('shows as many numbers as the operator sets, none where a present setting names none', async () => {
  const statisticheDorabella = { maxItems_ritardatariAssoluti: 3, maxItems_frequenti: 8 }
  const { rowCounts } = openPage({ '/daily/': TEN }, { configurations: { statisticheDorabella } })
  await flushPromises()
  // In page order: the first two sections share one limit, hence 3 and 3. The two overtime limits
  // are missing from a setting that is present, which gives 0 and not the default of 5.
  expect(rowCounts()).toEqual([3, 3, 8, 0, 0])
})

it('tells a failure from too few draws, and asks again only for the missing lists', async () => {
  expectConsole('warn', /Network error/)
  const answers: Answers = { '/daily/frequenti.json': TEN, '/daily/': CUT }
  const { page, asked, rowCounts } = openPage(answers)
  await flushPromises()
  // A failed list doesn't end the chain; the ones after it are still asked for.
  expect(asked()).toHaveLength(5)
  expect(isWaiting()).toBe(false)
  expect(rowCounts()).toEqual([5])
  expect(page.text()).toContain('Servizio non disponibile.')
  expect(page.text()).not.toContain('Le statistiche saranno disponibili')

  // An accepted list without numbers counts as too few draws, not as a failure.
  answers['/daily/'] = { numeri: [] }
  await page.get('.state button').trigger('click')
  await flushPromises()
  // The 5 requests from before and 4 new ones: `frequenti` had already come.
  expect(asked()).toHaveLength(9)
  expect(page.text()).not.toContain('Servizio non disponibile.')
  expect(page.text().match(/Le statistiche saranno disponibili/g)).toHaveLength(4)
})
