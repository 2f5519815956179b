import { onScopeDispose } from 'vue'
import { errorText } from '@/core/errorText'
import { logInfo } from '@/core/Logger'
import { platform } from '@/platform'

const logFailure = (error: unknown) => logInfo('[vetrinaSF] orientation', errorText(error))

/** Some games are held across. Whoever lets the screen turn also holds it upright again. */
export function useScreenTurning() {
  let orientationUnlock = false

  function allow() {
    orientationUnlock = true
    try {
      platform.orientation.unlock()
    } catch (error) {
      logFailure(error)
    }
  }

  function end() {
    if (orientationUnlock) platform.orientation.lockToPortrait().catch(logFailure)
    orientationUnlock = false
  }

  onScopeDispose(end)
  return { allow, end }
}
