/*
 * Builds the rules of Dorabella that the app reads: stakes, draw times, prize tables and the modes
 * of play. Prize sums and combination counts are not written down but computed on loading, by
 * developing sample systems with the same functions from plays/dorabella that supply the prizes.
 * Sample plays use the numbers 1, 2, 3 and so on, as their count matters here and not their
 * values.
 */
import { DORABELLA_TIMES } from '../../draws/dorabellaDraws'
import {
  COMBINATION_LENGTH,
  developSystem,
  PRIZE_EUROS,
  prizeEuros,
  RODAZ_CENTS,
  RODAZ_PRIZE_EUROS,
  STAKE_CENTS,
  type DorabellaMode,
  type DorabellaSystem,
  type Prizes,
} from '../../plays/dorabella'
import { sum } from '../../plays/playValues'

/** Whole euro by "NUMERO_PRONOSTICI_7" and then "PRONOSTICI_INDOVINATI_2". */
export type WinTable = Partial<Record<string, Partial<Record<string, number>>>>

interface ModeRules {
  nomeSistema: DorabellaMode
  sistemaGiocabile: boolean
  massimoNumeroAbbonamentiScontrinoUnico: number
  /**
   * One row per size of play. Only the PLURIMA rows have a "nome", for their fewest and most
   * combinations; system rows are told apart by numeroPronostici.
   */
  valori: { nome?: string; numeroPronostici: number; numeroCinquine: number }[]
}

export interface DorabellaRules {
  parametriGioco: {
    sistemaGiocabile: boolean
    minimoImportoCombinazione: number
    minimoImportoOvertimeCombinazione: number
  }
  massimoNumeroAbbonamenti: number
  massimoNumeroMultiple: number
  /** Whether the day's earlier draw may be chosen. */
  abilitato2nDR: boolean
  orariEstrazioni: { prima: string; seconda: string }
  importoVincita: WinTable
  importoVincitaOvertime: WinTable
  parametriGiocoSistemiPlurime: ModeRules[]
}

export const MOST_COMBINATIONS = 10
/**
 * Feeds the prize tables and both system modes, so a size added here appears in each. Size 9
 * already develops into 126 combinations of five in a full system.
 */
const SYSTEM_SIZES = [6, 7, 8, 9]

const firstNumbers = (count: number) => Array.from({ length: count }, (_, index) => index + 1)

/** What the full system of each size wins, all its combinations together. */
function winTable(prizes: Prizes): WinTable {
  // Treats the numbers 1 to "hits" as the drawn ones and adds up what each combination wins. Which
  // numbers are hit makes no difference in a full system. With 6 numbers and 2 hits, four of the
  // six combinations of five hold both hits and two hold one.
  const winsOf = (combinations: number[][]) =>
    Object.fromEntries(
      Object.keys(prizes).map((hits) => [
        `PRONOSTICI_INDOVINATI_${hits}`,
        sum(combinations.map((one) => prizeEuros(prizes, one, firstNumbers(Number(hits))))),
      ]),
    )
  return Object.fromEntries([
    [`NUMERO_PRONOSTICI_${COMBINATION_LENGTH}`, winsOf([firstNumbers(COMBINATION_LENGTH)])],
    ...SYSTEM_SIZES.map((size) => [
      `NUMERO_PRONOSTICI_${size}`,
      winsOf(developSystem('SISTEMA_INTEGRALE', firstNumbers(size))),
    ]),
  ])
}

function modeRules(nomeSistema: DorabellaMode, valori: ModeRules['valori']): ModeRules {
  return { nomeSistema, sistemaGiocabile: true, massimoNumeroAbbonamentiScontrinoUnico: 5, valori }
}

/**
 * Counts the combinations by developing the system, so the count cannot drift from what
 * developSystem returns.
 */
function systemRules(system: DorabellaSystem): ModeRules {
  return modeRules(
    system,
    SYSTEM_SIZES.map((size) => ({
      numeroPronostici: size,
      numeroCinquine: developSystem(system, firstNumbers(size)).length,
    })),
  )
}

/** What Dorabella offers, and within which limits. */
export const DORABELLA_RULES: DorabellaRules = {
  parametriGioco: {
    sistemaGiocabile: true,
    minimoImportoCombinazione: STAKE_CENTS,
    minimoImportoOvertimeCombinazione: RODAZ_CENTS,
  },
  massimoNumeroAbbonamenti: 20,
  massimoNumeroMultiple: 5,
  abilitato2nDR: true,
  orariEstrazioni: { prima: DORABELLA_TIMES[0], seconda: DORABELLA_TIMES[1] },
  importoVincita: winTable(PRIZE_EUROS),
  importoVincitaOvertime: winTable(RODAZ_PRIZE_EUROS),
  parametriGiocoSistemiPlurime: [
    modeRules('PLURIMA', [
      { nome: 'PLURIMA_MINIMA', numeroPronostici: COMBINATION_LENGTH, numeroCinquine: 2 },
      {
        nome: 'PLURIMA_MASSIMA',
        numeroPronostici: COMBINATION_LENGTH,
        numeroCinquine: MOST_COMBINATIONS,
      },
    ]),
    systemRules('SISTEMA_INTEGRALE'),
    systemRules('SISTEMA_RIDOTTO'),
  ],
}
