/*
 * Runs the real game engine for tests against a scripted server. enterGame swaps the network for a
 * table of answers, starts the engine and enters the game; the other helpers then play by emitting
 * the view events a screen would emit. The pre-validation answer is computed from the card that
 * was sent, so the totals in a test follow from its slip. enterGame has to come first, because the
 * helpers that tap, fill, confirm and buy expect a game that has been entered.
 */
import { onTestFinished, vi } from 'vitest'
import {
  isSystem,
  type CardKind,
  type PreValidationRequest,
} from '@/services/games/dorabella/giocata'
import type { Page } from '@/services/games/gameRequests'
import type { Proposal } from '@/services/games/proposalMarker'
import { ok, replaceNetwork, settle, word, type Answers } from '@/testing/gameNetwork'
import { watchMessageBox } from '@/testing/watchMessageBox'
import { startCinqueEMarbo } from '.'
import { emitGame } from './gameEvents'
import { COUNT_TYPES, type CountKind } from './options/optionsRecord'

/**
 * The offset is written out, so the instant does not depend on the time zone of the machine that
 * runs the tests.
 */
const FIRST_DRAW = Date.parse('2024-05-03T20:30+02:00')

const STAKE_CENTS = 100
/** The plays of a system of 6, 7, 8 and 9 numbers. */
const PLAY_COUNTS = { SISTEMA_INTEGRALE: [6, 21, 56, 126], SISTEMA_RIDOTTO: [2, 3, 5, 9] }

/**
 * Prizes are in whole euros, unlike the stakes, which are in cents: wins(30, 1_009_400) is shown
 * on the options as min 30 € and max 1.009.400 €.
 */
const wins = (two: number, five: number) => ({
  PRONOSTICI_INDOVINATI_2: two,
  PRONOSTICI_INDOVINATI_5: five,
})

function kindParameters(nomeSistema: CardKind) {
  // A system gets one entry for each size, which is 6 plus the index: SISTEMA_RIDOTTO gives 2
  // plays for 6 numbers, 3 for 7, 5 for 8 and 9 for 9. PLURIMA has a single entry.
  const valori = isSystem(nomeSistema)
    ? PLAY_COUNTS[nomeSistema].map((numeroCinquine, index) => ({
        numeroPronostici: 6 + index,
        numeroCinquine,
      }))
    : [{ nome: 'PLURIMA_MINIMA', numeroPronostici: 5, numeroCinquine: 2 }]
  return { nomeSistema, sistemaGiocabile: true, massimoNumeroAbbonamentiScontrinoUnico: 5, valori }
}

/**
 * The changes are spread last and only one level deep, so a changed key replaces its whole value.
 * A test that alters one card kind must therefore pass the complete list of kinds.
 */
export function postLogOn(changes: object = {}) {
  return ok({
    parametriGioco: {
      sistemaGiocabile: true,
      minimoImportoCombinazione: STAKE_CENTS,
      minimoImportoOvertimeCombinazione: STAKE_CENTS,
    },
    massimoNumeroAbbonamenti: 20,
    massimoNumeroMultiple: 5,
    abilitato2nDR: true,
    orariEstrazioni: { prima: '13:00', seconda: '20:30' },
    oraEstrazioneDoraBELLAPrevista: FIRST_DRAW,
    importoVincita: { NUMERO_PRONOSTICI_5: wins(3, 1e6), NUMERO_PRONOSTICI_7: wins(30, 1_009_400) },
    importoVincitaOvertime: {
      NUMERO_PRONOSTICI_5: wins(5, 90_000),
      NUMERO_PRONOSTICI_7: wins(50, 105_800),
    },
    parametriGiocoSistemiPlurime: [
      kindParameters('PLURIMA'),
      kindParameters('SISTEMA_INTEGRALE'),
      kindParameters('SISTEMA_RIDOTTO'),
    ],
    ...changes,
  })
}

/** No true development: each play is the system's first five numbers. */
function generatedPlays(numeri: number[], count: number, overtimeSelezionato: boolean) {
  // Positions count from 1. Rodaz costs as much as the play itself, so a play goes from 100 to 200
  // cents with it.
  return Array.from({ length: count }, (_, index) => ({
    posizione: index + 1,
    numeri: numeri.slice(0, 5),
    overtimeSelezionato,
    importoOvertime: overtimeSelezionato ? STAKE_CENTS : 0,
  }))
}

/**
 * The page size asked for decides how many plays come back, whatever the numbers would really
 * generate.
 */
function development(body: { numeri: number[]; overtimeSelezionato: boolean; paginazione: Page }) {
  const { numeri, overtimeSelezionato, paginazione } = body
  const cinquine = generatedPlays(numeri, paginazione.group, overtimeSelezionato)
  return ok({ overtimeSelezionato, cinquine })
}

function playsOf(card: PreValidationRequest) {
  if (card.tipoModalita === 'CLASSICA') return card.giocate
  if (card.tipoModalita === 'PLURIMA') return card.cinquine
  // The table starts at six numbers, so the length minus 6 is the index: seven numbers in a
  // SISTEMA_INTEGRALE give index 1 and 21 plays. Only 6 to 9 numbers have an entry.
  const count = PLAY_COUNTS[card.tipoModalita][card.numeri.length - 6]!
  return generatedPlays(card.numeri, count, card.overtimeSelezionato)
}

function blockOf(card: PreValidationRequest, rodazCents: number, drawCents: number) {
  const importo = STAKE_CENTS
  if (card.tipoModalita === 'CLASSICA') {
    return { giocate: card.giocate.map((play) => ({ ...play, importoTotale: drawCents })) }
  }
  const cinquine = playsOf(card)
  if (card.tipoModalita === 'PLURIMA') {
    return { giocatePlurima: { importo, importoOvertime: rodazCents, cinquine } }
  }
  const { numeri, overtimeSelezionato, importoOvertime } = card
  const numeroCinquine = cinquine.length
  const system = { numeri, numeroCinquine, importo, importoOvertime, overtimeSelezionato }
  if (card.tipoModalita === 'SISTEMA_RIDOTTO') {
    return {
      giocateSistemaRidotto: { ...system, importoTotaleSistemaRidotto: drawCents, cinquine },
    }
  }
  const totals = { importoTotaleOvertime: rodazCents, importoTotaleSistemaIntegrale: drawCents }
  // The integral system comes back with the count of its plays but without the plays, unlike the
  // reduced one above.
  return { giocateSistemaIntegrale: { ...system, ...totals } }
}

export function preValidation(card: PreValidationRequest) {
  const plays = playsOf(card)
  const rodazCents = plays.reduce((sum, { importoOvertime }) => sum + importoOvertime, 0)
  // Cents for one draw: two plays, one of them with 100 of Rodaz, make 2 × 100 + 100 = 300. Only
  // importoTotale below is multiplied by draws and copies, so 3 draws and 2 copies give 1800,
  // while the blocks keep the 300.
  const drawCents = plays.length * STAKE_CENTS + rodazCents
  return ok({
    tipoModalita: card.tipoModalita,
    importoTotale: drawCents * card.abbonamenti * card.multiple,
    importoBase: STAKE_CENTS,
    concorsoIniziale: 20240503,
    dataIniziale: FIRST_DRAW,
    numeroAbbonamenti: card.abbonamenti,
    tipoAbbonamento: card.tipoAbbonamento,
    progGiornaliero: 2,
    importoOvertime: rodazCents,
    overtimeSelezionato: rodazCents > 0,
    importoVincitaMinimo: 3,
    importoVincitaMassimo: 1_000_000,
    importoVincitaMinimoOvertime: 5,
    importoVincitaMassimoOvertime: 90_000,
    ...blockOf(card, rodazCents, drawCents),
  })
}

export const RECEIPT = { scontrino: 'R1', dataConcorso: FIRST_DRAW, progGiornaliero: 2 }

/** Whatever was sent, the bought slip is one play for one draw. */
export const SLIP = ok({
  idSchedina: 'DB-1',
  data: FIRST_DRAW - 3_600_000,
  importoAddebito: 100,
  importoTotale: 100,
  tipoModalita: 'CLASSICA',
  numeroAbbonamenti: 1,
  numeroMultiple: 1,
  contoGioco: 'C1',
  tipoGioco: 'DAILYGAME',
})

export const COMBINATIONS = ok({
  tipoModalita: 'CLASSICA',
  overtimeSelezionato: false,
  tipoAbbonamento: 0,
  dataIniziale: FIRST_DRAW,
  dataTimestamp: FIRST_DRAW - 3_600_000,
  concorsoIniziale: 20240503,
  idTransazione: 'T1',
  ricevitoria: '7',
  paginazione: { index: 0, group: 50, records: 1 },
  combinazioni: [
    {
      numeriGiocati: [3, 7, 12, 30, 45],
      importoBase: 100,
      importoOvertime: 0,
      scontrini: [RECEIPT],
    },
  ],
})

/**
 * The transaction id ties a purchase together: acquistoGiocata answers T1, and the status and the
 * slip are keyed by paths that end in it. A test that changes the id must supply those two paths
 * too.
 */
const USUAL_ANSWERS: Answers = {
  postLogon: postLogOn(),
  preconvalida: preValidation,
  getSviluppoSistema: development,
  prossimaEstrazione: ok({ orarioApertura: Date.parse('2024-05-03T21:00+02:00') }),
  acquistoGiocata: word('IN_CARICO', { idTransazione: 'T1' }),
  'statoSchedina/T1': word('COMPLETATA'),
  'dettaglioSchedina/T1': SLIP,
  dettaglioGiocata: COMBINATIONS,
}

/** The whole engine, entered, with only the network and the message box replaced. */
export async function enterGame(ownAnswers: Answers = {}, kind: CardKind = 'PLURIMA') {
  // The clock, the network and the message box are replaced before the engine starts, so no timer,
  // request or message of its start escapes them.
  vi.useFakeTimers({ now: 5 })
  // A new object for each entry, so the usual answers stay as they are. It is also returned,
  // because a test may exchange an answer midway.
  const answers = { ...USUAL_ANSWERS, ...ownAnswers }
  const sent = replaceNetwork(answers)
  const box = watchMessageBox()
  const model = startCinqueEMarbo()
  // Registered before the entry, so the game is left even if the entry or the test fails.
  onTestFinished(() => emitGame('viewEmit_5emarbo_Exit'))
  emitGame('viewEmit_5emarbo_Enter', kind)
  await settle()
  const told = () => box.shown?.message?.desc
  return { ...model, answers, sent, box, told }
}

/** Into the focused slot. */
export function tap(...numbers: number[]): void {
  const keys = startCinqueEMarbo().numbers.numbers
  for (const number of numbers) emitGame('viewEmit_5emarbo_NumberSelect', keys[number - 1]!)
}

export const FIVE = [12, 3, 45, 7, 30]
export const SEVEN = [...FIVE, 1, 50]

/** One list of numbers for each slot, from the first on. */
export function fillSlip(...slots: number[][]): void {
  // Without arguments the first slot gets FIVE. An empty list moves the focus but taps nothing, so
  // fillSlip([], OTHER) leaves the first slot as it was and fills the second.
  for (const [index, numbers] of (slots.length ? slots : [FIVE]).entries()) {
    emitGame('viewEmit_5emarbo_change_focus', index)
    tap(...numbers)
  }
}

export function setCount(kind: CountKind, value: number): void {
  emitGame('viewEmit_5emarbo_Change_Multiple_Or_Subscription', { type: COUNT_TYPES[kind], value })
}

/** Gives the chain's answer. */
export async function confirmSlip(proposal: Proposal = { propostaGiocata: null }) {
  const answer = vi.fn<(result: unknown) => void>()
  emitGame('viewEmit_5emarbo_ConfirmCard', proposal, answer)
  await settle()
  // Undefined when the engine has given no answer by the time everything has settled.
  return answer.mock.lastCall?.[0]
}

export async function buySlip(): Promise<void> {
  await confirmSlip()
  emitGame('viewEmit_5emarbo_buyCard')
  await settle()
}
