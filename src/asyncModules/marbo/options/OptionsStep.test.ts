/*
 * Checks the options step against the real engine and a served network: what holds the player
 * back, which play is sent for the summary, and how wheels, counts and replayed cards change the
 * slip. Helpers and pressed buttons fill the slip, and the tests then read the marked headings,
 * the engine's options and the bodies of the requests sent. A replayed card has to be in session
 * storage before the step opens.
 */
import { describe, expect, it } from 'vitest'
import { BUS } from '@/core/events/viewBus'
import type { PreValidationRequest } from '@/services/games/marbo/giocata'
import { settle } from '@/testing/gameNetwork'
import { button, hear, press } from '@/testing/gameScreens'
import {
  chooseSystem,
  fillSlip,
  postLogOn,
  serveCalculator,
  setCount,
  setStake,
  tap,
} from '../engine/testing'
import { openOptions } from './testing'

const GO_ON = 'Vai al riepilogo della schedina'

type Screen = Awaited<ReturnType<typeof openOptions>>

/**
 * The headings of the sections that still lack a choice, in page order.
 */
const marked = ({ host }: Screen) => host.findAll('h2.missing').map((one) => one.text())

/**
 * The plays sent for validation. An empty list means that the summary was never asked for.
 */
const confirmedPlays = ({ sent }: Screen) =>
  sent('preconvalida').map(({ body }) => (body as PreValidationRequest).giocata)

describe('going on', () => {
  it('shows price and wins, and asks for the summary once while the player waits', async () => {
    const screen = await openOptions()
    fillSlip()
    await press('Firenze')
    expect(screen.text()).not.toContain('vincita fino a') // there is no calculator yet
    serveCalculator()
    // Bari goes off and on again. The slip ends as it was, but the change makes it ask for the
    // wins now that the calculator answers.
    await press('Bari', 'Bari')
    expect(screen.text()).toMatch(/max 90,00€.*vincita fino a 5,00€.*Importo totale 4,00 €/)

    BUS.emit('IN_PROGRESS', true)
    await press(GO_ON)
    BUS.emit('IN_PROGRESS', false)
    await press(GO_ON)
    // The array must match in length too, so the press during the progress has sent nothing,
    // neither at once nor later.
    expect(confirmedPlays(screen)).toMatchObject([{ ruote: ['BARI', 'FIRENZE'], proposta: null }])
  })

  it('marks what is missing, leads there, and unmarks what is chosen', async () => {
    const screen = await openOptions()
    tap(5, 17)
    await screen.host.find('footer .amount').trigger('click') // where "Prosegui" has just been
    expect(marked(screen)).toEqual([])
    // A click on the amount marks nothing, while one on the footer itself counts as trying to go
    // on.
    await screen.host.find('footer').trigger('click')
    expect(marked(screen)).toEqual(['Scegli gli importi che vuoi giocare', 'Scegli le ruote'])

    // With both missing, the button leads to the first section, the stakes, and then goes away.
    await press('Seleziona un importo o una ruota')
    expect(document.activeElement?.textContent).toContain('Scegli gli importi')
    expect(button('Seleziona')).toBeUndefined()

    // Choosing a wheel removes that mark alone. The button goes too, although the stakes are still
    // missing, and comes back with the next attempt.
    await press(GO_ON, 'Bari')
    expect(marked(screen)).toEqual(['Scegli gli importi che vuoi giocare'])
    expect(button('Seleziona')).toBeUndefined()

    setStake('AMBO', 100)
    // Bari was chosen, so this press takes it off. Now the stake is there and the wheel is what is
    // missing.
    await press('Bari', GO_ON, 'Seleziona')
    expect(marked(screen)).toEqual(['Scegli le ruote'])
    expect(document.activeElement?.querySelector('h2')?.textContent).toContain('Scegli le ruote')
    expect(confirmedPlays(screen)).toEqual([])
  })

  it('asks a MarboPiu player only for a wheel, and forgets it with the visit', async () => {
    const screen = await openOptions({ section: 'marboPiu' })
    screen.game.gotoView('options')
    tap(1, 2, 3, 4)
    await press('Vuoi giocare una multipla?', GO_ON)
    // The stakes of MarboPiu are fixed by its type, so the message names the wheel alone.
    expect(screen.text()).toMatch(/^Stai giocando.*Con i numeri.*Seleziona una ruota OK/)

    // Entering the section again begins a new visit: the marks, the message and the opened
    // multiples must all be gone.
    screen.game.enterSection()
    await settle()
    expect(marked(screen)).toEqual([])
    expect(screen.text()).not.toMatch(/Seleziona|Multipla/)
  })
})

it('lists one row for each group of a system', async () => {
  const { host } = await openOptions()
  chooseSystem('COMPLEMENTARI')
  tap(1, 20)
  await settle()
  // The cell texts run together: 1 with 89 and 20 with 70, pairs that add up to 90.
  expect(host.findAll('.strip').map((row) => row.text())).toEqual(['189', '2070'])
})

describe('the wheel of the month', () => {
  it.each([
    ['BARI', 'del mese è Bari, scegliendola'],
    ['NAZIONALE', 'del mese è la Nazionale, scegliendola'],
  ])('%s is named, and only its check box sets the flag', async (wheel, words) => {
    const postLogon = postLogOn({ ruotaDedadudoziInPromozione: wheel })
    const { game, host, options, text } = await openOptions({ answers: { postLogon } })
    expect(text()).toContain(words)

    const box = host.find<HTMLInputElement>('.month-wheel input')
    // Choosing the wheel by its tile ticks the box as well, but must not count as having used the
    // box.
    await host.find('.tile .tag').trigger('click')
    expect([box.element.checked, game.dedadudoziFlagRuote]).toEqual([true, false])

    // The box is ticked already, and setValue(true) would then trigger nothing, so it is unticked
    // first.
    await box.setValue(false)
    await box.setValue(true)
    expect([options.ruotaDedadudoziSelected, game.dedadudoziFlagRuote]).toEqual([true, true])
  })

  it.each([
    [{ listaMesiPromoDedadudozi: { value: 1 } }, ['Marzo - Firenze']],
    [{}, []],
  ])('has a calendar as long as %j says', async (configurations, rows) => {
    await openOptions({ remoteConfig: { configurations } })
    const popups = hear('POPUP-VISIBLE')
    await press('Informazioni: Ruote Dedadudozi')
    const shown = [...document.querySelectorAll('[role=dialog] li')]
    expect(shown.map((row) => row.textContent)).toEqual(rows)

    await press('Chiudi')
    expect(popups).toEqual([[true], [false]])
  })
})

it('counts subscriptions and multiples apart, by the stepper or from the list', async () => {
  const { options, game } = await openOptions()
  const requests = hear('OPEN-INPUTS-MARBO')
  // A count of one is shown folded, without its minus button.
  expect(button('Meno abbonamenti')).toBeUndefined()

  await press('Più abbonamenti', 'Vuoi giocare una multipla?', 'Più multiple', 'Numero di multiple')
  const list = { type: 'list', typeCallBack: 'MultipleSelected' } as const
  // The subscriptions stand at 2 as well by now, so the token and the text are what show that the
  // multiples are asked for.
  expect(requests).toEqual([[{ ...list, text: 'multiple', value: 2, maxValue: 10 }]])

  BUS.emit('OPEN-INPUTS-MARBO-RESPONSE', { ...list, value: 10 })
  // Subscriptions go from 2 back to 1, while the multiples are at their maximum of 10 and stay
  // there.
  await press('Meno abbonamenti', 'Più multiple', 'Informazioni: Abbonamento')
  expect(options).toMatchObject({ subscriptionSelected: 1, multipleSelected: 10 })
  expect(game.information?.desc).toContain('20')
})

it('keeps the keyboard on a stepper that folds, by its minus or by its list', async () => {
  await openOptions()
  for (const folding of ['Meno abbonamenti', 'Numero di abbonamenti']) {
    await press('Più abbonamenti')
    button(folding)?.element.focus()
    await press(folding)
    // This stands for the answer of the list, whose button merely asks. After the minus the count
    // is 1 already, so it changes nothing.
    setCount('Subscription', 1)
    await settle()
    // The focused button disappears on folding. The focus must land on the group that held it, not
    // fall back to the page.
    expect(document.activeElement?.getAttribute('aria-label')).toBe('abbonamenti')
  }
})

describe('a replayed card', () => {
  // A card stores one entry for each position of the Estratto determinato, with the position at
  // the end of the key.
  const sorti = [
    { key: 'ESTRATTO_DETERMINATO_1', value: 100 },
    { key: 'ESTRATTO_DETERMINATO_3', value: 100 },
    { key: 'AMBO', value: 200 },
  ]
  const PLAY = { numeri: [9, 4], ruote: ['BARI', 'ROMA'], sorti, abbonamenti: 3, multiple: 2 }

  function replay(changes: object, entry?: Parameters<typeof openOptions>[0]) {
    // Later spreads win, so a case can replace any field of the play. Storing comes before
    // opening, since the step picks the card up by itself.
    sessionStorage.setItem('REPLAY_MARBO', JSON.stringify({ tipo: 'MARBO', ...PLAY, ...changes }))
    return openOptions(entry)
  }

  it.each([
    [{}, PLAY],
    [{ ruote: ['Roma', 'bari', 'ROMA', 'ATLANTIDE'] }, PLAY],
    [{ sorti: sorti.slice(2), numeroOro: true }, { numeroOro: true }],
    [{ proposal: true, action: 'GOTOHOME' }, { proposta: 'Y' }],
  ])('with %j goes to the summary by itself', async (changes, play) => {
    expect(confirmedPlays(await replay(changes))).toMatchObject([play])
  })

  it('takes the stakes of its MarboPiu type, not its own', async () => {
    const screen = await replay(
      { giocataPromozionale: 'MARBO_PIU_2_EURO' },
      { section: 'marboPiu' },
    )
    // The card's 100 + 100 + 200 is not sent: the 2 € type has a single stake, 200 on the Ambo.
    expect(confirmedPlays(screen)).toMatchObject([{ sorti: [{ key: 'AMBO', value: 200 }] }])
  })

  it.each([
    [{ action: 'EDITING' }, 4800, []],
    [{ ruote: [] }, 0, ['Scegli le ruote']],
  ])('with %j stays on the slip', async (changes, cents, missing) => {
    const screen = await replay(changes)
    expect(confirmedPlays(screen)).toEqual([])
    expect([screen.options.totalAmount, marked(screen)]).toEqual([cents, missing])
  })

  it('stays on the slip without Zevoro Rez while that is withdrawn, and says so', async () => {
    const answers = { postLogon: postLogOn({ oroAbilitato: false }) }
    const screen = await replay({ sorti: sorti.slice(2), numeroOro: true }, { answers })
    expect(confirmedPlays(screen)).toEqual([])
    expect(screen.told()).toContain('non sono disponibili: Zevoro Rez.')
  })
})
