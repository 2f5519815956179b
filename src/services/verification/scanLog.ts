import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { toDateTime, type Moment } from '@/core/dates/dateTime'
import { postJson } from '@/core/http/post'
import { logInfo } from '@/core/Logger'
import { configuredAddress } from '@/core/configuration/remoteConfiguration'
import { readOrMakeDeviceId } from '@/services/deviceId'
import type { ReceiptVerifyResponse } from './receipt/receiptAnswer'

/** A missing value leaves the row with its key alone. */
interface ScanLogRow {
  key: string
  value?: unknown
}

/** What a screen records when it opens, for the rows of all its verifications. */
export interface ScanLogInputs {
  /** "android", "ios", "msite"; "app" in a plain browser. */
  deviceOs: string
  deviceId: string
}

export function scanLogInputs(): ScanLogInputs {
  const deviceOs = ZEVO_CONFIGURATIONS.channel.replace('APP_', '').toLowerCase()
  return { deviceOs, deviceId: readOrMakeDeviceId() }
}

/** "05-GEN-24 14:03:22" */
export function scanTime(moment: Moment): string {
  return toDateTime(moment).toFormat('dd-MMM-yy HH:mm:ss').toUpperCase()
}

/** The operator's setting; the older sections post to their own endpoint. */
export function scanLogAddress(): string | undefined {
  return configuredAddress(appState.remoteConfig, 'urlRemoteUprofile')
}

interface ScanLogRecord {
  deviceId: string
  rowList: ScanLogRow[]
  /** "BARCODE" or "QRCODE" for receipts, "HDBR" for scratch tickets. */
  callingSystem: string
}

/** Nobody waits for it. Neither record nor answer is logged: a winning code is as good as the ticket. */
export function postScanLog({
  address,
  ...report
}: Omit<ScanLogRecord, 'deviceId'> & { address: string | undefined }): void {
  if (!address) return console.warn('The scan log has no address')
  const deviceId = `${Date.now()}${readOrMakeDeviceId().replace('ZEVO', '')}`
  const record: ScanLogRecord = { deviceId, ...report }
  postJson(address, { ...record }).then(
    () => logInfo('[scan log] posted'),
    () => console.warn('The scan log cannot be posted'),
  )
}

export interface ReceiptScanLog {
  inputs: ScanLogInputs
  channel: 'brivana' | 'msite'
  address: string | undefined
}

/** Reports a completed answer about a receipt. */
export function callUProfileHDBR(
  answer: ReceiptVerifyResponse,
  time: Moment,
  { inputs, channel, address }: ReceiptScanLog,
): void {
  const rowList = [
    { key: 'OS', value: inputs.deviceOs },
    { key: 'SERVICE', value: 'app_zevo' },
    { key: 'CHANNEL', value: channel },
    { key: 'DEVICEID', value: inputs.deviceId },
    { key: 'CODICEBIGLIETTO', value: answer.codeNumber },
    { key: 'DATAORASCANSIONE', value: scanTime(time) },
    { key: 'TIPOGIOCO', value: answer.tipo },
    { key: 'RICEVITORIA', value: answer.vincita?.ricevitoria ?? 0 },
    { key: 'RESULTCODE', value: answer.codice },
    { key: 'RESULTDESCRIPTION', value: answer.messaggio },
  ]
  postScanLog({ rowList, callingSystem: answer.typeScan, address })
}
