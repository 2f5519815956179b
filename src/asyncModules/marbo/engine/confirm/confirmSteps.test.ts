/*
 * Drives the confirm step through the game's events, with the network replaced, and checks both
 * the confirm record and the requests that were sent. The cases follow a slip from its
 * pre-validation, through further pages and promotion texts, to the purchase. `answering` lets a
 * case alter single combinations of the usual answer.
 */
import { expect, it } from 'vitest'
import type { PreValidationRequest } from '@/services/games/marbo/giocata'
import { CUT, settle } from '@/testing/gameNetwork'
import { emitGame } from '../gameEvents'
import {
  buySlip,
  confirmSlip,
  enterGame,
  fillSlip,
  preValidation,
  setCount,
  setStake,
  tap,
  toggleWheels,
} from '../testing'

/** The usual answer, with these members in its combinations, one after the other. */
function answering(...changes: object[]) {
  // Changes are matched by position; a combination without one stays as it was, since spreading
  // undefined adds nothing.
  return (request: PreValidationRequest) => {
    const answer = preValidation(request)
    return { ...answer, giocate: answer.giocate.map((one, at) => ({ ...one, ...changes[at] })) }
  }
}

it('writes dates and bets, passing over unknown bets and missing lists', async () => {
  const sorti = [
    { key: 'ESTRATTO_DETERMINATO_4', value: 50 },
    { key: 'ESTRATTO_DETERMINATO_2', value: 50 },
    { key: 'SESTINA', value: 900 },
  ]
  // The second combination ends on the draw it starts with, and names it by a number instead of a
  // string. It must still read as a single date.
  const preconvalida = answering({ sorti, sortiOro: null }, { concorsoFinale: 20240305 })
  const { confirm } = await enterGame({ preconvalida })
  fillSlip('Bari', 'Roma')
  setCount('Subscription', 2)
  await confirmSlip()

  expect(confirm.card).toMatchObject({
    dateImp: 'da Martedì 5 Marzo 2024',
    numeriImp: [42, 5, 17],
    giocate: [{ dataImp: 'dal 05/03/2024 al 12/03/2024' }, { dataImp: 'del 05/03/2024' }],
  })
  // The two ESTRATTO_DETERMINATO bets merge into one: 50 + 50 = 100, with the places in the order
  // they came. SESTINA is unknown, so its 900 appears nowhere.
  expect(Object.values(confirm.card!.sortiImp).filter(({ value }) => value)).toEqual([
    { name: 'Estratto Det.', value: 100, posizioni: '4° 2° ' },
  ])
})

it('buys what was priced, for the draw that was shown, whatever the slip has become', async () => {
  const { sent } = await enterGame()
  fillSlip('Firenze')
  await confirmSlip({ propostaGiocata: 'Y' })
  // The slip is changed after its price was shown. The purchase must still carry the pre-validated
  // numbers and stakes.
  tap(90)
  setStake('AMBO', 5000)
  emitGame('viewEmit_marbo_buyCard')
  await settle()

  const { giocata } = sent('preconvalida')[0]!.body as PreValidationRequest
  expect(sent('acquistoGiocata')[0]?.body).toEqual({
    giocata: {
      ...giocata,
      tipoCanale: 'APP',
      codiceConcorso: '20240305',
      ruotaConDedadudozi: true,
    },
  })
})

it('does not carry Dedadudozi over from the slip that was bought before', async () => {
  const { sent } = await enterGame()
  fillSlip('Firenze')
  await buySlip()
  // Firenze goes off and Bari comes on. The slip outlives its purchase, so the second one differs
  // only in its wheel.
  toggleWheels('Firenze', 'Bari')
  await buySlip()
  expect(sent('acquistoGiocata')[1]?.body).toMatchObject({ giocata: { ruotaConDedadudozi: false } })
})

it('appends a further page, and lists the Dedadudozi wheels of all in their order', async () => {
  const { confirm, answers } = await enterGame()
  fillSlip('Firenze')
  await confirmSlip()
  const datiRuotaDedadudozi = [{ ruota: 'FIRENZE', mese: 2, orderKey: 0 }]
  answers.preconvalida = answering({ datiRuotaDedadudozi })
  emitGame('viewEmit_marbo_NextPaginationConfirmGroup', 1)
  await settle()

  expect([confirm.card?.giocate.length, confirm.card?.paginazione.index]).toEqual([2, 1])
  // The wheel of the second page has `orderKey` 0 and comes first, although it arrived last: the
  // list is sorted by key, not by arrival.
  expect(confirm.ruoteDedadudoziInPromo.map(({ mese }) => mese)).toEqual([2, 3])
})

// Each of the two wheels has its own promotion file. The lost one leaves its combination without a
// promotion, and the player gets no message.
it('gives each combination the text of its promotion file, and is silent about a lost one', async () => {
  const { confirm, told } = await enterGame({
    preconvalida: answering(
      { giocataPromozionaleRuota: ['a'] },
      { giocataPromozionaleRuota: ['b'] },
    ),
    'moltiplicatori_ruote/a.xml':
      '<promozione><testoInformativoGiocataRuota>Vale doppio</testoInformativoGiocataRuota></promozione>',
    'moltiplicatori_ruote/b.xml': CUT,
  })
  fillSlip('Bari', 'Roma')
  await confirmSlip()
  expect(confirm.card?.giocate).toMatchObject([
    { hasRuotaPromo: true, infoRuotaPromo: 'Vale doppio' },
    { hasRuotaPromo: false, infoRuotaPromo: '' },
  ])
  expect(told()).toBeUndefined()
})
