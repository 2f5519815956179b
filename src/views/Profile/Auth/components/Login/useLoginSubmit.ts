import { onScopeDispose, ref, type Ref } from 'vue'
import { service } from '@/core/instanceServices'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { CLIENT, type Retailer } from '@/core/store'
import { BUS, useBus } from '@/core/events/viewBus'
import type { FormSession, LoginForm } from '@/services/account/AuthService'
import { biometricAuthService } from '@/services/account/BiometricAuthService'
import { BIOMETRIC_AUTH_CONSTANTS } from '@/services/account/biometricConstants'
import { hasStoredRetailer } from '@/services/account/rememberedRetailer'
import { captchaKeyOf, solveCaptcha } from './captchaPage'
// Not on the first press: some web views don't ask again for a file that they once missed.
import '@/services/account/loginSteps'

const { CLIENT_VIEW } = PUBLIC_EVENTS_ZEVO

type SubmitKind = typeof BIOMETRIC_AUTH_CONSTANTS.AUTH_BIOMETRIC_FORM

interface LoginViewState {
  form: FormSession
  passwordValidationRequired: Ref<boolean>
  submitted: Ref<boolean>
  remoteConfig: () => RemoteConfiguration | null
}

/**
 * A login view can lie below the modal with another one. What the retailer asks for during a login
 * is answered by the view that the player used last.
 */
let lastSubmitter: symbol | undefined

export function useLoginSubmit(state: LoginViewState) {
  const { form, passwordValidationRequired, submitted } = state
  const biometric = biometricAuthService()
  const view = Symbol('login view')
  const codeOTP = ref<string | null>(null)
  let lastKind: SubmitKind | undefined
  let isSubmitting = false
  let isInProgress = false

  const isMine = () => !lastSubmitter || lastSubmitter === view

  useBus('IN_PROGRESS', (isWaiting) => (isInProgress = isWaiting))
  useBus(CLIENT_VIEW.viewEmit_ClientConfirm_registration_Platforms, () => {
    if (isMine()) void onSubmit(lastKind)
  })
  useBus(CLIENT_VIEW.viewEmit_Client_SendOTP, (code) => {
    if (!isMine()) return
    codeOTP.value = code
    void onSubmit(lastKind)
  })
  onScopeDispose(() => {
    if (lastSubmitter === view) lastSubmitter = undefined
  })

  /** The player's own press. A second one while the login runs changes nothing. */
  async function submit(kind?: SubmitKind) {
    if (isSubmitting || isInProgress) return
    codeOTP.value = null // a code belongs to one login: a wrong one would spoil the next
    await onSubmit(kind)
  }

  async function onSubmit(kind?: SubmitKind) {
    const { retailer, ...userData } = form
    if (!retailer) return
    lastSubmitter = view
    lastKind = kind
    submitted.value = true
    isSubmitting = true
    const loading = service('LoadingService')
    loading.Loading(true)
    try {
      const isServing = biometric.getServiceStatus()
      if (kind && isServing) {
        userData.password = await readPassword(retailer)
        if (!userData.password) return
        userData.remember = hasStoredRetailer() // the form has no box for it
      }
      if (isServing) biometric.setTempUserData(userData, retailer)

      const login = loginSubmit(retailer, userData)
      BUS.emit('APP-TRACKING', 'PROFILE:LOGIN_INTERACTION', {
        status: 'accedi',
        nome_rivenditore: retailer.nome,
      })
      await login
    } finally {
      loading.Loading(false)
      isSubmitting = false
    }
  }

  /** Null when the check failed or was cancelled; then the player types the password. */
  async function readPassword({ codice }: Retailer): Promise<string | null> {
    try {
      return (await biometric.authBiometric(codice)).password
    } catch {
      passwordValidationRequired.value = true
      return null
    }
  }

  async function loginSubmit(retailer: Retailer, userData: LoginForm) {
    const key = captchaKeyOf(retailer)
    const token = key ? await solveCaptcha(key, state.remoteConfig()) : undefined
    const answer = key && token === undefined ? {} : { token, otp: codeOTP.value }
    const auth = service('AuthService')
    // The other view may have chosen another one since, and the password is not meant for that.
    if (CLIENT.currentRetailer?.codice !== retailer.codice) auth.onRetailerSelect(retailer)
    await auth.login({ ...userData, ...answer })
  }

  return { submit, isMine }
}
