import { service } from '@/core/instanceServices'
import { logInfo } from '@/core/Logger'
import { biometricAuthService } from '@/services/account/BiometricAuthService'

/** Offers the biometric login for the next time. Never fails: the player is logged in all the same. */
export async function finishLogin(): Promise<void> {
  const biometric = biometricAuthService()
  if (!biometric.getServiceStatus()) return

  const loading = service('LoadingService')
  loading.Loading(true)
  try {
    await biometric.checkBiometricAfterLoggedIn()
  } catch (error) {
    logInfo('[auth] biometric login', String(error))
  } finally {
    loading.Loading(false)
  }
}
