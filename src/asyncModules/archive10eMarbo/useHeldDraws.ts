import { onScopeDispose, watch } from 'vue'
import type { ArchivedDraw } from '@/components/shared/draws/archive/archivedDraws'
import { ZEVO_STORE } from '@/core/store'

const RETRY_MS = 10_000

/**
 * Has each five-minute draw added once it has been held. The archive may get it a little later than
 * the countdown: `addHeld` answers the newest one that it has.
 */
export function useHeldDraws(
  isShown: () => boolean,
  addHeld: () => Promise<ArchivedDraw | undefined>,
) {
  const countdown = ZEVO_STORE.COUNTDOWN_FREQUENTE
  let isLeft = false
  let retry: ReturnType<typeof setTimeout> | undefined

  async function ask() {
    clearTimeout(retry)
    if (!isShown()) return
    const newest = await addHeld().catch(() => undefined)
    const held = countdown.listExtrations?.[0]
    if (isLeft || newest?.progressivoGiornaliero === held?.progressivoGiornaliero) return
    clearTimeout(retry)
    retry = setTimeout(ask, RETRY_MS)
  }

  watch(() => countdown.listExtrations, ask)
  onScopeDispose(() => {
    isLeft = true
    clearTimeout(retry)
  })
}
