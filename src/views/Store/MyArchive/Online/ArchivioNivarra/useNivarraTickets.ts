import { onScopeDispose, readonly, shallowRef, watch } from 'vue'
import { request } from '@/core/http/request'
import { service } from '@/core/instanceServices'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import { CLIENT, type PlatformSession } from '@/core/store'

/** A ticket that the player has bought online, as the lottery's service sends it. */
export interface OnlineNivarraTicket {
  /** Of the picture that it bears. */
  backgroundIndex: number
  lotteryCode: string
  purchaseTimestamp: number | string
  lotteryId: string
  transactionId: string
  /** Opens its receipt. */
  token: string
}

type Tickets =
  { state: 'awaited' | 'failed' } | { state: 'known'; userTickets: readonly OnlineNivarraTicket[] }

/** The tickets of the player who is logged in, asked for at once and after each login. */
export function useNivarraTickets(address: string | undefined, isAsked: () => boolean) {
  const tickets = shallowRef<Tickets>({ state: 'awaited' })
  let latest = 0

  async function apiCall() {
    const question = ++latest
    tickets.value = { state: 'awaited' }
    const session = CLIENT.stateClientKDV
    if (!session || !isAsked()) return // another call comes when this changes

    let code: number | undefined
    let userTickets: OnlineNivarraTicket[] | undefined
    try {
      userTickets = readTickets(await ask(address, session))
      if (!userTickets) code = 865
    } catch (error) {
      logInfo('[ArchivioNivarra]', String(error))
      code = 866
    }
    if (question !== latest) return // they may be another player's
    tickets.value = userTickets ? { state: 'known', userTickets } : { state: 'failed' }
    if (code) tellFailure(code)
  }

  watch(() => isAsked() && CLIENT.stateClientKDV?.token, apiCall, { immediate: true })
  onScopeDispose(() => latest++)
  return readonly(tickets)
}

function ask(
  address: string | undefined,
  { idContoGioco, vendorId, token }: PlatformSession,
): Promise<unknown> {
  if (!address) throw new TypeError('the tickets have no address')
  const account = { gameAccount: idContoGioco, resellerId: vendorId, token }
  return request({
    url: address,
    method: 'POST',
    type: 'json',
    contentType: 'application/x-www-form-urlencoded',
    data: new URLSearchParams(account).toString(),
  })
}

/** Undefined when the service refuses. */
function readTickets(answer: unknown): OnlineNivarraTicket[] | undefined {
  if (!isRecord(answer) || answer.success !== true || !Array.isArray(answer.userTickets)) return
  return answer.userTickets.filter(isRecord) as unknown as OnlineNivarraTicket[]
}

function tellFailure(code: number): void {
  void service('AppDialog').openDialog({
    name: 'errorNvTickets',
    title: 'Attenzione',
    description: `errore cod.${code}`,
    buttons: [{ title: 'OK', action: 'close' }],
  })
}
