/*
 * Buys a slip with replaced answers and reads the detail record. The cases check the slip's texts,
 * the change of page, and a reset that falls between the two answers of a purchase.
 */
import { expect, it } from 'vitest'
import { ok, settle } from '@/testing/gameNetwork'
import { emitGame } from '../gameEvents'
import { buySlip, COMBINATION, enterGame, fillSlip, SLIP } from '../testing'

it.each([
  [['MARBO_PIU_3_EURO'], 'Marbo Più 3€'],
  [['MAI_VISTA'], 'Marbo'],
  [undefined, 'Marbo'],
])('names a slip with the promotions %o "%s"', async (giocatePromozionali, tipoGiocoImp) => {
  // The places are sent as 4 and 2 but shown as `2° 4°`, so the slip's own bets are put in order.
  // Their values add up to 100.
  const poste = [4, 2].map((place) => ({ key: `ESTRATTO_DETERMINATO_${place}`, value: 50 }))
  const { detail } = await enterGame({
    'dettaglioSchedina/T1': { ...SLIP, giocatePromozionali, poste, ruote: undefined },
  })
  fillSlip()
  await buySlip()
  expect(detail.card).toMatchObject({
    tipoGioco: 'MARBO',
    tipoGiocoImp,
    dataImp: '04/03/2024 ore 18:05',
    dateStartConcorsoImp: 'Martedì 5 Marzo 2024',
    sortiImp: { ESTRATTO_DETERMINATO: { value: 100, posizioni: '2° 4°' } },
  })
})

it('puts another page of combinations in place of the first', async () => {
  const { detail, answers, sent } = await enterGame()
  fillSlip()
  await buySlip()
  expect(detail.combinations?.giocate).toMatchObject([{ statoImp: 'in attesa di estrazione' }])

  const paginazione = { index: 2, group: 3, records: 0 }
  const won = { ...COMBINATION, esito: 'VINCENTE' }
  answers.dettaglioGiocata = ok({ paginazione, giocate: [won, { ...won, stato: 'NON_EMESSA' }] })
  emitGame('viewEmit_marbo_NextPaginationDetailGroup', 2)
  await settle()
  // The first request belongs to the purchase, so the second is the one for the new page. It keeps
  // the transaction id and changes the index.
  expect(sent('dettaglioGiocata')[1]?.body).toEqual({ idTransazione: 'T1', paginazione })
  expect(detail.combinations).toMatchObject({
    paginazione,
    giocate: [{ statoImp: 'vincente', dataImp: '05/03/2024' }, { statoImp: 'Non giocata' }],
  })
})

it('opens the result with its slip although the game was entered anew between the answers', async () => {
  const { detail, answers } = await enterGame()
  // Entering again while the combinations are being fetched clears the detail record, although the
  // slip's answer has already been stored.
  answers.dettaglioGiocata = () => {
    emitGame('viewEmit_marbo_Enter', false)
    return ok({ giocate: [COMBINATION] })
  }
  fillSlip()
  await buySlip()
  expect([detail.visible, detail.card?.idSchedina]).toEqual([true, 'M-1'])
})
