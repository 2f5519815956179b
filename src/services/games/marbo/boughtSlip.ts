import { optionalNumber, readList, readNumber, readNumbers } from '@/core/draws/drawAnswers'
import { readText } from '@/core/readText'
import type { DrawDate } from '@/core/utils/dates'
import { idText, isDrawDate, pageIn, readPlayedNumbers, recordsIn } from '../answerMembers'
import { hasPlays } from '../engine/askPreValidation'
import type { GameAnswer, Page } from '../gameRequests'
import type { TransactionId } from '../purchase/purchaseNotices'
import type { ListedStake } from './giocata'
import { stakesIn, textsIn } from './playMembers'

// What the server tells of a bought slip. Amounts are cents.

export interface PlayedWheel {
  ruota: string
  dedadudozi?: boolean
}

/** The answer has more members, which only the filing of the slip reads. */
export interface SlipDetail {
  idSchedina: string
  /** "MARBO", for a MarboPiu play too. */
  tipoGioco: string
  /** The name of the MarboPiu type comes first. */
  giocatePromozionali: string[]
  /** When it was bought, in milliseconds. */
  data?: number
  /** Under a system, the members of all its groups. */
  numeri: number[]
  ruote: PlayedWheel[]
  poste: ListedStake[]
  /** The stakes on Zevoro Rez. */
  posteOro: ListedStake[]
  numeroOro: boolean
  abbonamenti: number
  multiple: number
  importoBase: number
  importoTotale: number
  /** What the account has paid. */
  importoAddebito: number
  contoGioco: string
}

/** One wheel in one draw. */
export interface BoughtCombination {
  codiceConcorso: DrawDate
  ruota: string
  stato: string
  esito: string
  sorti: ListedStake[]
  sortiOro: ListedStake[]
  /** The name of the file that tells of the wheel's promotion. */
  giocataPromozionaleRuota: string | null
}

export interface CombinationsAnswer {
  giocate: BoughtCombination[]
  paginazione: Page
}

export interface DrawReceipts {
  codiceConcorso: DrawDate
  ruote: { nomeRuota: string; scontrini: { scontrino: string }[] }[]
}

export interface ReceiptIdsAnswer {
  idTransazione: TransactionId
  concorsi: DrawReceipts[]
}

/** The five Dedadudozi symbols, each 1 to 45, with which the slip takes part in one draw. */
export interface PlayedSymbols {
  codiceConcorso: DrawDate
  ruota: string
  simbomarbi: number[]
}

export interface SymbolsAnswer {
  simbomarbiGiocati: PlayedSymbols[]
}

/** The play is paid: this throws only without the numbers or the amount. */
export function readSlipDetail(answer: GameAnswer): SlipDetail {
  const importoAddebito = readNumber(answer, 'importoAddebito')
  return {
    ...answer,
    idSchedina: idText(answer.idSchedina),
    tipoGioco: readText(answer.tipoGioco) || 'MARBO',
    giocatePromozionali: textsIn(answer.giocatePromozionali),
    data: optionalNumber(answer.data),
    numeri: readPlayedNumbers(answer),
    ruote: recordsIn(answer.ruote).flatMap(({ ruota, dedadudozi }) =>
      typeof ruota === 'string' ? [{ ruota, dedadudozi: dedadudozi === true }] : [],
    ),
    poste: stakesIn(answer.poste),
    posteOro: stakesIn(answer.posteOro),
    numeroOro: answer.numeroOro === true,
    abbonamenti: optionalNumber(answer.abbonamenti) ?? 1,
    multiple: optionalNumber(answer.multiple) ?? 1,
    importoBase: optionalNumber(answer.importoBase) ?? 0,
    importoTotale: optionalNumber(answer.importoTotale) ?? importoAddebito,
    importoAddebito,
    contoGioco: idText(answer.contoGioco),
  }
}

/** The result takes only its date from them, and opens without any, too. */
export function readCombinations(answer: GameAnswer, asked: Page): CombinationsAnswer {
  if (hasPlays(answer) && recordsIn(answer.giocate).length === 0) {
    throw new TypeError('giocate holds no record')
  }
  return {
    giocate: byDraw(answer.giocate, (one) => ({
      ruota: readText(one.ruota),
      stato: readText(one.stato),
      esito: readText(one.esito),
      sorti: stakesIn(one.sorti),
      sortiOro: stakesIn(one.sortiOro),
      giocataPromozionaleRuota: readText(one.giocataPromozionaleRuota) || null,
    })),
    paginazione: pageIn(answer.paginazione, asked),
  }
}

export function readReceiptIds(answer: GameAnswer, idTransazione: TransactionId): ReceiptIdsAnswer {
  const concorsi = byDraw(readList(answer, 'concorsi'), ({ ruote }) => ({
    ruote: recordsIn(ruote).map(({ nomeRuota, scontrini }) => ({
      nomeRuota: readText(nomeRuota),
      scontrini: recordsIn(scontrini)
        .map(({ scontrino }) => ({ scontrino: idText(scontrino) }))
        .filter(({ scontrino }) => scontrino),
    })),
  }))
  return { idTransazione, concorsi }
}

export function readSymbols(answer: GameAnswer): SymbolsAnswer {
  const simbomarbiGiocati = byDraw(readList(answer, 'simbomarbiGiocati'), (one) => ({
    ruota: readText(one.ruota),
    simbomarbi: readNumbers(one.simbomarbi),
  }))
  return { simbomarbiGiocati }
}

/** An entry that names no draw is left out. */
function byDraw<Members>(list: unknown, read: (entry: Record<string, unknown>) => Members) {
  return recordsIn(list).flatMap(({ codiceConcorso, ...entry }) =>
    isDrawDate(codiceConcorso) ? [{ codiceConcorso, ...read(entry) }] : [],
  )
}
