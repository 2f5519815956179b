/** What the buttons of the biometric-login dialogs ask for. */
export const BiometricDialogAction = {
  SHOW_USER_PREFERENCE: 'ENABLE-USER-PREFERENCE',
  ANNULLA: 'DIALOG-ANNULLA',
  NEVER_SHOW_USER_PREFERENCE: 'NEVER-SHOW-USER-PREFERENCE',
  FIRST_LOGIN_BIOMETRIC: 'FIRST-LOGIN-BIOMETRIC',
  NOT_NOW_DIALOG: 'NOT-NOW-BIOMETRIC-LOGIN',
  UPDATE_PSW: 'AGGIORNA-PASSWORD',
} as const

export type BiometricDialogAction =
  (typeof BiometricDialogAction)[keyof typeof BiometricDialogAction]
