import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { postJson } from '@/core/http/post'
import { isRecord } from '@/core/isRecord'
import { ZEVO_MESSAGES, type MessageEntry } from '@/core/messages'
import { setting } from '@/core/configuration/remoteConfiguration'
import { readOrMakeDeviceId } from '@/services/deviceId'
import {
  _getResult,
  readInstantTicketAnswer,
  type InstantTicketVerifyResponse,
} from './instantTicketAnswer'
import { postScanLog, scanTime, type ScanLogInputs } from '../scanLog'

/** What the two sections that verify scratch tickets do differently. */
export interface InstantTicketRules {
  address: string | undefined
  /** Made anew for each request; one without a value is left out. */
  headers: () => Record<string, string | undefined>
  scanLog: { inputs: ScanLogInputs; address: string | undefined }
}

/** Either an answer that carries an outcome, or what the player must be told instead. */
type InstantTicketOutcome = { answer: InstantTicketVerifyResponse } | { message: MessageEntry }

/**
 * Asks whether a scratch ticket has won, and reports the outcome to the scan log. It never throws.
 * Some refusals are worth another request at once, as long as the player waits.
 */
export async function verifyInstantTicket(
  ticketId: string,
  { address, headers, scanLog }: InstantTicketRules,
  leaving: AbortSignal,
): Promise<InstantTicketOutcome> {
  if (!ticketId || !address) return { message: ZEVO_MESSAGES.SCAN_TELECAMERA.ERROR }
  const rules = refusalRules()
  for (let attempts = 1; ; attempts += 1) {
    const answer = await callVerifyService(ticketId, address, headers())
    if (answer?.esito === 'OK') {
      reportScan(ticketId, answer, scanLog)
      return { answer }
    }
    const code = answer?.messaggio ?? ''
    const isPassing = answer?.esito === 'KO' && rules.codes.includes(code)
    if (!isPassing || !(attempts < rules.attempts) || leaving.aborted) {
      return { message: refusalMessage(code, rules.messages) }
    }
  }
}

function refusalRules() {
  const { codes, attempts, messages } = setting(appState.remoteConfig, 'FBTListRules') ?? {}
  if (!Array.isArray(codes)) return { codes: [], attempts: 1, messages: {} }
  return {
    codes: codes as readonly unknown[],
    attempts: Number(attempts),
    messages: isRecord(messages) ? messages : {},
  }
}

function refusalMessage(code: string, messages: Record<string, unknown>): MessageEntry {
  const text = Object.hasOwn(messages, code) ? messages[code] : undefined
  if (typeof text !== 'string') return ZEVO_MESSAGES.SCAN_TELECAMERA.ERROR
  return { cod: code, titolo: 'Attenzione', desc: text }
}

async function callVerifyService(
  ticketId: string,
  address: string,
  headers: Record<string, string | undefined>,
): Promise<InstantTicketVerifyResponse | undefined> {
  const serverTime = appState.timeStampServer
  const device = `ai=${encodeURIComponent(readOrMakeDeviceId())}`
  const ticket = `ti=${encodeURIComponent(ticketId)}`
  const query = [serverTime && `ts=${serverTime.toMillis()}`, device, ticket].filter(Boolean)
  const ZEVOReferer = sessionStorage.getItem(ZEVO_CONFIGURATIONS.shareZEVORefererSessionStore)
  const given = Object.entries({ ZEVOReferer, ...headers }).filter(([, value]) => value)
  try {
    const answer = await postJson(
      `${address}?${query.join('&')}`,
      { ticketId },
      Object.fromEntries(given) as Record<string, string>,
    )
    return readInstantTicketAnswer(answer)
  } catch {
    return undefined // which the player is told; the address in a log would name the ticket
  }
}

function reportScan(
  ticketId: string,
  answer: InstantTicketVerifyResponse,
  { inputs, address }: InstantTicketRules['scanLog'],
): void {
  const [day, hour] = scanTime(Date.now()).split(' ')
  const isBigWin = _getResult(answer) === 'BIGWIN'
  const rowList = [
    { key: 'OS', value: inputs.deviceOs },
    { key: 'SERVICE', value: 'app_scf' },
    { key: 'deviceId', value: inputs.deviceId },
    { key: 'CODICEBIGLIETTO', value: answer.codiceBiglietto },
    { key: 'DATASCANSIONE', value: day },
    { key: 'HDBC', value: ticketId },
    { key: 'LETTURA', value: 'OK' },
    { key: 'RESULTCODE', value: answer.resultCode },
    { key: 'IMPORTO', value: isBigWin ? '10.001' : String(answer.importo || 0) },
    { key: 'ORASCANSIONE', value: hour },
    { key: 'RESULTDESCRIPTION', value: answer.resultDescription },
  ]
  postScanLog({ rowList, callingSystem: 'HDBR', address })
}
