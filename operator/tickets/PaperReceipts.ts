import type { Clock } from '../clock'
import { NET_PERCENT } from '../Slips'
import { SAMPLE_RECEIPTS, type PaperReceipt } from './sampleReceipts'

const QR_PREFIX = 'BRIVANA-'
const POINT_OF_SALE = 'RM0417'

/** The texts of the sample receipts' QR codes. */
export const RECEIPT_CODES = Object.keys(SAMPLE_RECEIPTS).map((id) => QR_PREFIX + id)

/** The receipts that players hold in their hands. Each keeps the draw that it got when first asked for. */
export class PaperReceipts {
  private readonly issued = new Map<string, PaperReceipt>()

  constructor(private readonly clock: Clock) {}

  /** The answer of the verification service to the text of a QR code. */
  verify(qrCode: string) {
    const id = qrCode.slice(QR_PREFIX.length)
    const receipt = RECEIPT_CODES.includes(qrCode) ? this.find(id) : undefined
    if (!receipt) return { esito: 'KO', messaggio: 'ERRORE_SCONTRINO_ERRATO' }

    const { tipo, play, lastDrawAt, outcome } = receipt
    // The app never asks again for an outcome that it knows, so not even a loss is told early.
    const isHeld = lastDrawAt <= this.clock.now()
    const netCents = isHeld ? outcome.netCents : 0
    const word = netCents > 0 ? 'VINCENTE' : 'PERDENTE'
    return {
      esito: 'OK',
      messaggio: isHeld ? word : 'ERRORE_CONCORSO_NON_ESTRATTO',
      codice: isHeld ? outcome.codice : 'ATTESA',
      tipo,
      vincita: {
        importoVincita: Math.round((netCents * 100) / NET_PERCENT),
        importoVincitaNetto: netCents,
        vincitaSpeciale: isHeld && outcome.isSpecial === true,
        ricevitoria: POINT_OF_SALE,
      },
      [tipo]: { scontrino: id, ...play },
    }
  }

  private find(id: string): PaperReceipt | undefined {
    const receipt = this.issued.get(id) ?? SAMPLE_RECEIPTS[id]?.(this.clock.now())
    if (receipt) this.issued.set(id, receipt)
    return receipt
  }
}
