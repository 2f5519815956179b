/*
 * Drives the mounted input sheets from outside, by bus events and pressed buttons, and checks what
 * reaches the engine, the bus and the screen. A request on the bus opens a sheet, key presses
 * change a draft, and confirming hands the stake to the real engine. The engine is entered before
 * the component is mounted, and the tests then read its own bet records.
 */
import { mount } from '@vue/test-utils'
import { afterEach, expect, it, onTestFinished } from 'vitest'
import { defineComponent, h } from 'vue'
import { showLayer } from '@/appState'
import { provideGame } from '@/components/ui/gamePopups'
import { LAYERS } from '@/core/constants'
import { storeConfiguration } from '@/core/configuration/remoteConfiguration'
import { BUS } from '@/core/events/viewBus'
import type { BetKey } from '@/services/games/marbo/giocata'
import { settle } from '@/testing/gameNetwork'
import { button, hear, press } from '@/testing/gameScreens'
import { isPositional } from '../engine/options/bets'
import { enterGame, tap } from '../engine/testing'
import MarboInputs from './MarboInputs.vue'

afterEach(() => localStorage.clear())

/**
 * Five numbers are tapped first, so that the slip has bets up to the Cinquina. The game is
 * provided by a wrapping component, because a component cannot inject what it provides itself.
 */
async function mountInputs() {
  const engine = await enterGame()
  tap(1, 2, 3, 4, 5)
  const Host = defineComponent(() => {
    provideGame({ colourClass: 'is-marbo', isEnabled: () => true })
    return () => h(MarboInputs)
  })
  showLayer(LAYERS.STACK)
  const host = mount(Host, { attachTo: document.body })
  onTestFinished(() => host.unmount())
  await settle(3000) // for so long Vue's first app waits for the developer tools

  // Listening starts after mounting, so isOpen() is the argument of the last popup event since
  // then, and undefined before the first one.
  const popups = hear('POPUP-VISIBLE')
  const bet = (key: BetKey) => engine.options.sorti.find((one) => one.key === key)!
  async function open(key: BetKey) {
    BUS.emit('OPEN-INPUTS-MARBO', { type: 'amount', value: bet(key) })
    await settle()
  }
  // Lists the selected positions in the engine's order, not in the order of pressing.
  const played = () =>
    engine.options.sorti
      .filter(isPositional)
      .flatMap(({ sorti }) => sorti.filter(({ selected }) => selected))
      .map(({ name, value }) => [name, value])
  return { ...engine, host, bet, open, played, isOpen: () => popups.at(-1)?.[0] }
}

const keypadText = () => document.querySelector('.keypad')?.textContent

it('sends a typed stake, and stays open on one that is refused', async () => {
  const { open, bet, told, isOpen } = await mountInputs()
  const updates = hear('CURRENT-SORTE-UPDATE')
  await open('TERNO')
  await press('0', '2', 'Conferma')
  expect(keypadText()).toMatch(/0,2 €\s*sul Terno/)
  expect(told()).toContain('non supera la soglia minima')
  expect(isOpen()).toBe(true)

  // Cancella takes back one key: 0,2 becomes 0, and the 5 makes it 0,5, which is 50 cents.
  await press('Cancella', '5', 'Conferma')
  expect(bet('TERNO').value).toBe(50)
  expect(isOpen()).toBe(false)
  // The update is sent for the refused stake as well as for the accepted one, so a listener must
  // read the bet to learn the outcome.
  expect(updates).toEqual([[bet('TERNO')], [bet('TERNO')]])
})

it('confirms a most-played amount at once, and offers only those of the bet', async () => {
  storeConfiguration({ configurations: { importi_piu_giocati: { marbo: { AMBO: [50, 200] } } } })
  const { open, bet, isOpen } = await mountInputs()
  await open('AMBO')
  // The configured 200 cents appear as 2,00. Picking the amount also confirms it, so no Conferma
  // is pressed here.
  await press('2,00')
  expect(bet('AMBO').value).toBe(200)
  expect(isOpen()).toBe(false)

  await open('CINQUINA')
  expect(button('2,00')).toBeUndefined()
})

it('plays the positions that were confirmed, and forgets those of a sheet that is closed', async () => {
  const { open, played, options } = await mountInputs()
  await open('ESTRATTO_DETERMINATO')
  expect(button('Conferma')?.element.disabled).toBe(true)
  await press('3°', '1°')
  // A key of the real keyboard counts while a keypad button has the focus, and it types its own
  // character: 1 € here, not a comma.
  await button('Virgola')?.trigger('keydown', { key: '1' })
  await press('Conferma')
  const confirmed = [
    [1, 100],
    [3, 100],
  ]
  expect(played()).toEqual(confirmed)

  await open('ESTRATTO_DETERMINATO')
  // These presses change the draft alone. The engine's positions are written on confirming, so
  // closing leaves 1 and 3 played, at 2 × 100 = 200 cents.
  await press('5°', '3°', 'Chiudi')
  expect(played()).toEqual(confirmed)
  expect(options.totalSortiAmount).toBe(200)

  await open('ESTRATTO_DETERMINATO')
  expect(button('5°')?.attributes('aria-pressed')).toBe('false')
  // A stake of zero also empties the positions, although 1 and 3 were still chosen when the sheet
  // opened.
  await press('0', 'Conferma')
  expect(played()).toEqual([])
  expect(options.totalSortiAmount).toBe(0)
})

it('answers a count under the asker’s token, and frees the back button when it goes', async () => {
  const { host, isOpen } = await mountInputs()
  const answers = hear('OPEN-INPUTS-MARBO-RESPONSE')
  const asked = { type: 'list', typeCallBack: 'MultipleSelected' } as const
  async function ask() {
    BUS.emit('OPEN-INPUTS-MARBO', { ...asked, text: 'multiple', value: 2, maxValue: 10 })
    await settle()
  }
  await ask()
  await press('7')
  // The answer repeats type and token but not the text or the maximum, so the token is what tells
  // the asker which count was meant.
  expect(answers).toEqual([[{ ...asked, value: 7 }]])

  await ask()
  expect(isOpen()).toBe(true)
  // Unmounting an open sheet must still report the popup as gone, or the back button would stay
  // taken.
  host.unmount()
  expect(isOpen()).toBe(false)
})
