import { onScopeDispose, ref } from 'vue'
import { service } from '@/core/instanceServices'
import { BUS } from '@/core/events/viewBus'
import type { ToastCode } from '@/services/games/toastCodes'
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
    const code = await file({ resp, qrCode })
    isSaving.value = false
    BUS.emit('TRACKING-ADOBE-EVENT-INTERACTION', 'VV_SALVA_SCONTRINO', { msg: ANSWERS[code] })
    if (!hasLeft) BUS.emit('RESPONSE-SAVE-CARD', code)
  }

  return { isSaving, saveScan }
}

async function file(receipt: QrCodeResult): Promise<keyof typeof ANSWERS> {
  const answer = await service('ScanTicketsService').VVMarboScanTicketsOnline({
    type: 'scan',
    ...receipt,
  })
  if (answer.esito === 'OK') return 'ONLINE_TICKETS_SCAN_SAVED'
  return answer.messaggio === 'SCONTRINO_ESISTENTE'
    ? 'ONLINE_TICKETS_SCAN_EXIST'
    : 'ONLINE_TICKETS_SCAN_ERROR'
}
