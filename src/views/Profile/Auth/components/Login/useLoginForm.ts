import { computed, onScopeDispose, reactive, ref } from 'vue'
import { service } from '@/core/instanceServices'
import { logInfo } from '@/core/Logger'
import { CLIENT, type Retailer } from '@/core/store'
import type { FormSession } from '@/services/account/AuthService'
import { biometricAuthService } from '@/services/account/BiometricAuthService'
import { BIOMETRIC_AUTH_CONSTANTS } from '@/services/account/biometricConstants'
import { settledWithin } from '@/core/settledWithin'

/** A device's safe that doesn't answer must not keep the player from typing. */
const LONGEST_WAIT_MS = 3000

/** The form of one login view: how it is filled at first, and what is kept when the player leaves. */
export function useLoginForm(retailer: Retailer | null, retailers: readonly Retailer[]) {
  const auth = service('AuthService')
  const form = reactive<FormSession>({
    retailer: null,
    username: null,
    password: null,
    remember: false,
  })
  const passwordValidationRequired = ref(true)
  const submitted = ref(false)
  const isValid = computed(() =>
    Boolean(form.retailer && form.username && (form.password || !passwordValidationRequired.value)),
  )
  /** Chosen just now, or before the player looked elsewhere. */
  const chosen = retailer ?? auth.getFormSession().retailer
  let isFilled = false

  void open()
  onScopeDispose(() => {
    const hasLoggedIn = CLIENT.endLogIn // here, or in the modal above
    // A sent password was refused, or the login still goes on.
    const left = submitted.value ? { ...form, password: null } : form
    if (isFilled && !hasLoggedIn) auth.toggleFormSession(left)
    isFilled = true
  })

  async function open() {
    const loading = service('LoadingService')
    loading.Loading(true)
    await settledWithin(LONGEST_WAIT_MS, findFirstValues().then(fill))
    fill({ retailer: chosen })
    loading.Loading(false)
  }

  /** Once: what comes too late must not write over what the player has typed. */
  function fill(values: Partial<FormSession>) {
    if (!isFilled) Object.assign(form, values)
    isFilled = true
  }

  async function findFirstValues(): Promise<Partial<FormSession>> {
    try {
      const start = await biometricAuthService().init(chosen, retailers)
      if (start.msg === BIOMETRIC_AUTH_CONSTANTS.BIOMETRIC) return { retailer: chosen }
      if (start.msg === BIOMETRIC_AUTH_CONSTANTS.LOAD_LAST_RETAILER) {
        const last = start.data.retailer
        // Whoever is logged in has not chosen it: until they do, their session stays.
        if (!isFilled && !CLIENT.endLogIn) auth.onRetailerSelect(last)
        return { retailer: last }
      }
    } catch (error) {
      logInfo('[auth] biometric start', String(error))
    }
    return findTraditionalValues()
  }

  async function findTraditionalValues(): Promise<Partial<FormSession>> {
    if (auth.hasFormSession()) return { ...auth.getFormSession() }
    const { defaultActive, defaultRetailer, lastSavedUsername = '' } = CLIENT
    if (defaultActive) {
      try {
        const username = await auth.storageUtils('decrypt', lastSavedUsername)
        return { username, remember: true, retailer: defaultRetailer }
      } catch {
        return {} // the service has logged it
      }
    }
    return { retailer }
  }

  return { form, passwordValidationRequired, submitted, isValid }
}
