import { ref } from 'vue'
import { EXIT_GAME_EVENTS } from '@/core/constants'
import { logInfo } from '@/core/Logger'
import { BUS } from '@/core/events/viewBus'
import { trackInteraction } from '@/services/games/root/gameTracking'

const STORAGE_KEY = EXIT_GAME_EVENTS.DIECIEMARBO

/** Asks before the player leaves a slip that would be lost, unless they have said not to. */
export function useExitAlert(hasSlipToLose: () => boolean) {
  const alertClose = ref(false)
  const showAlertClose = ref(true)

  /** Without a context it leaves at once. */
  function closeGame(context = ''): void {
    alertClose.value = hasSlipToLose() && context.includes('dieciEmarbo') && showAlertClose.value
    trackInteraction('HEADER_CLOSE_GAME', {
      context: '10eMarbo',
      case: alertClose.value ? 'impression richiesta uscita' : 'click richiesta uscita:esci',
    })
    if (!alertClose.value) BUS.emit('CHANGE-VIEW-SECTION', 'home')
  }

  function setShowAlertClose(phase: 'enter' | 'exit'): void {
    alertClose.value = false
    if (phase === 'enter') showAlertClose.value &&= localStorage.getItem(STORAGE_KEY) === null
    else if (showAlertClose.value) localStorage.removeItem(STORAGE_KEY)
    else remember()
  }

  const backButtonCloseGame = () => closeGame('dieciEmarbo')

  return { alertClose, showAlertClose, closeGame, backButtonCloseGame, setShowAlertClose }
}

function remember(): void {
  try {
    localStorage.setItem(STORAGE_KEY, 'true')
  } catch (error) {
    logInfo('[view] dieciEmarbo', String(error)) // a full storage only means being asked again
  }
}
