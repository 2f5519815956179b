import { BiometricDialogAction } from './biometricDialogActions'
import type { DialogEntry } from './entryTypes'

/** "$…-AUTH-TYPE$" becomes the device's own word for its biometric login. */
export const BIOMETRIC_DIALOGS = {
  TOGGLE_ON: {
    name: 'toggle_on',
    title: 'Abilita Riconoscimento biometrico',
    description:
      "Abilita la login biometrica per accedere più velocemente al tuo conto gioco tramite il riconoscimento del viso o dell'impronta digitale",
    buttons: [
      { title: 'Conferma', action: BiometricDialogAction.SHOW_USER_PREFERENCE },
      { title: 'Annulla', action: BiometricDialogAction.ANNULLA },
    ],
  },
  TOGGLE_OFF: {
    name: 'toggle_off',
    title: 'Disattiva riconoscimento Biometrico',
    description: 'Vuoi disattivare il riconoscimento biometrico?',
    buttons: [
      { title: 'Conferma', action: BiometricDialogAction.NEVER_SHOW_USER_PREFERENCE },
      { title: 'Annulla', action: BiometricDialogAction.ANNULLA },
    ],
  },
  BIOMETRIC_POPUP: {
    name: 'Biometric_Popup',
    title: 'Riconoscimento Biometrico',
    description:
      'Vuoi accedere più velocemente al tuo Conto Gioco tramite $DESCRIPTION-AUTH-TYPE$?',
    buttons: [
      { title: '$BUTTON-AUTH-TYPE$', action: BiometricDialogAction.FIRST_LOGIN_BIOMETRIC },
      { title: 'Non ora', action: BiometricDialogAction.NOT_NOW_DIALOG },
      {
        title: 'Non chiedermelo Più',
        action: BiometricDialogAction.NEVER_SHOW_USER_PREFERENCE,
      },
    ],
  },
  UPDATE_PSW: {
    name: 'updateBiometric',
    title: 'Accesso',
    description: "Attiva l'accesso con riconoscimento biometrico",
    buttons: [{ title: 'OK', action: BiometricDialogAction.UPDATE_PSW }],
  },
} as const satisfies Record<string, DialogEntry>
