import type { ButtonAction } from '@/components/layout/messages/messageActions'
import type { BiometricDialogAction } from './biometricDialogActions'

export interface MessageButton {
  /** The label. */
  properties: string
  /** What pressing it does; a new one needs its row in `messageActions.ts`. */
  action?: ButtonAction
  /** Handed to whoever carries out the action: a record, or an address alone. */
  args?: Readonly<Record<string, unknown>> | string
  cssClass?: string
}

/** What the message box shows. */
export interface MessageEntry {
  /** Not unique: only the key tells messages apart. Info texts shown in the box have none. */
  cod?: number | string
  /** "progress" shows the loading overlay alone, without the texts. */
  type?: 'alert' | 'progress' | 'info'
  titolo: string
  /** Markup; each "%@" takes one value of the request. */
  desc: string
  cssClass?: string
  /** A highlighted block under the text. */
  info?: { titolo: string; desc: string; cssClass?: string; icon?: boolean }
  tracking?: { tag: string; types: string; actions: string }
  /** At most once per day of the server's date. */
  onlyEveryday?: boolean
  /** Days from the due date to the day on which `desc2` and `buttons2` take over. */
  checkDay?: number
  desc2?: string
  buttons2?: readonly MessageButton[]
  buttons?: readonly MessageButton[]
}

/** What `AppDialog` shows for the biometric login. */
export interface DialogEntry {
  name: string
  title: string
  description: string
  buttons: readonly { title: string; action: BiometricDialogAction }[]
}

/** A text of an info panel or of the reminder list. */
export interface InfoText {
  titolo: string
  desc: string
}
