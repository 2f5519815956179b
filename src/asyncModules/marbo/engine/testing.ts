/*
 * Gives the engine's tests a game to play: sound server answers, and helpers that act for the
 * player by emitting view events. A test calls enterGame first, which takes over the clock, the
 * network and the message box and then enters the game. The other helpers fetch the running model
 * through startMarbo, so it need not be passed to them. The asynchronous ones let the network
 * settle before they return; after a bare emitGame the test has to do so itself.
 */
import { onTestFinished, vi } from 'vitest'
import type { BetKey, PreValidationRequest } from '@/services/games/marbo/giocata'
import type { Limits, PostLogOnParameters } from '@/services/games/marbo/postLogOnParameters'
import type { Proposal } from '@/services/games/proposalMarker'
import { ok, replaceNetwork, settle, word, type Answers } from '@/testing/gameNetwork'
import { watchMessageBox } from '@/testing/watchMessageBox'
import { startMarbo } from '.'
import type { PreValidation } from './confirm/confirmRecord'
import { emitGame, GAME_EVENTS } from './gameEvents'

/**
 * In cents: stakes from 0.50 to 200 €, totals from 1 to 200 €. As the least total lies above the
 * least stake, a lone Ambo of 50 passes while the slip is being filled and fails on confirmation.
 */
export const LIMITS: Limits = {
  minimoImportoSingolaSorte: 50,
  massimoImportoSingolaSorte: 20_000,
  risoluzioneImportoSingolaSorte: 10,
  minimoImportoTotale: 100,
  massimoImportoTotale: 20_000,
  risoluzioneImportoTotale: 50,
  massimoImportoVincita: 1_000_000_000,
}

/**
 * What each bet pays on an ordinary slip. The positional Estratto needs a key for each of its five
 * places, and all of them pay 50.
 */
const PAYS = {
  ESTRATTO: 10,
  ...Object.fromEntries([1, 2, 3, 4, 5].map((place) => [`ESTRATTO_DETERMINATO_${place}`, 50])),
  AMBO: 240,
  AMBETTO: 200,
  TERNO: 4000,
  QUATERNA: 60_000,
  CINQUINA: 1_000_000,
}

/**
 * In cents, adding up to the price in the name: for MARBO_PIU_4_EURO, 200 + 100 + 100 = 400.
 */
const PIU_STAKES = {
  MARBO_PIU_2_EURO: { AMBO: 200 },
  MARBO_PIU_3_EURO: { AMBO: 200, TERNO: 100 },
  MARBO_PIU_4_EURO: { AMBO: 200, TERNO: 100, QUATERNA: 100 },
  MARBO_PIU_5_EURO: { AMBO: 200, TERNO: 150, QUATERNA: 100, CINQUINA: 50 },
}

function mapValues<From, To>(record: Record<string, From>, to: (value: From) => To) {
  return Object.fromEntries(Object.entries(record).map(([key, value]) => [key, to(value)]))
}

/**
 * Counted in tenths so that the factor stays a whole number: 11 turns the 240 of an Ambo into 264,
 * and 20 turns it into 480.
 */
const multipliers = (tenths: number) =>
  mapValues(PAYS, (pays) => ({ valore: (pays * tenths) / 10, precisione: 0 }))

/** Firenze is the wheel of the month. MarboPiu pays a tenth more, Zevoro Rez twice as much. */
export function postLogOn(changes: Partial<PostLogOnParameters> = {}) {
  // One number more than there are bets, which is just enough for the highest of them: Ambo and
  // Terno give 3 numbers.
  const tipiGiocatePromo = mapValues<Record<string, number>, object>(PIU_STAKES, (stakes) => ({
    numeri: Object.keys(stakes).length + 1,
    sorti: mapValues(stakes, (importo) => ({ importo })),
  }))
  // The changes come last and replace whole top-level fields, so a test that alters one limit has
  // to give all of parametriGioco.
  return ok({
    massimoNumeroMultiple: 10,
    massimoNumeroAbbonamenti: 20,
    oroAbilitato: true,
    parametriGioco: LIMITS,
    moltiplicatori: multipliers(10),
    promozioni: [{ tipoPromozione: 'MARBO_PIU', tipiGiocatePromo }],
    parametriGiocoPerTipoGiocataPromozionaleMarbo: [
      ...Object.keys(PIU_STAKES).map((tipoGioco) => ({ tipoGioco, parametri: LIMITS })),
      { tipoGioco: 'ORO1', parametri: [LIMITS] },
    ],
    moltiplicatoriPerTipoGiocataPromozionaleMarbo: mapValues(PIU_STAKES, () => ({
      moltiplicatore: multipliers(11),
    })),
    moltiplicatoriPerTipoGiocataPromozionaleOro: { ORO1: { moltiplicatore: multipliers(20) } },
    ruotaDedadudoziInPromozione: 'FIRENZE',
    moltiplicatoriSimboli: { 3: { valore: 50, precisione: 0 } },
    promozioniSimboliRuota: [
      { mese: 3, ruota: 'FIRENZE' },
      { mese: 4, ruota: 'GENOVA' },
    ],
    concorsi: [{ codice: '20240305' }, { codice: '20240312' }],
    ...changes,
  })
}

/** One combination for each wheel, from Tuesday 5 March 2024 on. It knows no systems. */
export function preValidation({ giocata, paginazione }: PreValidationRequest) {
  const { numeri, ruote, sorti, abbonamenti, multiple, numeroOro, giocataPromozionale } = giocata
  // Follows the engine's own price for a slip without a system: an Ambo of 200 with Zevoro Rez on
  // two wheels for 3 draws costs 200 × 2 × 2 × 3 = 2400.
  const stakeCents = sorti.reduce((total, { value }) => total + value, 0) * (numeroOro ? 2 : 1)
  return {
    ...ok(),
    importoTotale: stakeCents * ruote.length * abbonamenti * multiple,
    numeroAbbonamenti: abbonamenti,
    numeroMultiple: multiple,
    numeroOro,
    ruotePromozioneDedadudozi: [],
    paginazione,
    giocate: ruote.map((ruota) => ({
      ruota,
      numeri,
      sorti,
      sortiOro: numeroOro ? sorti : [],
      concorsoIniziale: '20240305',
      concorsoFinale: abbonamenti > 1 ? '20240312' : '20240305',
      dedadudozi: ruota === 'FIRENZE',
      datiRuotaDedadudozi: ruota === 'FIRENZE' ? [{ ruota, mese: 3, orderKey: 1 }] : [],
      giocataPromozionale,
    })),
  }
}

/** What the server tells of every purchase, whatever was bought. */
export const SLIP = ok({
  idSchedina: 'M-1',
  tipoGioco: 'MARBO',
  data: new Date(2024, 2, 4, 18, 5).getTime(),
  numeri: [42, 5, 17],
  ruote: [{ ruota: 'BARI', dedadudozi: false }],
  poste: [{ key: 'AMBO', value: 200 }],
  abbonamenti: 1,
  multiple: 1,
  importoBase: 200,
  importoTotale: 200,
  importoAddebito: 200,
  contoGioco: 'CG-7',
  ricevitoria: 'R-1',
  concorsoFinale: '20240305',
})

export const COMBINATION = {
  codiceConcorso: '20240305',
  ruota: 'BARI',
  stato: 'EMESSA',
  esito: 'NON_NOTO',
  sorti: [{ key: 'AMBO', value: 200 }],
}

/**
 * The purchase answer hands out the id T1, and the status and the slip's detail are listed under
 * it. A test that gives another id needs entries of its own for them.
 */
const USUAL_ANSWERS: Answers = {
  postLogon: postLogOn(),
  preconvalida: preValidation,
  acquistoGiocata: word('IN_CARICO', { idTransazione: 'T1' }),
  'statoSchedina/T1': word('COMPLETATA'),
  'dettaglioSchedina/T1': SLIP,
  // A function, because the answer has to repeat the page that was asked for. The combination is
  // the same on every page.
  dettaglioGiocata: ({ paginazione }: { paginazione: object }) =>
    ok({ paginazione, giocate: [COMBINATION] }),
}

/** The whole engine, entered, with only the network and the message box replaced. */
export async function enterGame(ownAnswers: Answers = {}, isMarboPiu = false) {
  // The fake clock is set before the engine is entered, so that its waits pass only when the test
  // lets them.
  vi.useFakeTimers({ now: 5 })
  // A new object for each game. Tests get it back and can change an answer halfway without
  // touching the usual ones.
  const answers = { ...USUAL_ANSWERS, ...ownAnswers }
  const sent = replaceNetwork(answers)
  const box = watchMessageBox()
  const model = startMarbo()
  // Registered before entering, so the game is also left when the test fails and does not stay
  // open for the next one.
  onTestFinished(() => emitGame('viewEmit_marbo_Exit'))
  emitGame('viewEmit_marbo_Enter', isMarboPiu)
  await settle()
  // A function, because the box shows different messages as the test goes on. It gives undefined
  // when none is shown.
  const told = () => box.shown?.message?.desc
  return { ...model, answers, sent, box, told }
}

/** Of every slip it says the same. */
export function serveCalculator(massimoImportoVincita = 90) {
  // The input is declared though it is not used, so that tests can look up which numbers the mock
  // was called with.
  const calcola = vi.fn<(input: { numeriSelezionati: number[] }) => object>(() => ({
    min: 10,
    max: 9000,
    vincitaDedadudozi: 500,
    massimoImportoVincita,
  }))
  globalThis.calcoloMinMaxMarbo = { calcola } as never
  // The calculator is global, so it has to be taken away again or later tests would find it.
  onTestFinished(() => void (globalThis.calcoloMinMaxMarbo = undefined))
  return calcola
}

export function tap(...numbers: number[]): void {
  const grid = startMarbo().numbers.numbers
  // The grid starts at number 1, so 42 is found at index 41. Each number is an event of its own,
  // in the order given.
  for (const number of numbers) emitGame('viewEmit_marbo_NumberSelect', grid[number - 1]!)
}

export function chooseSystem(key: string): void {
  const system = startMarbo().numbers.sistems.find((one) => one.key === key)!
  emitGame('viewEmit_marbo_changeSistemSelected', system)
}

/** By their names: "Bari". */
export function toggleWheels(...names: string[]): void {
  for (const name of names) {
    // Compares the names exactly as written, unlike findWheel: "BARI" finds nothing here.
    const wheel = startMarbo().options.ruote.find((one) => one.name === name)!
    emitGame('viewEmit_marbo_changeRuotaState', wheel)
  }
}

/** Gives whether the slip passed its checks. */
export function setStake(key: BetKey, value: number): boolean {
  const sorte = startMarbo().options.sorti.find((one) => one.key === key)!
  // The callback runs during the emit, so the verdict is there when the function returns. Without
  // an answer it stays false.
  let isValid = false
  emitGame('viewEmit_marbo_changeSorteValue', { sorte, value }, (answer) => (isValid = answer))
  return isValid
}

export function setCount(kind: 'Subscription' | 'Multiple', value: number | string): void {
  // Both counts are changed through one event, which is told by the type which of them is meant.
  const type = GAME_EVENTS[`viewEmit_marbo_Change_${kind}`]
  emitGame('viewEmit_marbo_Change_Multiple_Or_Subscription', { type, value })
}

/** 42, 5 and 17, in this order, with an Ambo of 2 €; on Bari unless wheels are named. */
export function fillSlip(...wheels: string[]): void {
  // The order counts, because a test expects the message on capped numbers to read "42, 5, 17".
  tap(42, 5, 17)
  toggleWheels(...(wheels.length ? wheels : ['Bari']))
  setStake('AMBO', 200)
}

/** Gives the chain's answer, if one came. */
export async function confirmSlip(proposal?: Proposal) {
  const answer = vi.fn<(result: PreValidation) => void>()
  emitGame('viewEmit_marbo_ConfirmCard', proposal, answer)
  await settle()
  // Undefined means that the chain ended before a summary could open.
  return answer.mock.lastCall?.[0]
}

export async function buySlip(): Promise<void> {
  // Buying acts on the open summary, so the slip is confirmed first. With the usual answers the
  // status is complete at once and the result is open at the end; a pending status needs more time
  // from the test.
  await confirmSlip()
  emitGame('viewEmit_marbo_buyCard')
  await settle()
}
