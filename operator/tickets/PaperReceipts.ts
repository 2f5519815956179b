import { toEuro } from '../../src/core/displayFilters/amounts'
import type { Clock } from '../clock'
import type { PrintedSample } from '../samples/PrintedSample'
import { NET_PERCENT } from '../Slips'
import { SAMPLE_RECEIPTS, type PaperReceipt } from './sampleReceipts'

const QR_PREFIX = 'BRIVANA-'
const POINT_OF_SALE = 'RM0417'
const DAY_MS = 86_400_000

/** How long a receipt can be checked in the app, by the code that is read from it. */
const VERIFIABLE_DAYS = { BARCODE: 10, QRCODE: 60 }
/** Afterwards the plays of a receipt with several of them lie in the archive. */
const PLAYS_SHOWN_DAYS = 10

/** By the word for the game that the player chooses for a bar code. */
const ASKED_GAMES: Record<string, readonly PaperReceipt['tipo'][]> = {
  MARBO: ['MARBO', 'MARBOPIU'],
  DIECI_MARBO: ['10EMARBO', '10EMARBO_MULTIBET'],
  DORABELLA: ['DORABELLA'],
}

const ids = Object.keys(SAMPLE_RECEIPTS)

/** What each sample receipt bears: the text of its QR code, and the 16 digits of its bar code. */
export const RECEIPT_CODES = ids.map((id, index) => ({
  id,
  qrCode: QR_PREFIX + id,
  number: String(4_417_000_000_000_001 + index),
}))

/** The receipts that players hold in their hands. Each keeps the draw that it got when first asked for. */
export class PaperReceipts {
  private readonly issued = new Map<string, PaperReceipt>()

  constructor(private readonly clock: Clock) {}

  /** The outcome of a scanned QR code. */
  checkQrCode(qrCode: string) {
    const id = RECEIPT_CODES.find((code) => code.qrCode === qrCode)?.id
    if (!id) return { esito: 'KO', messaggio: 'ERRORE_SCONTRINO_NULLO' }
    return this.check(id, VERIFIABLE_DAYS.QRCODE)
  }

  /** The outcome of a number, which doesn't tell its game. */
  checkNumber(game: string, number: string) {
    const [asked, ...others] = ASKED_GAMES[game] ?? []
    if (!asked) return { esito: 'KO', messaggio: 'ERRORE_GENERICO' }
    const id = RECEIPT_CODES.find((code) => code.number === number)?.id
    if (id && [asked, ...others].includes(this.find(id).tipo)) {
      return this.check(id, VERIFIABLE_DAYS.BARCODE)
    }
    return withoutPlay('ERRORE_SCONTRINO_ERRATO', asked)
  }

  private check(id: string, verifiableDays: number) {
    const receipt = this.find(id)
    const { tipo, play, outcome, draw } = receipt
    const ageDays = (this.clock.now() - receipt.lastDrawAt) / DAY_MS
    if (ageDays > verifiableDays) return withoutPlay('ERRORE_SCONTRINO_VECCHIO', tipo)
    if (outcome.isUnknown) return withoutPlay('ERRORE_INDETERMINABILE', tipo)
    const isMultibet = tipo === '10EMARBO_MULTIBET'
    return {
      esito: 'OK',
      messaggio: this.word(receipt),
      tipo,
      presenteInRilettura: true,
      ...(isMultibet && { multibet: true }),
      ...(isMultibet &&
        ageDays > PLAYS_SHOWN_DAYS && {
          statoStoricizzazione: 'STATO_STORICIZZAZIONE_TRA_10_E_60',
        }),
      vincita: { ...this.win(receipt), ricevitoria: null },
      [tipo]: { scontrino: id, ...play },
      ...(this.isHeld(receipt) && draw),
    }
  }

  /** The second answer to a QR code, which also knows the point of sale. */
  verify(qrCode: string) {
    const id = RECEIPT_CODES.find((code) => code.qrCode === qrCode)?.id
    if (!id) return { esito: 'KO', messaggio: 'ERRORE_SCONTRINO_ERRATO' }

    const receipt = this.find(id)
    const { tipo, play, outcome, drawnNumbers } = receipt
    const isHeld = this.isHeld(receipt)
    return {
      esito: 'OK',
      messaggio: this.word(receipt),
      codice: isHeld ? outcome.codice : 'ATTESA',
      tipo,
      vincita: {
        ...this.win(receipt),
        importoVincitaNetto: isHeld ? outcome.netCents : 0,
        ricevitoria: POINT_OF_SALE,
      },
      [tipo]: outcome.isUnknown
        ? 'NON_DISPONIBILE'
        : { scontrino: id, ricevitoria: POINT_OF_SALE, ...play },
      ...(drawnNumbers && { estrazioni10EMARBO: isHeld ? [drawnNumbers] : [] }),
    }
  }

  /** The receipts to print, with what a scan of their QR code tells now. */
  samples(): PrintedSample[] {
    return RECEIPT_CODES.map(({ id, qrCode, number }, index) => ({
      title: `Scontrino ${id}`,
      codes: [
        { format: 'QRCODE', text: qrCode },
        { format: index % 2 ? 'ITF' : 'CODE128', text: number },
      ],
      answer: this.describe(id),
    }))
  }

  private describe(id: string): string {
    const { messaggio, tipo, vincita } = this.check(id, VERIFIABLE_DAYS.QRCODE)
    const cents = vincita.importoVincita
    const offer =
      tipo === 'DORABELLA' && messaggio === 'VINCENTE' ? ' Poi si apre una promozione.' : ''
    return `${tipo}: ${messaggio}${cents ? `, ${toEuro(cents)} €` : ''}.${offer}`
  }

  // The app never asks again for an outcome that it knows, so not even a loss is told early.
  private isHeld({ lastDrawAt }: PaperReceipt): boolean {
    return lastDrawAt <= this.clock.now()
  }

  private word(receipt: PaperReceipt): string {
    if (!this.isHeld(receipt)) return 'ERRORE_CONCORSO_NON_ESTRATTO'
    if (receipt.outcome.isUnknown) return 'ERRORE_INDETERMINABILE'
    return receipt.outcome.netCents > 0 ? 'VINCENTE' : 'PERDENTE'
  }

  private win(receipt: PaperReceipt) {
    const { netCents, isSpecial = false } = receipt.outcome
    const isHeld = this.isHeld(receipt)
    return {
      importoVincita: isHeld ? Math.round((netCents * 100) / NET_PERCENT) : 0,
      vincitaSpeciale: isHeld && isSpecial,
    }
  }

  private find(id: string): PaperReceipt {
    const receipt = this.issued.get(id) ?? SAMPLE_RECEIPTS[id]?.(this.clock.now())
    if (!receipt) throw new RangeError(`no receipt ${id}`)
    this.issued.set(id, receipt)
    return receipt
  }
}

function withoutPlay(messaggio: string, tipo: PaperReceipt['tipo']) {
  const vincita = { importoVincita: 0, vincitaSpeciale: false, ricevitoria: null }
  return { esito: 'OK', messaggio, tipo, vincita }
}
