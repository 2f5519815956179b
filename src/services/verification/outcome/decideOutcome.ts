import type {
  ReceiptVerifyResponse,
  ScanType,
  VerifiedDorabellaPlay,
  VerifiedMarboPlay,
  VerifiedMultibet,
  VerifiedTenMarboPlay,
} from '../receipt/receiptAnswer'
import { hasFirstDraw } from './hasFirstDraw'
import { namesPrize } from './prizes'
import type { ResultSound } from './resultSounds'

/** Why a receipt has no outcome: wrong data, too old, or a draw to come whose play is not known. */
export type ErrorState = 'CASE_1' | `CASE_2_${ScanType}` | 'CASE_3'

export interface DecidedReceipt {
  /** The answer with the word that decides what the player reads and hears. */
  resultGameObj: ReceiptVerifyResponse
  /** The answer brings the play. */
  existsGiocata: boolean
  /** With one the play is not shown, even if there is one. */
  errorState?: ErrorState
}

/**
 * What an answer means. A player throws a losing ticket away, so only the service's own word makes a
 * loss: whatever else it says, or leaves out, is no outcome.
 */
export function decideOutcome(answer: ReceiptVerifyResponse): DecidedReceipt {
  const existsGiocata = Object.hasOwn(answer, answer.tipo) && answer[answer.tipo] !== undefined
  const messaggio = decidingWord(answer, existsGiocata)
  if (isContradictory(messaggio, answer)) {
    const undecided = { messaggio: 'ERRORE_INDETERMINABILE', message: undefined, icon: '' }
    return { resultGameObj: { ...answer, ...undecided }, existsGiocata }
  }
  const errorState = findErrorState(messaggio, answer.typeScan, existsGiocata)
  return { resultGameObj: { ...answer, messaggio }, existsGiocata, errorState }
}

/**
 * "Cannot be determined" is the service's word for a play that has not won so far, but only beside
 * the play: else nothing is known at all. With a bar code it reads as a loss with its warning, once
 * there has been a draw.
 */
function decidingWord(answer: ReceiptVerifyResponse, hasPlay: boolean): string {
  const { messaggio, typeScan } = answer
  if (messaggio !== 'ERRORE_INDETERMINABILE' || !hasPlay) return messaggio
  const isLoss = typeScan === 'BARCODE' && hasFirstDraw(answer)
  return isLoss ? 'PERDENTE' : 'ERRORE_CONCORSO_NON_ESTRATTO'
}

/** The words, the prize and the operator's entry for the result code tell of one outcome, or of none. */
function isContradictory(word: string, answer: ReceiptVerifyResponse): boolean {
  const { vincita, message, secondWord } = answer
  const words = [word, message?.esitoKey, message?.icon.toUpperCase()]
  if (words.includes('VINCENTE')) return [...words, secondWord].includes('PERDENTE')
  const isToldAsNoWin = word === 'PERDENTE' || word === 'ERRORE_CONCORSO_NON_ESTRATTO'
  const hasWon = vincita && (vincita.vincitaSpeciale || namesPrize(vincita.importoVincita))
  return isToldAsNoWin && hasWon === true
}

function findErrorState(word: string, typeScan: ScanType, hasPlay: boolean) {
  switch (word) {
    case 'VINCENTE':
    case 'PERDENTE':
    case 'ERRORE_INDETERMINABILE':
      return undefined
    case 'ERRORE_CONCORSO_NON_ESTRATTO':
      return hasPlay ? undefined : 'CASE_3'
    case 'ERRORE_SCONTRINO_VECCHIO':
      return `CASE_2_${typeScan}` as const
    default:
      return 'CASE_1'
  }
}

/** The play to show, if any, by the details that it needs. */
export function shownPlay({ resultGameObj, existsGiocata, errorState }: DecidedReceipt): {
  marbo?: VerifiedMarboPlay
  tenMarbo?: VerifiedTenMarboPlay | VerifiedMultibet
  dorabella?: VerifiedDorabellaPlay
} {
  if (!existsGiocata || errorState) return {}
  return {
    marbo: resultGameObj.MARBO ?? resultGameObj.MARBOPIU,
    tenMarbo: resultGameObj['10EMARBO'] ?? resultGameObj['10EMARBO_MULTIBET'],
    dorabella: resultGameObj.DORABELLA,
  }
}

/** The operator's entry can name the outcome, but all bar codes share one: that judges no receipt. */
export function soundOf(answer: ReceiptVerifyResponse): ResultSound | undefined {
  const { messaggio, message, typeScan } = answer
  const words = [messaggio, typeScan === 'QRCODE' ? message?.esitoKey : undefined]
  if (words.includes('VINCENTE')) return 'win'
  return words.includes('PERDENTE') ? 'lose' : undefined
}
