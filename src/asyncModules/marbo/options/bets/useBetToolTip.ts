/*
 * Turns stake changes from the bus into the key of one bet, which is cleared again after SHOWN_MS
 * or by hideToolTip.
 */
import { onScopeDispose, readonly, ref } from 'vue'
import { useBus } from '@/core/events/viewBus'
import type { BetKey } from '@/services/games/marbo/giocata'
import { goesWithOro, isPlayed, type Bet } from '../../engine/options/bets'

const SHOWN_MS = 5_000

/** Points for a moment at the bet that has just ruled out Zevoro Rez. */
export function useBetToolTip(bets: () => readonly Bet[]) {
  const sorteToolTipOro = ref<BetKey>()
  const timers = new Set<ReturnType<typeof setTimeout>>()

  function hideToolTip() {
    sorteToolTipOro.value = undefined
  }

  useBus('CURRENT-SORTE-UPDATE', (bet) => {
    const hasOroBet = bets().filter(isPlayed).some(goesWithOro)
    // Three cases stay silent: the bet goes with the oro, its stake was just taken away, or no
    // played bet goes with the oro.
    if (goesWithOro(bet) || bet.value === 0 || !hasOroBet) return
    sorteToolTipOro.value = bet.key
    const timer = setTimeout(() => {
      timers.delete(timer)
      hideToolTip()
    }, SHOWN_MS)
    timers.add(timer)
  })
  // Timers still running must not outlive the scope.
  onScopeDispose(() => timers.forEach((timer) => clearTimeout(timer)))

  return { sorteToolTipOro: readonly(sorteToolTipOro), hideToolTip }
}
