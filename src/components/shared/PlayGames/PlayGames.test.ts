/*
 * Mounts the game buttons and their bottom sheet with one list of buttons and compares which
 * products remain. That depends on the login record and on appState, whose clock, remote
 * configuration and flag are changed while the component stays mounted, so nextTick has to pass
 * before the names are read again.
 */
import { mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { nextTick, reactive } from 'vue'
import { appState } from '@/appState'
import { toDateTime } from '@/core/dates/dateTime'
import { CLIENT } from '@/core/store'
import { BUS } from '@/core/events/viewBus'
import BottomSheetPlayGames from './BottomSheetPlayGames.vue'
import type { PlayGamesConfig } from './playGameButtons'
import PlayGames from './PlayGames.vue'

/**
 * 'tombola' is no key of PRODUCTS and must never appear; the cast lets it past the type.
 */
const componentConfig = {
  buttons: ['dieciemarbo', 'dorabella', 'marbo', 'scfonline', 'nivarra', 'tombola'].map((name) => ({
    title: 'Gioca',
    class: name,
    action: { type: 'none', target: name === 'dorabella' ? 'plurimeDorabella' : 'Marbo' },
  })),
} as PlayGamesConfig

/**
 * The one range ends on 6 January 2026 at 20:00, so 1 December 2025 lies inside it and 1 February
 * 2026 after it, when nivarra drops out.
 */
function setPhase(val: string) {
  const monthRange = [{ start: '2025-09-01T00:00:00', end: '2026-01-06T20:00:00', val }]
  appState.remoteConfig = {
    HOME_CONFIGURATIONS_CMS: { globalConfigurations: { nivarraVisibility: { monthRange } } },
  }
}

// appState is shared between the tests, so a clock or a range left behind would change what the
// next one shows.
afterEach(() => {
  appState.remoteConfig = appState.timeStampServer = null
})

it('offers the products of the platforms that the player is logged in on', async () => {
  appState.timeStampServer = toDateTime('2025-12-01T12:00')
  setPhase('FASE1')
  const games = (login?: object) => {
    const retailersLogged = login && { ...CLIENT, ...login }
    return mount(PlayGames, { props: { componentConfig, retailersLogged } })
  }
  const names = (square: ReturnType<typeof games>) =>
    square.findAll('li').map((house) => house.classes()[1])

  expect(names(games())).toEqual(['dieciemarbo', 'dorabella', 'marbo'])
  // An empty login still makes a record, one without any login flag, and productsOf returns
  // nothing for it. Only a missing record brings the numbers games.
  expect(names(games({}))).toEqual([])
  const tickets = games({ loggedSCF: true, loggedKDV: true })
  expect(names(tickets)).toEqual(['scfonline', 'nivarra'])

  appState.timeStampServer = toDateTime('2026-02-01T12:00')
  await nextTick()
  expect(names(tickets)).toEqual(['scfonline'])

  // Replaces the whole configuration, the range included. The scfonline button has the target
  // Marbo, which now leads to the showcase that the flag closes.
  appState.remoteConfig = {
    deepLinksMap: { Marbo: { target: 'OPENGAME-SCF', game: 'vetrinaSF' } },
  }
  appState.disableVRT = true // the operator has closed that showcase on this channel
  await nextTick()
  expect(names(tickets)).toEqual([])
  appState.disableVRT = false
})

it('reports the product before its game opens', async () => {
  const track = vi.spyOn(BUS, 'emit')
  const square = mount(PlayGames, { props: { componentConfig } })
  for (const button of square.findAll('button')) await button.trigger('click')
  expect(square.emitted('clickEvn')).toHaveLength(3)
  // The name follows the target of the action and not the class of the button: dieciemarbo has the
  // target Marbo in this list, so it reports 'marbo'.
  expect(track.mock.calls.map(([, , fields]) => fields)).toEqual(
    ['marbo', 'dorabella', 'marbo'].map((name) => ({ nome_prodotto: name })),
  )
})

it('offers in its sheet what a login has brought since, and closes with the choice', async () => {
  const retailersLogged = reactive({ ...CLIENT })
  const sheet = mount(BottomSheetPlayGames, {
    props: { componentConfig, retailersLogged, mode: 'LOGGED', open: false },
  })
  const games = () => document.querySelectorAll<HTMLElement>('.house__door')
  await sheet.setProps({ open: true })
  expect(games()).toHaveLength(0)
  await sheet.setProps({ open: false })
  // Changed on the same reactive object while the sheet is closed, so the next opening has to read
  // the record afresh.
  retailersLogged.loggedSCF = true
  await sheet.setProps({ open: true })
  expect(games()).toHaveLength(1)
  games()[0]!.click()
  await nextTick()
  expect(sheet.emitted('close')).toHaveLength(1)
  // The prop open is still true here: the sheet hides itself on the choice and stays in the
  // document, so its style is checked and not its presence.
  expect(document.querySelector<HTMLElement>('.bottom-sheet')!.style.display).toBe('none')
  sheet.unmount()
})
