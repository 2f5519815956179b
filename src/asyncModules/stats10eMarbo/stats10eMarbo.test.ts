/*
 * Mounts the statistics page over a replaced network and checks which panels appear for which
 * answers. openPage supplies working defaults, so a test names only the addresses that matter to
 * it. The panels depend on each other's lists and on the Vure flag, and most tests are about these
 * dependencies.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { expectConsole } from '@/testing/expectConsole'
import { CUT, ok, replaceNetwork, type Answers } from '@/testing/gameNetwork'
import Stats10eMarbo from './stats10eMarbo.vue'

/**
 * The numbers run from 1 with falling counts from 20; list(0) is a valid answer that holds no
 * numbers, unlike a failed request.
 */
const list = (length: number) => ({
  numeri: Array.from({ length }, (_, index) => ({
    numero: index + 1,
    numeroEstrazioni: 20 - index,
  })),
})
const withVure = (gongAbilitato: boolean) =>
  ok({ parametriGiocoPerTipoGiocata: { FREQUENTE: { gongAbilitato } } })

const LATE_GOLD = 'RITARDATARI D’ORO'
const LATE_SPECIAL = 'Ritardatari Zevoro Rez'
const VURE_TO_COME = 'Le statistiche per Vure saranno disponibili tra qualche giorno!'

/** Without Vure and with ten numbers in every list, unless the answers say otherwise. */
async function openPage(answers: Answers) {
  // The answers are spread twice on purpose. The first spread puts their keys ahead of the
  // defaults, so that "/congiunti" is tried before the broader "/10emarbo/"; the last restores
  // their values where a default has the same key, as with "/postLogon".
  const others = { '/postLogon': withVure(false), '/10emarbo/': list(10) }
  // The first answer that fits counts.
  const requests = replaceNetwork({ ...answers, ...others, ...answers })
  const page = mount(Stats10eMarbo)
  await flushPromises()
  const panel = (title: string) =>
    page.findAll('.accordion').find((accordion) => accordion.text().startsWith(title))
  // The rows are counted after the panel has been opened by its button.
  async function countRows(title: string) {
    await panel(title)!.get('button').trigger('click')
    return panel(title)!.findAll('li').length
  }
  return { page, requests, panel, countRows }
}

// The list of both gold numbers together comes first. Only when it is empty is "/oro.json"
// requested and its panel shown instead.
it.each([
  { together: list(3), shown: LATE_GOLD, hidden: LATE_SPECIAL, asked: 0 },
  { together: list(0), shown: LATE_SPECIAL, hidden: LATE_GOLD, asked: 1 },
])('shows $shown in place of $hidden', async ({ together, shown, hidden, asked }) => {
  const { panel, requests } = await openPage({ '/congiunti': together })
  expect(panel(shown)).toBeDefined()
  expect(panel(hidden)).toBeUndefined()
  expect(requests('/oro.json')).toHaveLength(asked)
})

it('shows no list that has failed, and gets them all, the other gold one too, when asked again', async () => {
  expectConsole('warn', /Network error/)
  let isCut = true
  // Functions, so that each request reads isCut anew and the same page can fail first and succeed
  // later.
  const { page, requests, panel } = await openPage({
    '/congiunti': () => (isCut ? CUT : list(0)),
    '/10emarbo/': () => (isCut ? CUT : list(10)),
  })
  expect(page.findAll('.accordion')).toHaveLength(0)
  // A failed joint list is not an empty one, so it doesn't set off the request for the other.
  expect(requests('/oro.json')).toHaveLength(0)

  isCut = false
  await page.get('.state button').trigger('click')
  await flushPromises()
  // Of the eight panels, the empty joint gold list and the two for Vure, which isn't offered here,
  // stay away.
  expect(page.findAll('.accordion')).toHaveLength(5)
  expect(panel(LATE_SPECIAL)).toBeDefined()
  expect(page.find('.state').exists()).toBe(false)
})

// Every list has ten numbers, so the counts of 6 and 3 come from the panels' limits. Without the
// offer, the Vure lists aren't even requested.
it('shows the first numbers of each list, and the Vure only where it is offered', async () => {
  const without = await openPage({})
  expect(await without.countRows('FREQUENTI 10eMARBO BASE')).toBe(6)
  expect(without.requests('Gong')).toHaveLength(0)

  const { countRows, page } = await openPage({
    '/postLogon': withVure(true),
    '/frequentiGong': list(0),
  })
  expect(await countRows('RITARDATARI GONG')).toBe(3)
  // An empty list hides its panel, and the other Vure list still has numbers, so there is no
  // announcement.
  expect(page.text()).not.toContain('FREQUENTI GONG')
  expect(page.text()).not.toContain(VURE_TO_COME)
})

it('announces the Vure only when both of its lists have come empty', async () => {
  // The promise's executor runs at once, so this is set before the page is mounted and the test
  // can hold back the second list.
  let answerLate!: (answer: unknown) => void
  const { page } = await openPage({
    '/postLogon': withVure(true),
    '/frequentiGong': list(0),
    '/ritardatariGong': new Promise((resolve) => (answerLate = resolve)),
  })
  // One list is empty and the other still pending, which is too early to announce anything.
  expect(page.text()).not.toContain(VURE_TO_COME)
  answerLate(list(0))
  await flushPromises()
  expect(page.text()).toContain(VURE_TO_COME)
  expect(page.text()).not.toContain('GONG')
})
