/*
 * Drives the confirm step of a mounted game against a faked server. openConfirm brings a slip to
 * this step, press and pressOffer act as the player, and the tests read the step's text, the
 * requests sent and the bus events heard. Replacing an entry of `answers` changes the server's
 * reply to later requests, so a test can make one call fail and then put the working answer back.
 */
import { describe, expect, it } from 'vitest'
import { BUS } from '@/core/events/viewBus'
import { isWaiting } from '@/core/waiting'
import { CUT, REFUSED, settle, word } from '@/testing/gameNetwork'
import { button, hear, press } from '@/testing/gameScreens'
import { emitGame } from '../engine/gameEvents'
import { FIVE, setCount, SEVEN } from '../engine/testing'
import { openConfirm } from '../summary/testing'

type Game = Awaited<ReturnType<typeof openConfirm>>

/** The result tells for so long that the slip has been filed. */
const TOAST_MS = 3000

/**
 * Seven numbers give 21 plays of five in a full system (7 × 6 / 2), while the reduced system here
 * gives 3; the prices expected below follow from these counts.
 */
const FULL = { kind: 'SISTEMA_INTEGRALE' as const, slots: [SEVEN] }
const REDUCED = { kind: 'SISTEMA_RIDOTTO' as const, slots: [SEVEN] }
const SEVERAL = { slots: [FIVE, [5, 4, 3, 2, 1]] }

/**
 * Neighbouring elements run together in this text: "371230451,00 €" is the play 3 7 12 30 45
 * followed by its price of 1,00 €.
 */
const textOf = (game: Game) => game.step().text().replace(/\s+/g, ' ')

/** Adds Rodaz, or takes it back. */
async function pressOffer(game: Game) {
  game.step().get<HTMLInputElement>('input[type=checkbox]').element.click()
  await settle()
}

/**
 * Rodaz doubles the 1,00 € of a play, so two plays over three draws come to 2 × 2,00 € × 3 = 12,00
 * €.
 */
function withRodazForThreeDraws() {
  emitGame('viewEmit_5emarbo_setAllExtra')
  setCount('SubscriptionSelected', 3)
}

it.each([
  [{}, ['371230451,00 €', '03/05/2024Ore 20:30', 'max 1.000.000 €', 'totale 1,00 €']],
  [
    { ...SEVERAL, choose: withRodazForThreeDraws },
    ['2°543212,00 €', 'per 3 Estrazioni', 'a giocata singola per estrazione', 'totale 12,00 €'],
  ],
  [
    { ...FULL, choose: withRodazForThreeDraws },
    ['21 giocate generate 42,00 €', 'EXTRA Dorabella min 5 € - max 90.000 € ad estrazione'],
  ],
  [REDUCED, ['(Sistema ridotto)', '3,00 €Giocate Generate12345730', 'per singola combinazione']],
])("shows the server's plays, draws, wins and total (%#)", async (setup, texts) => {
  const game = await openConfirm(setup)
  for (const text of texts) expect(textOf(game)).toContain(text)
})

describe('PUNTO VENDITA', () => {
  // The keys are joined as they stand in the JSON, so a changed order of members fails these cases
  // as much as a missing one.
  it.each([
    [{}, 'multiple,abbonamenti,giocate,tipoAbbonamento,tipo'],
    [SEVERAL, 'tipoModalita,multiple,abbonamenti,cinquine,importo,tipoAbbonamento,tipo'],
    [
      REDUCED,
      'tipoModalita,multiple,abbonamenti,numeri,importo,overtimeSelezionato,importoOvertime,tipoAbbonamento,numeroCinquine,tipo',
    ],
  ])('hands over the card text, once it is pre-validated again (%#)', async (setup, members) => {
    const { answers } = await openConfirm(setup)
    const cards = hear('SAVE_QRCODE_CARD')
    const { preconvalida } = answers
    // The first press is refused and must hand over nothing; the single entry expected in `sent`
    // belongs to the second press.
    answers.preconvalida = REFUSED
    await press('PUNTO VENDITA')
    answers.preconvalida = preconvalida
    await press('PUNTO VENDITA')
    const sent = cards.map(([card]) => Object.keys(JSON.parse(String(card)) as object).join())
    expect(sent).toEqual([members])
  })

  it.each([REFUSED, word('CONCORSO_CHIUSO')])(
    'books the price shown after a failed offer of Rodaz (%#)',
    async (failure) => {
      const game = await openConfirm()
      const cards = hear('SAVE_QRCODE_CARD')
      const { preconvalida } = game.answers
      game.answers.preconvalida = failure
      await pressOffer(game)
      expect(textOf(game)).toContain('totale 1,00 €')

      // Booking pre-validates once more, so the working answer has to be back first. The card text
      // must then carry the switch as it stood before the failed offer.
      game.answers.preconvalida = preconvalida
      await press('PUNTO VENDITA')
      expect(cards).toEqual([[expect.stringContaining('"overtimeSelezionato":false')]])
    },
  )

  it.each([
    [undefined, true],
    [{ preconvalida: {} }, false],
    [{ preconvalida: { pulsantePrenotaSistemiRidottiAbilitati: true } }, true],
  ])('takes a reduced system as the operator says (%#)', async (proprietaSchedinaDR, isOffered) => {
    const { inputs } = await openConfirm(REDUCED)
    // Set once the step is already open, so the button has to follow a configuration that comes
    // later. A block without the flag hides it; no block at all leaves it shown.
    inputs.remoteConfig = { configurations: { proprietaSchedinaDR } }
    await settle()
    expect(button('PUNTO VENDITA') !== undefined).toBe(isOffered)
  })
})

describe('a full system', () => {
  it('is bought with the plays of the Rodaz that was taken', async () => {
    const game = await openConfirm(FULL)
    await pressOffer(game)
    expect(textOf(game)).toContain('totale 42,00 €')
    await press('ONLINE')
    // toMatchObject wants arrays of equal length, so this asks for exactly 21 plays, each with
    // Rodaz.
    const cinquine = Array.from({ length: 21 }, () => ({ overtimeSelezionato: true }))
    expect(game.sent('acquistoGiocata')).toMatchObject([{ body: { giocata: { cinquine } } }])
    // One request on arrival and one after the offer changed the slip; the purchase uses the plays
    // already there and asks for no third.
    expect(game.sent('getSviluppo')).toHaveLength(2)
    await settle(TOAST_MS)
  })

  it('asks for its missing plays before it is bought, and may be tried again', async () => {
    const game = await openConfirm(FULL)
    const { getSviluppoSistema } = game.answers
    game.answers.getSviluppoSistema = CUT
    await pressOffer(game)
    await press('ONLINE')
    // The third request is made by ONLINE itself, because the one after the offer was cut off and
    // the plays are still missing. It fails too, so no purchase may go out.
    expect([game.sent('acquistoGiocata'), game.sent('getSviluppo').length]).toEqual([[], 3])
    expect([game.told(), isWaiting()]).toEqual(['Servizio non disponibile.', false])

    game.answers.getSviluppoSistema = getSviluppoSistema
    await press('ONLINE')
    expect(game.sent('acquistoGiocata')).toHaveLength(1)
    await settle(TOAST_MS)
  })

  it('lists its plays on request', async () => {
    await openConfirm(FULL)
    const popups = hear('POPUP-VISIBLE')
    await press('21 giocate generate')
    await settle(100) // the rows come over several frames
    expect(document.querySelectorAll('.full-panel .floor')).toHaveLength(21)
    document.querySelector<HTMLElement>('.full-panel .btn')!.click()
    await settle(1300) // the exits take taps again
    expect(popups).toEqual([[true], [false]])
  })
})

describe('the offer of Rodaz', () => {
  it.each([
    [{}, '1,00 € 1 giocata × 1 estrazione', 1],
    [
      { ...SEVERAL, choose: () => setCount('MultipleSelected', 2) },
      '4,00 € 2 giocate × 1 estrazione × 2 schedine',
      4,
    ],
    [
      { ...FULL, choose: () => setCount('SubscriptionSelected', 2) },
      '42,00 € 21 giocate × 2 estrazioni',
      42,
    ],
    [REDUCED, '3,00 € 3 giocate × 1 estrazione', 3],
  ])('names what it adds, and can be taken back (%#)', async (setup, price, euro) => {
    const game = await openConfirm(setup)
    // The offer names the same price in all three rounds, since that is what Rodaz adds, while the
    // total goes up and back: 4, 8, 4 for the two slips of two plays.
    for (const total of [euro, 2 * euro, euro]) {
      expect(textOf(game)).toContain(`importo ${price}`)
      expect(textOf(game)).toContain(`totale ${total},00 €`)
      await pressOffer(game)
    }
  })

  it.each([CUT, word('CONCORSO_CHIUSO')])(
    'leaves the slip at its price when it cannot be taken back (%#)',
    async (failure) => {
      const game = await openConfirm()
      const cards = hear('SAVE_QRCODE_CARD')
      const { preconvalida } = game.answers
      await pressOffer(game)
      // Rodaz has been added by now and the slip costs 2,00 €; only taking it back fails, so it
      // must stay in both the total and the card text.
      game.answers.preconvalida = failure
      await pressOffer(game)
      expect(textOf(game)).toContain('totale 2,00 €')

      game.answers.preconvalida = preconvalida
      await press('PUNTO VENDITA')
      expect(cards).toEqual([[expect.stringContaining('"overtimeSelezionato":true')]])
    },
  )

  it('is not made for a slip that came with Rodaz', async () => {
    const game = await openConfirm({ choose: withRodazForThreeDraws })
    expect(game.step().find('input[type=checkbox]').exists()).toBe(false)
  })
})

it('buys and tracks the slip shown after a failed offer of Rodaz', async () => {
  const game = await openConfirm()
  const purchases = hear('TRACKING-ADOBE-PURCHASE')
  game.answers.preconvalida = CUT
  await pressOffer(game)
  await press('ONLINE')
  await settle(TOAST_MS)
  // The slip on screen has no Rodaz after the failed offer, so the purchase must carry an amount
  // of 0 for it.
  const giocata = { combinazioni: [{ importoOvertime: 0 }] }
  expect(game.sent('acquistoGiocata')).toMatchObject([{ body: { giocata } }])
  expect(purchases.at(-1)).toMatchObject([{ extra: 'dr_extra | schedina_dr:nessuna-giocata' }])
})

it('takes no offer and no exit while the purchase runs', async () => {
  // This status keeps the purchase unfinished for the whole test.
  const game = await openConfirm({ answers: { 'statoSchedina/T1': word('ELABORAZIONE') } })
  await press('ONLINE')
  await pressOffer(game)
  await press('PUNTO VENDITA', 'Chiudi il riepilogo')
  // The one pre-validation is the one that opened the step: neither the offer nor PUNTO VENDITA
  // may send another, and closing must have no effect.
  expect([game.sent('preconvalida').length, game.confirm.visible]).toEqual([1, true])
  await settle(18_000)
  // A purchase that is still unfinished after the wait must not be open to a second press.
  expect(button('ONLINE')?.element.disabled).toBe(true)
})

it('lets the heart follow what is stored, and tracks only the saving', async () => {
  const { favorites } = await openConfirm()
  const pages = hear('TRACKING')
  // Plays the part of the store of favourites: pop takes out a saved card, and only on an empty
  // list does it give undefined, so that the card is pushed instead.
  const toggle = (card: string) => favorites.pop() ?? favorites.push(card)
  BUS.on('SAVE_FAVORITE_CARD', toggle)
  await press('Salva in preferite', 'Salvata in preferite')
  // The tests here share BUS, so a listener left on it would still answer in later ones.
  BUS.off('SAVE_FAVORITE_CARD', toggle)
  // Saved and then removed, the list is empty again, yet there is one tracking entry because
  // removal is not tracked.
  expect([favorites, pages]).toEqual([[], [['DORA_BELLA:AGGIUNGI_PREFERITI_RIEPILOGO_PLURIMA']]])
})

it('closes to the options, and forgets the play', async () => {
  const game = await openConfirm()
  await press('Chiudi il riepilogo')
  await settle(1)
  expect(textOf(game)).toContain('Vai al riepilogo')
  expect(game.confirm.card).toBeNull()
})
