/*
 * Checks the box that lists the bets with their stakes and offers Zevoro Rez. Numbers and stakes
 * are put straight into the engine, and a bus event then announces the changed bet as the keypad
 * would. The tests settle after such changes before they read the text, and they tell the states
 * of the offer apart by its hints.
 */
import { describe, expect, it } from 'vitest'
import { BUS } from '@/core/events/viewBus'
import type { BetKey } from '@/services/games/marbo/giocata'
import { settle } from '@/testing/gameNetwork'
import { button, hear, press } from '@/testing/gameScreens'
import { startMarbo } from '../../engine'
import { isPositional } from '../../engine/options/bets'
import { chooseSystem, setStake, tap, toggleWheels } from '../../engine/testing'
import { openOptions } from '../testing'

/**
 * Says which bets Zevoro Rez needs. TIP below is the offer itself, made when the stakes already
 * allow it.
 */
const HINT = 'Puoi aggiungere ZEVORO REZ solo selezionando'
const TIP = 'Con le sorti selezionate puoi aggiungere'

/** As the keypad sends it. */
async function stake(key: BetKey, cents: number) {
  setStake(key, cents)
  // The engine gets the stake first and the event follows, the same order in which a confirmed
  // draft is sent.
  BUS.emit(
    'CURRENT-SORTE-UPDATE',
    startMarbo().options.sorti.find((bet) => bet.key === key)!,
  )
  await settle()
}

async function withNumbers(...numbers: number[]) {
  const screen = await openOptions()
  tap(...numbers)
  await settle()
  return screen
}

it('lists the bets that the numbers allow, with their stakes, and asks the keypad', async () => {
  const { host, options, text } = await withNumbers(8, 19)
  const positional = options.sorti.find(isPositional)!
  // Positions are marked before the stake is set, as on confirming. Two positions at 100 cents
  // give the 2,00 € in the label below.
  for (const position of positional.sorti) position.selected = [1, 3].includes(position.name)
  await stake('ESTRATTO_DETERMINATO', 100)
  // Two numbers allow bets up to the Ambo and Ambetto, so no Terno is listed.
  expect(host.findAll('.bet__stake').map((one) => one.attributes('aria-label'))).toEqual([
    'Estratto: nessun importo',
    'Estratto determinato: 2,00 €',
    'Ambo: nessun importo',
    'Ambetto: nessun importo',
  ])
  expect(text()).toMatch(/Posizione ?1° ?3°/)

  const requests = hear('OPEN-INPUTS-MARBO')
  await press('Estratto determinato:')
  expect(requests).toEqual([[{ type: 'amount', value: positional }]])
})

it('shows the stakes of MarboPiu, and nothing to change them with', async () => {
  const { text } = await openOptions({ section: 'marboPiu' })
  expect(text()).toContain('Ambo:2,00 €Terno:1,00 €Quaterna:1,00 €')
  // The ?? falls through to the second button, so the result is undefined just when neither
  // exists.
  expect(button('Ambo') ?? button('Zevoro Rez')).toBeUndefined()
})

describe('Zevoro Rez', () => {
  it('is offered once, and doubles the price', async () => {
    const { text, options } = await withNumbers(8, 19, 44)
    const tracked = hear('TRACKING-ADOBE-EVENT-INTERACTION')
    toggleWheels('Bari')
    await stake('AMBO', 100)
    expect(text()).toContain(TIP)

    await press('Zevoro Rez')
    // One wheel at 100 cents costs 100, and Zevoro Rez makes it 200.
    expect(options.totalAmount).toBe(200)
    // The second press takes it off again. The Terno would allow it too, but the offer has been
    // made and is not repeated.
    await press('Zevoro Rez')
    await stake('TERNO', 100)
    expect(text()).not.toContain(TIP)
    expect(tracked).toEqual([
      ['MARBO_ORO', { extraData: 'Flag inserito' }],
      ['MARBO_ORO', { extraData: 'Flag rimosso' }],
    ])
  })

  it('is offered only while its bet is on screen', async () => {
    const { text } = await withNumbers(8, 19)
    await stake('AMBO', 100)
    // The first tap takes 19 away and the Ambo with it. The second brings both back with the stake
    // kept, and the offer returns.
    for (const isPlayed of [false, true]) {
      tap(19)
      await settle()
      expect(text().includes(TIP)).toBe(isPlayed)
    }
  })

  it.each([
    ['offered', 'AMBO', TIP],
    ['explained', 'ESTRATTO', HINT],
  ] as const)('is not %s for the bets of an earlier visit', async (_, key, hint) => {
    const { text, game } = await withNumbers(8, 19)
    game.gotoView('options')
    await stake(key, 100)
    expect(text()).toContain(hint)

    // A new visit with the same two numbers shows the bets again, but a hint earned by the earlier
    // stakes must not come back with them.
    game.enterSection()
    await settle()
    tap(8, 19)
    await settle()
    expect(text()).not.toContain(hint)
  })

  it.each([
    ['ESTRATTO', "Con l'estratto non è possibile aggiungere ZEVORO REZ"],
    ['CINQUINA', 'Con la cinquina non è possibile aggiungere ZEVORO REZ'],
  ] as const)('is ruled out by %s, which says so for five seconds', async (key, toolTip) => {
    const { text } = await withNumbers(1, 2, 3, 4, 5)
    await stake('AMBO', 100)
    // The Ambo allows Zevoro Rez, yet one excluded bet beside it is enough to disable the button.
    await stake(key, 100)
    expect(text()).toContain(toolTip)
    expect(button('Zevoro Rez')?.element.disabled).toBe(true)

    // Once the five seconds are over, the general hint takes the place of the specific one.
    await settle(5000)
    expect(text()).not.toContain(toolTip)
    expect(text()).toContain(HINT)

    // Taking the excluded stake away leaves the Ambo, which needs no hint. The offer does not
    // return either, as it was made before.
    await stake(key, 0)
    expect(text()).not.toMatch(new RegExp(`${HINT}|${TIP}|${toolTip}`))
  })

  it('needs two numbers, which one group of a system has', async () => {
    const { text } = await withNumbers(8)
    expect(text()).toContain(HINT)
    // Choosing the system supplies a group of numbers by itself, so nothing more is tapped.
    chooseSystem('GEMELLI')
    await settle()
    expect(text()).not.toContain(HINT)
  })

  it('takes its title and its explanation from the operator', async () => {
    const boxOro = { title: 'Vinci di più', info: { titolo: 'Lo Zevoro', desc: 'Il quinto.' } }
    const globalConfigurations = { schedinaMarbo: { opzioni: { boxOro } } }
    const remoteConfig = { HOME_CONFIGURATIONS_CMS: { globalConfigurations } }
    const { text, game } = await openOptions({ remoteConfig })
    expect(text()).toContain(boxOro.title)
    await press('Informazioni: Zevoro Rez')
    // The title goes on the box, while the info texts are handed to the game when the information
    // button is pressed.
    expect(game.information).toMatchObject(boxOro.info)
  })
})
