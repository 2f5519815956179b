import { BiometricDialogAction } from '@/core/messages/biometricDialogActions'

/** Words between the service, its dialogs and the screens; the first two are storage keys. */
export const BIOMETRIC_AUTH_CONSTANTS = {
  LOCAL_USER_PREFERENCE_KEY: 'BIO:USER:STATE',
  LOCAL_USER_PREFERENCE_KEY_V2: 'BIO:USER:STATE_V2',
  AUTH_BIOMETRIC_FORM: 'AUTH-BIOMETRIC-FORM',
  NO_BIOMETRIC: 'NO-BIOMETRIC',
  DISABLED_BIOMETRIC: 'DISABLED-BIOMETRIC',
  NO_RETAILER_USERS: 'NO-RETAILER-USERS',
  BIOMETRIC: 'BIOMETRIC',
  LOAD_LAST_RETAILER: 'LOAD-LAST-BIOMETRIC-RETAILER',
  BIOMETRIC_FORM: 'BIOMETRIC-LOGIN-FORM',
  TRADITIONAL_FORM: 'TRADITIONAL-LOGIN-FORM',
  ...BiometricDialogAction,
} as const

export const LOGIN_TYPES = { BIOMETRIC: 'biometric', TRADITIONAL: 'traditional' } as const

export type LoginType = (typeof LOGIN_TYPES)[keyof typeof LOGIN_TYPES]

export interface BiometricLabels {
  /** Of the button that logs the player in. */
  class: string
  authButtonLabel: string
  descriptionPopupLabel: string
  buttonPopupLabel: string
}

/** A kind of check that a device can offer, with its words per client channel. */
export interface BiometricFeature {
  type: string
  APP_IOS?: BiometricLabels
  APP_ANDROID: BiometricLabels
  APP: BiometricLabels
}

function neutralLabels(buttonClass: string): Pick<BiometricFeature, 'APP_ANDROID' | 'APP'> {
  const labels: BiometricLabels = {
    class: buttonClass,
    authButtonLabel: 'Accedi',
    descriptionPopupLabel: 'Riconoscimento Biometrico',
    buttonPopupLabel: 'Attiva',
  }
  return { APP_ANDROID: labels, APP: labels }
}

function namedLabels(buttonClass: string, name: string): BiometricLabels {
  return {
    class: buttonClass,
    authButtonLabel: `Accedi con ${name}`,
    descriptionPopupLabel: name,
    buttonPopupLabel: `Attiva ${name}`,
  }
}

export const supportedBiometricFeaturesEnum = {
  TOUCHID: {
    type: 'finger',
    APP_IOS: namedLabels('but_touchid', 'Touch ID'),
    ...neutralLabels('but_touchid'),
  },
  FACEID: {
    type: 'faceid',
    APP_IOS: namedLabels('but_faceid', 'Face ID'),
    ...neutralLabels('but_faceid'),
  },
  BIOMETRIC: { type: 'biometric', ...neutralLabels('but_touchid') },
} as const satisfies Record<string, BiometricFeature>
