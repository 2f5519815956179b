/*
 * Saves a scanned receipt through the ticket service and tells the player how it went. `saveScan`
 * sends the scan, `codeOf` reduces the answer to one of three codes, and that code picks the
 * tracked text and the kind of message. `isSaving` is shared with the caller and blocks a second
 * save while one is running.
 */
import { onScopeDispose, ref } from 'vue'
import { service } from '@/core/instanceServices'
import { BUS } from '@/core/events/viewBus'
import { tell } from '@/services/games/engine/serviceMessages'
import type { ToastCode } from '@/services/games/toastCodes'
import type { ScannedTicket } from '@/services/tickets/scan/scannedTicket'
import { findScanRefusal } from '@/services/tickets/scan/scanRefusals'
import type { TicketRefusal } from '@/services/tickets/ticketRecords'
import type { QrCodeResult } from '@/services/verification/receipt/receiptAnswer'

const ANSWERS = {
  ONLINE_TICKETS_SCAN_SAVED: 'giocata salvata',
  ONLINE_TICKETS_SCAN_EXIST: 'giocata già presente',
  ONLINE_TICKETS_SCAN_ERROR: 'errore salvataggio',
} as const satisfies Partial<Record<ToastCode, string>>

/** Files the receipt in the archive, which follows it until its draw is settled. */
export function useSaveReceipt() {
  const isSaving = ref(false)
  let hasLeft = false
  onScopeDispose(() => (hasLeft = true))

  async function saveScan({ resp, qrCode }: QrCodeResult) {
    if (isSaving.value) return
    isSaving.value = true
    const tickets = service('ScanTicketsService')
    const answer = await tickets.VVMarboScanTicketsOnline({ type: 'scan', resp, qrCode })
    isSaving.value = false
    const code = codeOf(answer)
    BUS.emit('TRACKING-ADOBE-EVENT-INTERACTION', 'VV_SALVA_SCONTRINO', { msg: ANSWERS[code] })
    // The outcome is tracked even after the player has left, but no message may appear over the
    // next screen.
    if (hasLeft) return
    // A saved or known receipt and a generic error go out as a bare code; other refusals have a
    // text of their own.
    if (code !== 'ONLINE_TICKETS_SCAN_ERROR' || answer.messaggio === 'ERRORE_GENERICO') {
      return BUS.emit('RESPONSE-SAVE-CARD', code)
    }
    const { text } = findScanRefusal(String(answer.messaggio))
    tell({ type: 'alert', titolo: 'Attenzione', desc: text })
  }

  return { isSaving, saveScan }
}

function codeOf({ esito, messaggio }: ScannedTicket | TicketRefusal): keyof typeof ANSWERS {
  if (esito === 'OK') return 'ONLINE_TICKETS_SCAN_SAVED'
  return messaggio === 'SCONTRINO_ESISTENTE'
    ? 'ONLINE_TICKETS_SCAN_EXIST'
    : 'ONLINE_TICKETS_SCAN_ERROR'
}
