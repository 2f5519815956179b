import type { PlatformName } from '@/core/constants'
import { textOf } from '@/core/http/readXml'
import { isRecord } from '@/core/isRecord'
import { showMessage } from '@/core/messageRequests'
import { type MessageButton, type MessageEntry, ZEVO_MESSAGES } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { CLIENT, type Retailer } from '@/core/store'
import type { LoginForm } from './accountState'
import type { PageSigner } from './retailerPages'

const { CLIENT_VIEW } = PUBLIC_EVENTS_ZEVO

/** What the buttons of the registration and code popups hand back. */
export interface LoginPopupAnswer {
  game: PlatformName
  retailer: unknown
  loginData: LoginForm
}

/** What the buttons of the password popups hand back. */
export interface PasswordPopupAnswer {
  changePass: boolean
  url?: string
  game?: PlatformName
  retailer?: PageSigner
  loginData?: LoginForm
}

/** Tells the player why the login has ended. */
export function showLoginEnd(message: MessageEntry): void {
  showMessage(message, { buttons: true, locked: true })
}

export function showCardessaMessage(): void {
  const buttons: MessageButton[] = [
    { properties: 'Continua', action: CLIENT_VIEW.viewEmit_cardessa_message_6 },
    { properties: 'Chiudi', action: 'CLOSE-ALERT' },
  ]
  showMessage(ZEVO_MESSAGES.MESSAGGIO_CARDESSA_6, { buttons, locked: true })
}

/** Asks for a new password: the player can put it off when it is only advised. */
export function showPasswordPopup(
  code: '2' | '3',
  game: PlatformName,
  retailer: PageSigner,
  form: LoginForm,
): void {
  const { dati_di_accesso, modifica_password }: Partial<Retailer> = CLIENT.currentRetailer ?? {}
  const isMandatory = code === '3'
  const loginData = { ...form }
  const url = textOf(isMandatory ? modifica_password : dati_di_accesso)
  const change = passwordButton('MODIFICA PASSWORD', 'but_blue', {
    changePass: true,
    url,
    game,
    retailer,
    loginData,
  })

  if (isMandatory) {
    const { info, ...message } = ZEVO_MESSAGES.RIVENDITORE_CAMBIO_PW_OBBLIGATORIO
    const hasNoWarning = isRecord(modifica_password) && modifica_password._alert === 'false'
    const close = passwordButton('CHIUDI', 'btn_link', { changePass: false })
    showMessage(hasNoWarning ? message : { ...message, info }, {
      buttons: [change, close],
      locked: true,
    })
    return
  }
  const canWait = isRecord(dati_di_accesso) && dati_di_accesso._non_adesso === 'true'
  const later = passwordButton('NON ADESSO', 'btn_link', {
    changePass: false,
    game,
    retailer,
    loginData,
  })
  showMessage(ZEVO_MESSAGES.RIVENDITORE_CAMBIO_PW_FACOLTATIVO, {
    buttons: canWait ? [change, later] : [change],
    locked: true,
  })
}

function passwordButton(
  properties: string,
  cssClass: string,
  answer: PasswordPopupAnswer,
): MessageButton {
  const action = CLIENT_VIEW.viewEmit_retailer_cambio_pass
  return { properties, cssClass, action, args: { ...answer } }
}
