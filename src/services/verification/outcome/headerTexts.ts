import type { DecidedReceipt, ErrorState } from './decideOutcome'
import type { ScanType } from '../receipt/receiptAnswer'

/** What the head of a result says when it is no win; each text is a line of its own. */
interface HeaderText {
  title: readonly string[]
  /** Stands out from the lines that follow it. */
  lead?: string
  lines?: readonly string[]
}

/** Never left out: the play may still win. */
const WARNING = {
  lead: 'La tua giocata potrebbe non essere vincente',
  lines: ["perché l'estrazione è ancora in corso, ad esempio in caso di abbonamento."],
}
const NO_OUTCOME: HeaderText = { title: ['Ops! Esito non disponibile'] }
const UNDECIDED: HeaderText = { ...NO_OUTCOME, lines: ["Verifica l'esito in ricevitoria."] }
const NOT_DRAWN: HeaderText = {
  ...NO_OUTCOME,
  lines: ['L’estrazione non è ancora avvenuta', 'ricontrolla in seguito la ricevuta.'],
}
const LOST_OR_RUNNING = { title: ['Giocata non vincente', 'o estrazioni in corso'] }
const LOST = { title: ['Peccato, questa volta non hai vinto'] }
const LOST_DORABELLA = { title: ['Giocata non vincente'] }

type TextsOfGame = Partial<Record<string, Record<ScanType, HeaderText>>>

const GAME_TEXTS: TextsOfGame = {
  PERDENTE: { QRCODE: LOST, BARCODE: { ...LOST, ...WARNING } },
  ERRORE_CONCORSO_NON_ESTRATTO: {
    QRCODE: { ...LOST_OR_RUNNING, ...WARNING },
    BARCODE: NOT_DRAWN,
  },
}

const DORABELLA_TEXTS: TextsOfGame = {
  PERDENTE: { QRCODE: LOST_DORABELLA, BARCODE: { ...LOST_DORABELLA, ...WARNING } },
  ERRORE_CONCORSO_NON_ESTRATTO: { QRCODE: NOT_DRAWN, BARCODE: NOT_DRAWN },
}

const WRONG_DATA = {
  ...NO_OUTCOME,
  lines: ['Dati inseriti non corretti', 'o giocata precedente ai 10 giorni'],
}

const ERROR_TEXTS: Record<ErrorState, HeaderText> = {
  CASE_1: WRONG_DATA,
  CASE_2_BARCODE: WRONG_DATA,
  CASE_2_QRCODE: {
    ...NO_OUTCOME,
    lines: ['La ricevuta è precedente ai 60 giorni', 'e quindi non più verificabile'],
  },
  CASE_3: {
    ...LOST_OR_RUNNING,
    lead: WARNING.lead,
    lines: ["perché l'estrazione è ancora in corso, ad esempio in caso di abbonamento"],
  },
}

/** For every result but a win. */
export function findHeaderText(receipt: DecidedReceipt): HeaderText {
  const { resultGameObj, existsGiocata, errorState } = receipt
  if (errorState) return ERROR_TEXTS[errorState]
  const texts = resultGameObj.tipo === 'DORABELLA' ? DORABELLA_TEXTS : GAME_TEXTS
  // Only a bar code's play can belong to a run of draws that has not ended.
  const column = existsGiocata ? resultGameObj.typeScan : 'QRCODE'
  return texts[resultGameObj.messaggio]?.[column] ?? UNDECIDED
}

/** All that there is to say under the head when the play is not known. */
export function outcomeLine({ resultGameObj, existsGiocata }: DecidedReceipt): string {
  if (existsGiocata) return ''
  if (resultGameObj.messaggio === 'VINCENTE') return 'Ritira la vincita in ricevitoria!'
  return resultGameObj.messaggio === 'PERDENTE' ? 'Tenta ancora la fortuna!' : ''
}

/** What to do about a receipt without an outcome. */
export const ERROR_ADVICE: Record<ErrorState, readonly string[]> = {
  CASE_1: [
    'Controlla i dati dello scontrino.',
    "Per giocate più vecchie verifica l'esito in ricevitoria.",
  ],
  CASE_2_BARCODE: [
    'Controlla i dati dello scontrino.',
    'Per giocate più vecchie verifica l’esito in ricevitoria',
  ],
  CASE_2_QRCODE: [],
  CASE_3: ['Puoi ricontrollare la ricevuta dopo l’estrazione'],
}
