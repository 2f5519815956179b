/** A ticket that a shop has sold and its player has scratched. */
interface ScratchTicket {
  /** The text of its PDF417 code. */
  code: string
  /**
   * Not part of the service's answer; the printed sample shows it as what to expect.
   */
  title: string
  /** The number of its game. */
  gioco: number
  /**
   * Sent on as it stands, number or text, so the app has to take both.
   */
  resultCode: number | string
  resultDescription: string
  /** Cents. */
  importo?: number
  /**
   * The refusals given before the real result. Infinity is never reached, so such a ticket is
   * refused for good.
   */
  refusal?: { messaggio: 'FBT01' | 'FBT02'; times: number }
}

/**
 * Paired by position, so MERCATO is 11082; several tickets may share a game.
 */
const [GRAN_PAVESE, LAMPIONI, MERCATO, SETTE_FONTANE] = [11080, 11081, 11082, 11083]

/**
 * Leaves out the amount, which differs by ticket. SCF-GRANDE doesn't use it because its code is a
 * text.
 */
const WON = { resultCode: 46, resultDescription: 'Biglietto vincente' }

/**
 * Codes must stay unique: the service takes the first match and counts refusals by code.
 */
export const SCRATCH_TICKETS: readonly ScratchTicket[] = [
  { code: 'SCF-VINCE', title: 'Vince 5 €', gioco: GRAN_PAVESE, ...WON, importo: 500 },
  { code: 'SCF-CENTESIMI', title: 'Vince 1.234,56 €', gioco: LAMPIONI, ...WON, importo: 123_456 },
  {
    code: 'SCF-GRANDE',
    title: 'Vince più di 10.000 €',
    gioco: MERCATO,
    resultCode: '30', // a text, as the service sometimes sends it
    resultDescription: 'Biglietto vincente',
    importo: 10_000_000,
  },
  {
    code: 'SCF-PERDE',
    title: 'Non vince',
    gioco: MERCATO,
    resultCode: 26,
    resultDescription: 'Biglietto non vincente',
  },
  {
    code: 'SCF-ROVINATO',
    title: 'Codice rovinato',
    gioco: MERCATO,
    resultCode: 38,
    resultDescription: 'Codice non riconosciuto',
  },
  {
    code: 'SCF-PAGATO',
    title: 'Già pagato',
    gioco: SETTE_FONTANE,
    resultCode: 47,
    resultDescription: 'Vincita già pagata',
  },
  {
    code: 'SCF-OCCUPATO',
    title: 'Vince 10 € alla terza richiesta',
    gioco: SETTE_FONTANE,
    ...WON,
    importo: 1000,
    refusal: { messaggio: 'FBT01', times: 2 },
  },
  {
    code: 'SCF-RIFIUTATO',
    title: 'Verifica rifiutata',
    gioco: LAMPIONI,
    ...WON,
    refusal: { messaggio: 'FBT02', times: Infinity },
  },
]
