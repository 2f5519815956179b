/*
 * Runs slips through confirm and purchase, and checks the body that reaches the service. The first
 * table pins the members and their order for each form of slip. The other tests cover the server's
 * figures winning over the player's, the rule that a full system needs its own generated plays,
 * and the record after a failed second try. Most of them enter the game, fill the slip, load plays
 * where needed, and then buy.
 */
import { expect, it } from 'vitest'
import { REFUSED, settle } from '@/testing/gameNetwork'
import { emitGame } from '../gameEvents'
import { buySlip, confirmSlip, enterGame, fillSlip, FIVE, preValidation, SEVEN } from '../testing'
import type { DorabellaPurchaseBody } from './purchaseBody'

/**
 * Member names in the order in which the body must list them; the tests compare them as one joined
 * string.
 */
const ORIGIN = 'salva,proposta,tipoCanale'
const SYSTEM_MEMBERS = `numeri,importoOvertime,${ORIGIN},importoBase,cinquine`

/**
 * Asks for a full system's plays as a screen would, which fills the record's sviluppoIntegrale and
 * developedSystem.
 */
async function develop(numeri: number[], overtimeSelezionato = false) {
  const request = { numeri, cinquine: 21, importoOvertime: 0, overtimeSelezionato }
  emitGame('viewEmit_5emarbo_Get_Sviluppo_Integrale', request)
  await settle()
}

/**
 * Builds the least that identifies generated plays: plays(3) has the positions 1, 2 and 3.
 */
const plays = (count: number) => Array.from({ length: count }, (_, at) => ({ posizione: at + 1 }))

// A PLURIMA slip with a single combination goes out in the CLASSICA form, with combinazioni; with
// two it has cinquine and a base stake. In the second form the numbers keep the order in which
// they were picked, as 5, 4, 3, 2, 1 shows.
it.each([
  [
    'PLURIMA',
    [FIVE],
    `combinazioni,${ORIGIN}`,
    { combinazioni: [{ combinazione: 1, numeri: [3, 7, 12, 30, 45], importo: 100 }] },
  ],
  [
    'PLURIMA',
    [FIVE, [5, 4, 3, 2, 1]],
    `cinquine,${ORIGIN},importoBase`,
    { cinquine: [{ numeri: FIVE }, { numeri: [5, 4, 3, 2, 1] }] },
  ],
  ['SISTEMA_INTEGRALE', [SEVEN], SYSTEM_MEMBERS, { numeri: SEVEN, cinquine: plays(21) }],
  ['SISTEMA_RIDOTTO', [SEVEN], SYSTEM_MEMBERS, { importoBase: 100, cinquine: plays(3) }],
] as const)(
  'buys a %s slip in the form of the service (%#)',
  async (kind, slots, members, play) => {
    const game = await enterGame({}, kind)
    fillSlip(...slots.map((slot) => [...slot]))
    // Needed for the full system alone; the other kinds are bought whatever plays the record
    // holds.
    await develop(SEVEN)
    await buySlip()

    const { giocata, ...draws } = game.sent('acquistoGiocata')[0]?.body as DorabellaPurchaseBody
    // Object.keys gives the members in insertion order, so this fails if one is moved, added or
    // left out.
    expect(Object.keys(giocata).join()).toBe(`tipoModalita,multiple,abbonamenti,${members}`)
    expect(giocata).toMatchObject({ ...play, salva: false, proposta: null, tipoCanale: 'APP' })
    expect(draws).toEqual({ codiceConcorso: 20240503, tipoAbbonamento: 0, progGiornaliero: 2 })
    expect(game.confirm.lastCard).toEqual(game.sent('preconvalida')[0]?.body)
  },
)

it("buys the server's stake and draw, not those that were asked for", async () => {
  // The server answers with a stake of 150 and a tipoAbbonamento of 2, unlike the request, and the
  // purchase must carry both.
  const giocatePlurima = { importo: 150, cinquine: [{ posizione: 1, numeri: FIVE }] }
  const preconvalida = (card: never) => ({
    ...preValidation(card),
    giocatePlurima,
    tipoAbbonamento: 2,
  })
  const game = await enterGame({ preconvalida })
  fillSlip(FIVE, [1, 2, 3, 4, 5])
  await buySlip()
  expect(game.sent('acquistoGiocata')[0]?.body).toMatchObject({
    giocata: { importoBase: 150 },
    tipoAbbonamento: 2,
  })
})

// The second row also develops seven numbers into 21 plays, so an equal count is not enough:
// numbers and Rodaz flag must both match the slip.
it.each([
  ['no plays', () => Promise.resolve()],
  ['the plays of other numbers', () => develop([...FIVE, 1, 51])],
  ['the plays with Rodaz', () => develop(SEVEN, true)],
])('does not buy a full system with %s', async (_, look) => {
  const game = await enterGame({}, 'SISTEMA_INTEGRALE')
  fillSlip(SEVEN)
  await look()
  await buySlip()
  expect([game.confirm.visible, game.sent('acquistoGiocata')]).toEqual([true, []])
})

it('buys a full system for which the server leaves out a Rodaz flag that is off', async () => {
  // Removing the flag from the answer's text leaves it undefined in the card, which must count as
  // equal to false.
  const preconvalida = (card: never) =>
    JSON.stringify(preValidation(card)).replaceAll('"overtimeSelezionato":false,', '')
  const game = await enterGame({ preconvalida }, 'SISTEMA_INTEGRALE')
  fillSlip(SEVEN)
  await confirmSlip()
  const { numeri, overtimeSelezionato } = game.confirm.card!.giocateSistemaIntegrale!
  const request = { numeri, cinquine: 21, importoOvertime: 0, overtimeSelezionato }
  emitGame('viewEmit_5emarbo_Get_Sviluppo_Integrale', request)
  await settle()
  await buySlip()
  expect(game.sent('acquistoGiocata')).toHaveLength(1)
})

it("answers with the server's figures, and keeps the play when the next try fails", async () => {
  const game = await enterGame({}, 'SISTEMA_RIDOTTO')
  fillSlip(SEVEN)
  // Three plays at 100 each make the total of 300.
  const completed = { importo: 300, importoBase: 100, numeroCinquine: 3, cinquine: plays(3) }
  expect(await confirmSlip()).toMatchObject(completed)

  game.answers.preconvalida = REFUSED
  await confirmSlip()
  // The refused try leaves the first card in place. Its lastCard still holds the 100 that was
  // asked for, not the completed total of 300.
  expect(game.confirm).toMatchObject({
    visible: true,
    card: { concorsoInizialeImp: '03/05/2024' },
    lastCard: { importo: 100 },
  })
})
