/*
 * Runs the real engine against canned answers, for use in tests. enterGame installs the fake
 * timers, the network and the message box, starts the model and sends the enter event. The helpers
 * after it play the player's moves by emitting game events, and they count on enterGame having
 * run, since it sets up the fakes and lets the entry settle. The fixtures share MAY_3 as their
 * moment and T1 as their transaction.
 */
import { onTestFinished, vi } from 'vitest'
import type { PreValidationRequest } from '@/services/games/dieciEmarbo/giocata'
import type { DrawParameters } from '@/services/games/dieciEmarbo/postLogOnParameters'
import { DRAW_TYPES, type DrawType } from '@/services/games/drawTypes'
import { ok, replaceNetwork, settle, word, type Answers } from '@/testing/gameNetwork'
import { watchMessageBox } from '@/testing/watchMessageBox'
import { startDieciEMarbo } from '.'
import { emitGame } from './gameEvents'
import { DRAW_OPTIONS } from './options/optionsRecord'

/** Midnight in Rome, which in London is still the day before. */
export const MAY_3 = Date.parse('2024-05-03T00:00+02:00')

/**
 * A limit for three numbers, which is how many fillSlip picks. The key is a string here and a
 * plain number in the first table of LIMITS, so both forms occur.
 */
const forThree = (value: number) => [{ key: '3', value }]

const LIMITS: DrawParameters = {
  giocoAbilitato: true,
  risoluzioneImportoPosta: 50,
  minimoImportoPosta: 100,
  massimoImportoPostaPerNumeroPronostici: [{ key: 1, value: 900 }, ...forThree(1000)],
  massimoImportoPostaPerNumeroPronosticiConNumeroSpeciale: forThree(800),
  massimoImportoPostaPerNumeroPronosticiConDoppioOro: forThree(600),
  massimoImportoPostaPerNumeroPronosticiConGong: forThree(700),
  massimoImportoPostaPerNumeroPronosticiConOvertime: forThree(500),
  massimoNumeroAbbonamenti: 9,
  massimoNumeroMultiple: 5,
  overtimeAbilitato: true,
  minimoImportoOvertime: 100,
  massimoImportoOvertime: 3000,
  gongAbilitato: true,
  minimoImportoGong: 100,
  moltiplicatoreGong: 65,
}

/**
 * Gives each draw type the same limits, overridden field by field. With { FREQUENTE: {
 * minimoImportoPosta: 200 } } that type's minimum becomes 200 and the others stay at 100; a type
 * without changes spreads undefined, which adds nothing.
 */
export function postLogOn(changes: Partial<Record<DrawType, Partial<DrawParameters>>> = {}) {
  const blocks = DRAW_TYPES.map((type) => [type, { ...LIMITS, ...changes[type] }] as const)
  return ok({
    numeroSpecialeAbilitato: true,
    doppioOroAbilitato: true,
    parametriGiocoPerTipoGiocata: Object.fromEntries(blocks),
    concorsiSpeciali: { condizioneHH: 2 },
    codiciConcorsi: { concorsi: [{ codice: '20240504' }] },
  })
}

function preValidation({ giocata: { numeri, importo, estrazioni } }: PreValidationRequest) {
  const draw = { data: MAY_3, progressivoGiornaliero: 57 }
  // filter makes a new array, so reverse leaves DRAW_TYPES as it is. The giocate thus come in the
  // opposite order, and code under test cannot lean on the two orders agreeing.
  const types = DRAW_TYPES.filter((type) => estrazioni[type].selezionata).reverse()
  // The total is the stake times the chosen draws: 200 on two draws gives 400. With one MARBO
  // subscription concorsoFinale is 20240504, the same as concorsoIniziale; with three it is
  // 20240506.
  return ok({
    importoBase: importo,
    importoTotale: importo * types.length,
    estrazioni: { ...estrazioni, FREQUENTE: { ...estrazioni.FREQUENTE, partecipaHH: true } },
    codiceConcorso: 20240504,
    raccoltaFrequenteCorrente: draw,
    giocate: types.map((tipoGiocata) => ({
      tipoGiocata,
      numeri,
      ...estrazioni[tipoGiocata],
      raccoltaFrequenteIniziale: draw,
      concorsoIniziale: 20240504,
      concorsoFinale: 20240503 + estrazioni.MARBO.numeroAbbonamenti,
    })),
  })
}

/** As the server has them: three subscriptions. */
const IMMEDIATA = { selezionata: true, numeroMultiple: 3, numeroAbbonamenti: 1 }

/**
 * The added 3,600,000 ms make it one o'clock in Rome.
 */
export const SLIP = ok({ idSchedina: '10E-1', data: MAY_3 + 3_600_000, estrazioni: { IMMEDIATA } })

/**
 * The purchase answers with T1 and three later keys contain it, so the four must change together.
 * preValidation is passed as a function because its answer depends on the request.
 */
const USUAL_ANSWERS: Answers = {
  postLogon: postLogOn(),
  timestamp: MAY_3,
  'stato.json': ok({ marbo: {}, dieciEMarbo: 'APERTO' }),
  listaPromozioni: ok({ listaPromozioni: [] }),
  preconvalida: preValidation,
  acquistoGiocata: word('IN_CARICO', { idTransazione: 'T1' }),
  'statoSchedina/T1': word('COMPLETATA'),
  'dettaglioSchedina/T1': SLIP,
  'importi/T1': ok({ importi: { IMMEDIATA: { ...IMMEDIATA, concorso: MAY_3 } } }),
}

/** The whole engine, entered, with only the network and the message box replaced. */
export async function enterGame(ownAnswers: Answers = {}) {
  // The device clock starts 5 ms after the epoch while the server's timestamp is MAY_3, so device
  // time used in place of server time shows at once.
  vi.useFakeTimers({ now: 5 })
  const answers = { ...USUAL_ANSWERS, ...ownAnswers }
  const sent = replaceNetwork(answers)
  const box = watchMessageBox()
  const model = startDieciEMarbo()
  // Registered before the game is entered, so that it is left even when entering or the test
  // fails.
  onTestFinished(() => emitGame('viewEmit_10emarbo_Exit'))
  emitGame('viewEmit_10emarbo_Enter')
  await settle()
  // A function, because the box is to be read at the moment of the check and not at entry.
  const told = () => box.shown?.message?.desc
  return { ...model, answers, sent, box, told }
}

export function tap(...numbers: number[]): void {
  // The grid counts from 0, so tap(7) sends grid[6].
  const grid = startDieciEMarbo().numbers.numbers
  for (const number of numbers) emitGame('viewEmit_10emarbo_NumberSelect', grid[number - 1]!)
}

export function toggleDraws(...types: DrawType[]): void {
  for (const type of types)
    emitGame('viewEmit_10emarbo_Set_game', DRAW_OPTIONS[type].selectorOfType)
}

export function setCount(draw: DrawType, kind: 'Subscriptions' | 'Multiples', value: number): void {
  // The kind completes the key: Subscriptions picks selectorOfSubscriptions, Multiples picks
  // selectorOfMultiples.
  const type = DRAW_OPTIONS[draw][`selectorOf${kind}`]
  emitGame('viewEmit_10emarbo_Change_Multiple_Or_Subscription', { type, value })
}

/** 7, 3 and 12, in this order. */
export function fillSlip(cents = 200, ...types: DrawType[]): void {
  tap(7, 3, 12)
  emitGame('viewEmit_10emarbo_ChangeAmount', cents)
  toggleDraws(...(types.length ? types : (['FREQUENTE'] as const)))
}

/** Gives the chain's answer. */
export async function confirmSlip(proposal?: { propostaGiocata: 'Y' | 'M' | null }) {
  // The engine answers through a callback. Once things have settled the last call counts, and the
  // result is undefined if no answer came.
  const answer = vi.fn<(result: unknown) => void>()
  emitGame('viewEmit_10emarbo_ConfirmCard', proposal, answer)
  await settle()
  return answer.mock.lastCall?.[0]
}

/**
 * Settles after the confirmation and again after the purchase, so that buyCard finds the
 * pre-validation answered.
 */
export async function buySlip(): Promise<void> {
  await confirmSlip()
  emitGame('viewEmit_10emarbo_buyCard')
  await settle()
}
