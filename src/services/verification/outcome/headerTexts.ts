import type { DecidedReceipt, ErrorState } from './decideOutcome'
import { hasFirstDraw } from './hasFirstDraw'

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
const LOST_OR_RUNNING: HeaderText = {
  title: ['Giocata non vincente', 'o estrazioni in corso'],
  ...WARNING,
}
const LOST = { title: ['Peccato, questa volta non hai vinto'] }
const LOST_DORABELLA = { title: ['Giocata non vincente'] }

const WRONG_DATA = {
  ...NO_OUTCOME,
  lines: ['Dati inseriti non corretti', 'o giocata precedente ai 10 giorni'],
}

const ERROR_TEXTS: Record<Exclude<ErrorState, 'CASE_3'>, HeaderText> = {
  CASE_1: WRONG_DATA,
  CASE_2_BARCODE: WRONG_DATA,
  CASE_2_QRCODE: {
    ...NO_OUTCOME,
    lines: ['La ricevuta è precedente ai 60 giorni', 'e quindi non più verificabile'],
  },
}

/** For every result but a win. */
export function findHeaderText(receipt: DecidedReceipt): HeaderText {
  const { resultGameObj, existsGiocata, errorState } = receipt
  const { messaggio, tipo, typeScan } = resultGameObj
  if (messaggio === 'ERRORE_CONCORSO_NON_ESTRATTO') {
    return hasFirstDraw(resultGameObj) ? LOST_OR_RUNNING : NOT_DRAWN
  }
  if (errorState && errorState !== 'CASE_3') return ERROR_TEXTS[errorState]
  if (messaggio !== 'PERDENTE') return UNDECIDED
  const text = tipo === 'DORABELLA' ? LOST_DORABELLA : LOST
  // Only a bar code's play can belong to a run of draws that has not ended.
  return existsGiocata && typeScan === 'BARCODE' ? { ...text, ...WARNING } : text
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
