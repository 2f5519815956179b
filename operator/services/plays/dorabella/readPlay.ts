import {
  COMBINATION_LENGTH,
  developSystem,
  HIGHEST_NUMBER,
  isSystem,
  type DorabellaCombination,
  type DorabellaMode,
  type DorabellaPlay,
} from '../../../plays/dorabella'
import { areNumbers, isWhole } from '../../../plays/playValues'
import { recordOf } from '../../../recordOf'
import { MOST_COMBINATIONS } from '../../../resources/dorabella/dorabellaRules'

type Members = Record<string, unknown>

/**
 * Reads the `giocata` of a pre-validation or of a purchase; undefined when it is no play at all.
 * Its limits are `isWithinLimits`'s.
 */
export function readPlay(giocata: Members): DorabellaPlay | undefined {
  const { tipoModalita, abbonamenti, multiple, tipoAbbonamento = 0 } = giocata
  if (!isMode(tipoModalita) || !isWhole(abbonamenti, 1) || !isWhole(multiple, 1)) return undefined
  if (tipoAbbonamento !== 0 && tipoAbbonamento !== 1 && tipoAbbonamento !== 2) return undefined
  const combinations = combinationsOf(tipoModalita, giocata)
  const distinctCount = new Set(combinations.map(({ numeri }) => String(numeri))).size
  if (distinctCount === 0 || distinctCount < combinations.length) return undefined
  return { tipoModalita, combinations, abbonamenti, multiple, tipoAbbonamento }
}

/** Whether the `cinquine` of a purchase are the play's combinations, Rodaz and all. */
export function listsItsCombinations(giocata: Members, play: DorabellaPlay): boolean {
  const listed = readRows(giocata.cinquine, giocata.importoBase)
  return JSON.stringify(listed) === JSON.stringify(play.combinations)
}

function isMode(value: unknown): value is DorabellaMode {
  return value === 'CLASSICA' || value === 'PLURIMA' || isSystem(value)
}

/** A purchase says `combinazioni` for `giocate`, and `importoBase` for `importo`. */
function combinationsOf(mode: DorabellaMode, giocata: Members): DorabellaCombination[] {
  const stake = giocata.importoBase ?? giocata.importo
  if (mode === 'CLASSICA') {
    const rows = readRows(giocata.combinazioni ?? giocata.giocate)
    return rows.length === 1 ? rows : []
  }
  if (mode === 'PLURIMA') {
    const rows = readRows(giocata.cinquine, stake)
    return isWhole(rows.length, 2, MOST_COMBINATIONS) ? rows : []
  }
  const rows = developSystem(mode, giocata.numeri).map((numeri) => ({ ...giocata, numeri }))
  return readRows(rows, stake)
}

/** None when one of them cannot be read. Without a common stake each row names its own. */
function readRows(rows: unknown, commonStake?: unknown): DorabellaCombination[] {
  if (!Array.isArray(rows)) return []
  const read = rows.map(recordOf).map((row) => readRow(row, commonStake ?? row.importo))
  return read.every((combination) => combination !== undefined) ? read : []
}

function readRow(row: Members, stakeCents: unknown): DorabellaCombination | undefined {
  // The purchase of a system has no flag: there the amount alone tells of Rodaz.
  const { numeri, importoOvertime = 0, overtimeSelezionato = importoOvertime !== 0 } = row
  const rodazCents = overtimeSelezionato ? importoOvertime : 0
  if (!isCombination(numeri) || !isWhole(stakeCents, 1)) return undefined
  if (!isWhole(rodazCents, overtimeSelezionato ? 1 : 0)) return undefined
  return { numeri: numeri.toSorted((one, other) => one - other), stakeCents, rodazCents }
}

function isCombination(value: unknown): value is number[] {
  return (
    areNumbers(value, COMBINATION_LENGTH, HIGHEST_NUMBER) && value.length === COMBINATION_LENGTH
  )
}
