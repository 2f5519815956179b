import { onScopeDispose } from 'vue'
import { appState } from '@/appState'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { numberSetting } from '@/core/configuration/remoteConfiguration'
import { beginWaiting } from '@/core/waiting'

interface LoadGuardOptions {
  timeoutMs?: () => number
  /** What the player sees meanwhile. A frame inside a screen has its own signs, and no message. */
  cover?: 'clear' | 'opaque' | 'none'
}

/** For `timeoutMs`: as long as the operator allows. */
export function configuredTimeoutMs(): number {
  return numberSetting(appState.remoteConfig, 'urlIframeTimeOut', 20) * 1000
}

/**
 * Gives a framed page a limited time to report itself. Whoever leaves earlier must `end` it, or
 * cease to exist: under a cover that stays, even the back button is dead.
 */
export function useLoadGuard(
  onTimeout: () => void,
  { timeoutMs = () => 20_000, cover = 'clear' }: LoadGuardOptions = {},
) {
  let timerLoading: ReturnType<typeof setTimeout> | undefined
  let endWaiting: (() => void) | undefined

  function start() {
    end()
    if (cover !== 'none') endWaiting = beginWaiting({ notrasparent: cover === 'opaque' })
    timerLoading = setTimeout(giveUp, timeoutMs())
  }

  function giveUp() {
    end()
    if (cover !== 'none') showMessage(ZEVO_MESSAGES.PAGINA_NON_DIPONIBILE, { buttons: true })
    onTimeout()
  }

  function end() {
    clearTimeout(timerLoading)
    endWaiting?.()
  }

  onScopeDispose(end)
  return { start, end }
}
