/** Amounts are euro cents, dates eight digits (YYYYMMDD) as number or text. */

export type ReceiptGame = 'MARBO' | 'MARBOPIU' | '10EMARBO' | '10EMARBO_MULTIBET' | 'DORABELLA'

/** How the code of a receipt was read. */
export type ScanType = 'BARCODE' | 'QRCODE'

/** The group of a game in the message file, the banners, the promotions and the disabled games. */
export type GameKey = Exclude<ReceiptGame, '10EMARBO_MULTIBET'>

export interface VerifiedMarboPlay {
  numeri: number[]
  ruota: string[]
  ruote: { ruota: string; dedadudozi: boolean }[]
  /** Stake by bet; "ESTRATTO_DETERMINATO_" is followed by the position. */
  poste: Record<string, number>
  posteOro?: Record<string, number>
  numeroOro: boolean
  /** For each wheel. */
  importoBase: number
  simbomarbiGiocati?: number[]
  tipoGiocataPromozionale?: string
  numConcorsi: number
  numMultiple: number
  scontrino: string
  dataEstrazione: number | string
  salva?: unknown
}

interface TenMarboStakes {
  numeri: number[]
  numeroGong: number | null
  importoBase: number
  importoNumeroSpeciale?: number
  importoDoppioOro?: number
  importoOvertime?: number
  importoGong?: number
}

interface TenMarboReceipt {
  importoGiocata?: number
  importoTotale?: number
  tipoGiocata: 'FREQUENTE' | 'IMMEDIATA' | 'MARBO'
  numeroAbbonamenti: number
  numeroMultiple?: number
  /** The first five-minute draw within its day. */
  progEstrFreq?: number
  dataEstrazione?: number | string
  scontrino: string
  salva?: unknown
}

export type VerifiedTenMarboPlay = TenMarboStakes & TenMarboReceipt

export interface VerifiedMultibet extends TenMarboReceipt {
  elencoGiocateSingole: TenMarboStakes[]
}

export interface VerifiedDorabellaPlay {
  tipoModalita: 'CLASSICA' | 'PLURIMA' | 'SISTEMA_INTEGRALE' | 'SISTEMA_RIDOTTO'
  numeri?: number[]
  cinquine?: { posizione: number; numeri: number[]; overtimeSelezionato: boolean }[]
  overtimeSelezionato: boolean
  importoOvertime?: number
  importoBase: number
  /** For each draw. */
  importoTotale: number
  numConcorsi: number
  numMultiple: number
  numeroCinquine?: number
  /** 1: the day's draw, 2: the evening's. */
  progGiornaliero?: number
  dataEstrazione: number | string
  dataOraEstrazione?: number | string
  scontrino: string
  salva?: unknown
}

export interface VerifiedPlays {
  MARBO?: VerifiedMarboPlay
  MARBOPIU?: VerifiedMarboPlay
  '10EMARBO'?: VerifiedTenMarboPlay
  '10EMARBO_MULTIBET'?: VerifiedMultibet
  DORABELLA?: VerifiedDorabellaPlay
}

/** An entry of the verification's message file; its texts are markup of the operator. */
export interface VerifyMessageEntry {
  testoGrande: string
  testoPiccolo: string
  link?: unknown
  icon: string
  esitoKey?: string
}

/** The first draw that the second answer of a QR code tells. */
export interface TenMarboDrawRecord {
  numeriEstratti: number[]
  numeriEstrattiOvertime?: number[]
  numeroSpecialeEstratto?: number
  doppioOroEstratto?: number
  gongEstratto?: number
  progressivoGiornaliero?: number
}

export interface ReceiptVerifyResponse extends VerifiedPlays {
  esito: string
  /** The outcome word. Only "PERDENTE" is a loss. */
  messaggio: string
  tipo: ReceiptGame
  codice: string
  vincita?: {
    /** NaN when it cannot be read. */
    importoVincita: number
    vincitaSpeciale?: boolean
    ricevitoria: string | number | null
  }
  presenteInRilettura?: boolean
  statoStoricizzazione?: string
  multibet?: boolean
  estrazioneMarbo?: { ruota: string; nome?: string; numeriEstratti: number[] }[]
  estrazioneDedadudozi?: { ruota: string; simboli: number[] }
  numeroOro?: boolean
  /** Dorabella's draw. */
  numeriEstratti?: number[]
  numeriOvertime?: number[]

  /** From here on the entry screen fills in. */
  typeScan: ScanType
  codeNumber: string
  icon: string
  message?: VerifyMessageEntry
  /** The outcome word of the second answer that a QR code gets. */
  secondWord?: string
  /** One record, or an empty list when no draw is known. */
  dataExtraction?: TenMarboDrawRecord | []
}

/** The second answer of a QR code, beside it its plays and the lists "estrazioni" + game. */
export interface ReceiptDrawAnswer extends Record<string, unknown> {
  esito: string
  messaggio: string
  codice: string
  tipo: string
}

/** What a save of the receipt files. */
export interface QrCodeResult {
  resp: ReceiptDrawAnswer
  qrCode: string
}
