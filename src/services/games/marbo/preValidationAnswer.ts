import { optionalNumber, readNumber } from '@/core/draws/drawAnswers'
import { readText } from '@/core/readText'
import type { DrawDate } from '@/core/utils/dates'
import { isDrawDate, pageIn, readPlayedNumbers, readRecords, recordsIn } from '../answerMembers'
import type { GameAnswer, Page } from '../gameRequests'
import type { ListedStake } from './giocata'
import { stakesIn, textsIn } from './playMembers'

// Amounts are cents.

/** A month in which a wheel of the play carries Dedadudozi. */
export interface DedadudoziWheel {
  ruota: string
  mese: number | string
  orderKey: number
}

/** One group of numbers on one wheel. */
export interface PreValidatedCombination {
  ruota: string
  numeri: number[]
  sorti: ListedStake[]
  /** The stakes on Zevoro Rez. */
  sortiOro: ListedStake[]
  concorsoIniziale: DrawDate
  concorsoFinale: DrawDate
  dedadudozi: boolean
  datiRuotaDedadudozi: DedadudoziWheel[]
  /** The name of the MarboPiu type. */
  giocataPromozionale: string | null
  /** The names of the files that tell of the wheel's promotions. */
  giocataPromozionaleRuota: string[]
}

export interface PreValidationAnswer {
  /** The price of the whole slip. */
  importoTotale: number
  numeroAbbonamenti: number
  numeroMultiple: number
  numeroOro: boolean
  ruotePromozioneDedadudozi: unknown[]
  paginazione: Page
  /** One page of them. */
  giocate: PreValidatedCombination[]
}

/** Throws unless the summary can say in full what the player would pay for. */
export function readPreValidation(answer: GameAnswer, asked: Page): PreValidationAnswer {
  const { ruotePromozioneDedadudozi: offeredWheels } = answer
  return {
    importoTotale: readNumber(answer, 'importoTotale'),
    numeroAbbonamenti: readNumber(answer, 'numeroAbbonamenti'),
    numeroMultiple: readNumber(answer, 'numeroMultiple'),
    numeroOro: answer.numeroOro === true,
    ruotePromozioneDedadudozi: Array.isArray(offeredWheels) ? offeredWheels : [],
    paginazione: pageIn(answer.paginazione, asked),
    giocate: readRecords(answer, 'giocate').map(readCombination),
  }
}

function readCombination(combination: Record<string, unknown>): PreValidatedCombination {
  const { concorsoIniziale, concorsoFinale } = combination
  if (!isDrawDate(concorsoIniziale)) throw new TypeError('a combination names no draw')
  const sorti = stakesIn(combination.sorti)
  if (sorti.length === 0) throw new TypeError('a combination has no stake')
  return {
    ruota: readText(combination.ruota),
    numeri: readPlayedNumbers(combination),
    sorti,
    sortiOro: stakesIn(combination.sortiOro),
    concorsoIniziale,
    concorsoFinale: isDrawDate(concorsoFinale) ? concorsoFinale : concorsoIniziale,
    dedadudozi: combination.dedadudozi === true,
    datiRuotaDedadudozi: recordsIn(combination.datiRuotaDedadudozi).map(readDedadudoziWheel),
    giocataPromozionale: readText(combination.giocataPromozionale) || null,
    giocataPromozionaleRuota: textsIn(combination.giocataPromozionaleRuota),
  }
}

function readDedadudoziWheel({ ruota, mese, orderKey }: Record<string, unknown>): DedadudoziWheel {
  return {
    ruota: readText(ruota),
    mese: optionalNumber(mese) ?? readText(mese),
    orderKey: optionalNumber(orderKey) ?? 0,
  }
}
