/*
 * Keeps a reactive count of a player's lottery tickets for a component. Each question sets the
 * count to awaited, and its answer turns it into counted or failed. Without a finished login and a
 * session nothing is asked.
 */
import { readonly, shallowRef, watch } from 'vue'
import type { LotteryPhase } from '@/components/shared/lotteryPhase'
import { request } from '@/core/http/request'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import { CLIENT, type PlatformSession } from '@/core/store'

type TicketCount = { state: 'awaited' | 'failed' } | { state: 'counted'; tickets: number }

/** How many tickets of the national lottery the player has: asked now, and after each login. */
export function useLotteryTickets(address: () => string | undefined, phase: () => LotteryPhase) {
  const count = shallowRef<TicketCount>({ state: 'awaited' })
  // Numbers the questions, so that a slow answer to an older one cannot overwrite a newer count.
  let latest = 0

  async function ask() {
    const session = CLIENT.endLogIn && CLIENT.loggedKDV && CLIENT.stateClientKDV
    if (!session) return
    const question = ++latest
    count.value = { state: 'awaited' }
    // A broken request ends as null like a refusal, while an empty list gives 0 and is counted.
    const tickets = await countTickets(address(), session).catch(() => null)
    if (question !== latest) return // it may have been another player's
    count.value = tickets === null ? { state: 'failed' } : { state: 'counted', tickets }
  }

  if (phase()) void ask()
  watch(
    () => CLIENT.endLogIn,
    () => phase() !== 'FASE3' && ask(),
  )

  return readonly(count)
}

/** Null when the service refuses. */
async function countTickets(
  address: string | undefined,
  { idContoGioco, vendorId, token }: PlatformSession,
): Promise<number | null> {
  if (!address) return null
  const account = new URLSearchParams({ gameAccount: idContoGioco, resellerId: vendorId })
  const withoutToken = `${address}?&${account.toString()}`
  // Logged before the token is appended, which keeps it out of the log.
  logInfo('onlineKDV', withoutToken)
  const answer = await request({
    url: `${withoutToken}&token=${encodeURIComponent(token)}`,
    type: 'json',
  })
  return isRecord(answer) && answer.success === true && Array.isArray(answer.userTickets)
    ? answer.userTickets.length
    : null
}
