/*
 * Buys slips through the confirm step against a faked server and checks what follows: the result,
 * the detail of the slip, the pages that open over it, and what is tracked and filed. Each test
 * calls buy() before it opens the detail, which is reached from the result of the purchase. The
 * answers differ in how much the server tells, from a bare slip to one with two receipts.
 */
import { expect, it } from 'vitest'
import { CUT, ok, settle } from '@/testing/gameNetwork'
import { hear, press } from '@/testing/gameScreens'
import { emitGame } from '../engine/gameEvents'
import { COMBINATIONS, RECEIPT, SEVEN, SLIP } from '../engine/testing'
import { openConfirm, openPage, playRows } from '../summary/testing'

/**
 * Only the second play has Rodaz, so the two rows must differ in mark and price.
 */
const CINQUINE = [
  { posizione: 1, numeri: [1, 2, 3, 4, 5], overtimeSelezionato: false, importoOvertime: 0 },
  { posizione: 2, numeri: [6, 7, 8, 9, 10], overtimeSelezionato: true, importoOvertime: 100 },
]

/** The server's answers about a slip with Rodaz, bought for two evenings. */
function boughtAnswers(tipoModalita: string) {
  const receipt = { ...RECEIPT, numeroCinquine: 2, importoBase: 100, cinquine: CINQUINE }
  // The 600 cents are 100 for the first play and 200 for the second, times two evenings.
  const slip = { importoAddebito: 600, numeroAbbonamenti: 2, numeroCinquine: 2 }
  // With combinazioni taken out, the plays can come only from the receipts. Both receipts hold the
  // same plays, which lets a test tell plays shown once from plays shown for each receipt.
  return {
    'dettaglioSchedina/T1': { ...SLIP, ...slip, tipoModalita, radiciSistema: SEVEN },
    dettaglioGiocata: {
      ...COMBINATIONS,
      tipoModalita,
      overtimeSelezionato: true,
      tipoAbbonamento: 2,
      combinazioni: undefined,
      scontrini: [receipt, { ...receipt, scontrino: 'R2' }],
    },
  }
}

async function buy() {
  await press('ONLINE')
  await settle(3000) // the toast of the filing comes and goes
}

it('tracks and files a purchase once, shows its slip and leads back into the game', async () => {
  const { step, getBill, saveOnlineDetail } = await openConfirm()
  const pages = hear('TRACKING')
  const purchases = hear('TRACKING-ADOBE-PURCHASE')
  await buy()
  expect(step().text()).toMatch(/^GIOCATA EFFETTUATA!.*estrazioneoggi alle 20:30/)

  await press('Dettaglio schedina', 'Mostra ID Giocata')
  expect(playRows(step().element)).toEqual(['3-7-12-30-45 1,00 €'])
  expect(step().text()).toMatch(
    /Hai giocato 1,00 €.*03\/05\/2024Ore 20:30.*Giocata singola.*C1.*DB-1/,
  )
  expect(openPage()?.textContent).toContain('T1ID GiocataR1')
  expect(getBill.mock.calls).toEqual([['ZEVO']])
  // Opening the detail and its ids must not file the slip a second time.
  expect(saveOnlineDetail).toHaveBeenCalledOnce()
  expect(purchases).toMatchObject([[{ transactionId: 'T1', transactionStatus: 'ok' }]])

  const sections = hear('CHANGE-VIEW-SECTION')
  await press('Chiudi', 'HAI ALTRI NUMERI?')
  expect(sections).toEqual([['cinqueEmarbo:PLURIMA', true]])
  expect(pages.flat()).toEqual([
    'DORA_BELLA:S4_DETTAGLIO_GIOCATA_PLURIMA',
    'DORA_BELLA:ESPANDI_DETTAGLIO_PLURIMA',
    'DORA_BELLA:S4_GIOCA_ANCORA_PLURIMA',
  ])
  await settle(1300) // the exits take taps again
})

it('shows and files a slip of which the server says only what was bought, and for how much', async () => {
  const slip = { tipoModalita: 'CLASSICA', idSchedina: 7, importoAddebito: 100, tipoGioco: 'DAILY' }
  // The null among the receipts must be dropped: the filed combinations below hold the real
  // receipt alone.
  const combinazioni = [{ numeriGiocati: [1, 2, 3, 4, 5], scontrini: [RECEIPT, null] }]
  const { step, saveOnlineDetail } = await openConfirm({
    answers: {
      'dettaglioSchedina/T1': ok(slip),
      dettaglioGiocata: ok({ tipoModalita: 'CLASSICA', combinazioni, ricevitoria: '9' }),
    },
  })
  await buy()
  await press('Dettaglio schedina')
  expect(playRows(step().element)).toEqual(['1-2-3-4-5'])
  // A missing amount, text or date that was formatted all the same would show up as one of these
  // words.
  expect(step().text()).not.toMatch(/NaN|undefined|Invalid/)
  const combinations = { ricevitoria: '9', combinazioni: [{ scontrini: [RECEIPT] }] }
  expect(saveOnlineDetail.mock.calls).toMatchObject([
    [{ detail: { card: { tipoGioco: 'DAILY' }, combinations } }],
  ])
})

it('shows the plays of one receipt and the ids of all, until the record is cleared', async () => {
  const { step } = await openConfirm({ answers: boughtAnswers('PLURIMA') })
  await buy()
  const popups = hear('POPUP-VISIBLE')
  await press('Dettaglio schedina', 'Mostra ID Giocata')
  // Two rows and not four, although there are two receipts; the second costs 100 + 100 cents.
  expect(playRows(step().element)).toEqual(['1° 1-2-3-4-5 1,00 €', '2° 6-7-8-9-10 EXTRA 2,00 €'])
  expect(step().text()).toContain('Dal 03/05/2024per 2 Estrazionidelle Ore 20:30')
  expect(openPage()?.textContent).toContain('ID GiocataR1ID GiocataR2')

  // The page of ids is still open here, so clearing the record has to close it as well and report
  // the popup as gone.
  emitGame('viewEmit_5emarbo_closeDetail')
  await settle(1000)
  expect([openPage(), popups]).toEqual([null, [[true], [false]]])
})

it.each([
  ['SISTEMA_INTEGRALE', 'esitiSviluppoSistemaIntegrale'],
  ['SISTEMA_RIDOTTO', 'esitiSviluppoSistemaRidotto'],
])('asks for the plays of a %s, and opens them only on an answer', async (mode, call) => {
  const { answers, sent, told } = await openConfirm({
    answers: { ...boughtAnswers(mode), [call]: CUT },
  })
  await buy()
  await press('Dettaglio schedina', '2 giocate generate')
  // The failure is told to the player and no empty page opens; the same button must then work once
  // the server answers.
  expect([told(), openPage()]).toEqual(['Servizio non disponibile.', null])

  answers[call] = ok({ scontrino: 'unknown', cinquine: CINQUINE })
  await press('2 giocate generate')
  // Requests that were cut off are listed too, so the last one is the retry. It names R1, the
  // first of the two receipts.
  expect(sent(call).at(-1)?.body).toEqual({
    idTransazione: 'DB-1',
    scontrino: 'R1',
    paginazione: { index: 0, group: 2, records: 0 },
  })
  // The first play's own flag is false, yet both rows are expected with EXTRA; it is the bought
  // slip as a whole that has overtimeSelezionato set.
  expect(playRows(openPage()!)).toEqual(['1° 1-2-3-4-5 EXTRA', '2° 6-7-8-9-10 EXTRA'])
})
