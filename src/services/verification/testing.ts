/*
 * Sample plays and a builder for completed receipt answers, for use in tests. The builder lays a
 * test's changes over the sample of the chosen game and files the result under that game's name,
 * where the answer's type expects it. Both copies are shallow: a changed "poste" replaces the
 * whole record, and untouched lists are shared between answers, so tests must not modify them.
 */
import type {
  ReceiptGame,
  ReceiptVerifyResponse,
  ScanType,
  VerifiedPlays,
} from './receipt/receiptAnswer'

const DAY = { scontrino: 'S-1', dataEstrazione: 20260505 }

/**
 * The multibet's total is its single play's stakes added up, 100 + 50 = 150 cents.
 */
export const PLAYS = {
  MARBO: {
    ...DAY,
    numeri: [7, 21],
    ruota: ['ROMA', 'BARI', 'MILANO'],
    ruote: [{ ruota: 'ROMA', dedadudozi: true }],
    poste: { AMBO: 100, ESTRATTO_DETERMINATO_3: 50, ESTRATTO_DETERMINATO_1: 50 },
    importoBase: 100,
    numeroOro: false,
    numConcorsi: 1,
    numMultiple: 1,
  },
  '10EMARBO': {
    ...DAY,
    numeri: [3, 9, 12],
    numeroGong: null,
    importoBase: 100,
    importoGiocata: 100,
    tipoGiocata: 'FREQUENTE',
    numeroAbbonamenti: 1,
    progEstrFreq: 99,
  },
  '10EMARBO_MULTIBET': {
    ...DAY,
    elencoGiocateSingole: [{ numeri: [3, 9], numeroGong: 31, importoBase: 100, importoGong: 50 }],
    importoTotale: 150,
    tipoGiocata: 'FREQUENTE',
    numeroAbbonamenti: 1,
  },
  DORABELLA: {
    ...DAY,
    tipoModalita: 'CLASSICA',
    numeri: [1, 2, 3, 4, 5],
    overtimeSelezionato: false,
    importoBase: 100,
    importoTotale: 100,
    numConcorsi: 1,
    numMultiple: 1,
  },
} as const

/** A completed answer; without a play it only tells the outcome. */
export function receiptAnswer(
  messaggio: string,
  tipo: ReceiptGame = 'MARBO',
  typeScan: ScanType = 'QRCODE',
  play: object | null = {},
): ReceiptVerifyResponse {
  // Null stays null and adds no play at all, while an empty object gives the unchanged sample.
  // MARBOPIU has no sample, so its play holds just what the caller passes.
  const whole = play && { ...(PLAYS as Partial<Record<string, object>>)[tipo], ...play }
  return {
    esito: 'OK',
    messaggio,
    tipo,
    codice: typeScan,
    codeNumber: 'S-1',
    icon: '',
    typeScan,
    vincita: { importoVincita: messaggio === 'VINCENTE' ? 8333 : 0, ricevitoria: null },
    dataExtraction: [],
    ...(whole && ({ [tipo]: whole } as VerifiedPlays)),
  }
}
