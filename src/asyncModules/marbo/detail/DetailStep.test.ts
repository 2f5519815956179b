/*
 * Follows an online purchase from the confirm step to the opened slip, then to its receipt ids,
 * its symbols and the hand-over of its numbers to another game. Most cases start with `buy`; the
 * one that needs a special slip makes the same two presses itself. Each case replaces only the
 * network answers it is about, and may replace one again between two presses.
 */
import { expect, it } from 'vitest'
import { IMPORTED_NUMBERS_KEY } from '@/services/games/importedNumbers'
import { CUT, ok, settle, type Answers } from '@/testing/gameNetwork'
import { button, hear, press } from '@/testing/gameScreens'
import { SLIP } from '../engine/testing'
import { fillCadenze, openConfirm } from '../summary/testing'

async function buy(answers?: Answers) {
  const visit = await openConfirm({ answers })
  await press('ONLINE', 'Dettagli schedina')
  return visit
}

it('shows what was charged, asks for the balance, and files the slip once', async () => {
  const { text, getBill, saveOnlineDetail } = await buy({
    'dettaglioSchedina/T1': { ...SLIP, importoAddebito: 150 },
  })
  expect(text()).toMatch(/Hai giocato 1,50 €51742 da Martedì 5 Marzo 2024 per 1 estrazione/)
  expect(button('I tuoi simboli')).toBeUndefined()
  // Both mocks are compared with their whole list of calls, so a second balance request or a
  // second filing of the slip would fail here.
  expect(getBill.mock.calls).toEqual([['ZEVO']])
  const card = { tipoGiocoImp: 'Marbo', concorsoFinale: '20240305', ricevitoria: 'R-1' }
  const concorsiMarbo = [{ codice: '20240305' }, { codice: '20240312' }]
  expect(saveOnlineDetail.mock.calls).toMatchObject([
    [{ detail: { card }, options: { concorsiMarbo } }],
  ])
})

it.each([
  ['its own', [1, 2], [9, 9]],
  ['other', [1, 3], [18]],
])('lists a system by groups only when the slip holds its numbers: %s', async (_, heads, rows) => {
  // Each head gives nine numbers, ten apart: head 1 gives 1, 11, 21 and so on up to 81. Heads 1
  // and 2 are the cadenze chosen at the confirm step, so two lists of nine appear. With heads 1
  // and 3 the bought numbers no longer fit those groups, and all 18 stand in one list.
  const numeri = heads.flatMap((head) => Array.from({ length: 9 }, (_, ten) => head + ten * 10))
  const { host } = await openConfirm({
    answers: { 'dettaglioSchedina/T1': { ...SLIP, numeri } },
    fill: () => fillCadenze(1, 2),
  })
  await press('ONLINE', 'Dettagli schedina')
  expect(host.findAll('ol').map((group) => group.findAll('li').length)).toEqual(rows)
})

it('holds the back button only while the ids are really shown', async () => {
  const { answers, text } = await buy({ dettaglioScontrini: CUT })
  const popups = hear('POPUP-VISIBLE')
  await press('Mostra ID Giocata')
  // The answer with the ids was lost, so there is nothing to show and no popup may be announced.
  expect(popups).toEqual([])

  const ruote = [{ nomeRuota: 'BARI', scontrini: [{ scontrino: 'S-77' }] }]
  answers.dettaglioScontrini = ok({ concorsi: [{ codiceConcorso: '20240305', ruote }] })
  await press('Mostra ID Giocata')
  // The texts run together: transaction T1, the dated draw, the label `ID Giocata BARI`, then
  // receipt S-77.
  expect(text()).toContain('T1Martedì 05/03/2024ID Giocata BARIS-77')
  await press('Chiudi')
  expect(popups).toEqual([[true], [false]])
  await settle(1300) // the exits take taps again
})

it('lists the symbols of a slip with Dedadudozi', async () => {
  const simbomarbiGiocati = ['FIRENZE', 'NAZIONALE'].map((ruota) => ({
    codiceConcorso: '20240305',
    ruota,
    simbomarbi: [1, 2, 3, 4, 45],
  }))
  const { text } = await buy({
    'dettaglioSchedina/T1': { ...SLIP, ruote: [{ ruota: 'FIRENZE', dedadudozi: true }] },
    'simbomarbiGiocatiPerSchedina/T1.json?_': ok({ simbomarbiGiocati }),
  })
  await press('I tuoi simboli')
  expect(text()).toMatch(/martedì 05\/03\/2024 - Ruota di FIRENZE.* - Ruota NAZIONALE/i)
  // Symbol 45 is in the list of both wheels, so it must be drawn twice.
  expect(document.querySelectorAll('.s_45')).toHaveLength(2)
})

it('hands its numbers to 10eMarbo', async () => {
  await buy()
  const sections = hear('CHANGE-VIEW-SECTION')
  await press('PROVA A VINCERE SUBITO!')
  expect(sections).toEqual([['dieciEmarbo', true]])
  // The numbers keep the order they have on the slip; they are not sorted.
  expect(sessionStorage.getItem(IMPORTED_NUMBERS_KEY)).toBe('[42,5,17]')
})
