import { watch } from 'vue'
import { findService } from '@/core/instanceServices'

const shownWins = new Set<string>()

/**
 * A win on a play of the account is paid into it, so the balance on the screens is out of date once the
 * win is shown. `win` names it by its play and draw; without a win it is undefined.
 */
export function useBalanceAfterWin(win: () => string | undefined): void {
  watch(
    win,
    (shown) => {
      if (!shown || shownWins.has(shown)) return
      shownWins.add(shown)
      void findService('AuthService')?.getBill('ZEVO', { isCovered: false })
    },
    { immediate: true },
  )
}
