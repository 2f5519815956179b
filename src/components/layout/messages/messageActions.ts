/*
 * Decides what a pressed button does beyond closing the box. A table maps the button's `action` to
 * an entry: most entries emit events on the bus, some call the account service. The box looks an
 * entry up with `findMessageAction`, and the flags tell it when to call `run` and whether to show
 * the message again first. An action without an entry yields undefined, and the box then just
 * closes.
 */
import { findService } from '@/core/instanceServices'
import type { MessageRequest } from '@/core/messageRequests'
import type { MessageButton } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { BUS, type ViewEvent } from '@/core/events/viewBus'

/** What the player pressed, and on which message. */
export interface MessagePress {
  button: MessageButton
  request: MessageRequest
  /** The one-time code typed, trimmed. */
  code: string
}

interface MessageAction {
  run: (press: MessagePress) => void
  /** Before the screen has been updated; all others run once the box has gone. */
  isImmediate?: true
  /** Whether the same message comes back, just before the action runs. */
  showsAgain?: (press: MessagePress) => boolean
}

/** The part of the account service that answers for the player's choice. */
interface AccountAnswers {
  confirmTerms(args: unknown): unknown
  noConfirmTerms(args: unknown): unknown
  noConfirmTermsPlatform(args: unknown): unknown
  respChangePass(args: unknown): unknown
  respPopUpChangeData(args: unknown): unknown
  openBrowser(args: unknown): unknown
}

const { CINQUE_E_MARBO, CLIENT_VIEW, DIECI_E_MARBO, GLOBAL, MARBO } = PUBLIC_EVENTS_ZEVO

/**
 * Sends the button's own action as an event, without its `args`. The cast holds because the
 * entries using this have event names as keys.
 */
const reEmitted: MessageAction = {
  run: ({ button }) => BUS.emit(button.action as ViewEvent),
}

const always = () => true

const leavesGame: MessageAction = {
  run: () => BUS.emit(CLIENT_VIEW.viewEmit_CloseGame_and_goToHome),
}

/**
 * The service is looked up at each press, not when the table is built, so it may be registered
 * later. Without `args` nothing is asked, and without a service the press has no effect here.
 */
const asksAccount = (answer: keyof AccountAnswers): MessageAction => ({
  run: ({ button: { args } }) => {
    const account: AccountAnswers | undefined = findService('AuthService')
    if (args) account?.[answer](args)
  },
})

/** What a button does beyond closing the box, by its `action`. */
const MESSAGE_ACTIONS = {
  [CLIENT_VIEW.viewEmit_No_Logged]: {
    // The request for the login window goes out first; the tests fix this order.
    run: () => {
      BUS.emit(CLIENT_VIEW.viewEmit_Login_Modal)
      BUS.emit(CLIENT_VIEW.viewEmit_No_Logged)
    },
  },
  [CLIENT_VIEW.viewEmit_Login_Modal]: reEmitted,
  [CLIENT_VIEW.viewEmit_LOut_Retailer]: { run: () => findService('AuthService')?.logout() },
  [CLIENT_VIEW.viewEmit_Download_App]: { ...reEmitted, showsAgain: always },
  [CLIENT_VIEW.viewEmit_RELOAD_ALL]: { ...reEmitted, showsAgain: always },
  [CLIENT_VIEW.viewEmit_CheckVersionAppEnd]: reEmitted,
  [CLIENT_VIEW.viewEmit_CloseIFrameGame]: reEmitted,
  [CLIENT_VIEW.viewEmit_No_CloseIFrameGame]: reEmitted,
  [CLIENT_VIEW.viewEmit_cardessa_message_6]: {
    run: () => BUS.emit('OPEN-DEEP-LINK', 'urlMessageCardessa'),
  },
  [GLOBAL.viewEmit_openUrlFromPopUpButton]: {
    // The whole button goes along, so that a listener can also read its `args`.
    run: ({ button }) => BUS.emit(GLOBAL.viewEmit_openUrlFromPopUpButton, button),
  },
  'COPY-APP-VERSION': {
    // The listener receives the request itself, not only the message.
    run: ({ request }) => BUS.emit('COPY-APP-VERSION', request),
    isImmediate: true,
    showsAgain: always,
  },

  [CLIENT_VIEW.viewEmit_ClientConfirm_registration]: asksAccount('confirmTerms'),
  [CLIENT_VIEW.viewEmit_ClientNOconfirm_registration]: asksAccount('noConfirmTerms'),
  [CLIENT_VIEW.viewEmit_ClientConfirm_registration_Platforms]: reEmitted,
  [CLIENT_VIEW.viewEmit_ClientNOconfirm_registration_platforms]:
    asksAccount('noConfirmTermsPlatform'),
  [CLIENT_VIEW.viewEmit_retailer_cambio_pass]: asksAccount('respChangePass'),
  [CLIENT_VIEW.viewEmit_retailer_login_popup_change_data]: asksAccount('respPopUpChangeData'),
  [CLIENT_VIEW.viewEmit_Client_RESET_PW]: asksAccount('openBrowser'),
  [CLIENT_VIEW.viewEmit_Client_OPEN_EXTERNAL_BROWSER]: asksAccount('openBrowser'),
  [CLIENT_VIEW.viewEmit_Client_SendOTP]: {
    run: ({ code }) => {
      if (code) BUS.emit(CLIENT_VIEW.viewEmit_Client_SendOTP, code)
    },
    // The counterpart of the check in `run`: a code of spaces is trimmed to nothing, so it is not
    // sent and the message returns; "1234" is sent and the box stays closed.
    showsAgain: ({ code }) => !code,
  },

  [DIECI_E_MARBO.viewEmit_10emarbo_buyNextCombination]: reEmitted,
  [DIECI_E_MARBO.viewEmit_10emarbo_SaveCard]: reEmitted,
  [DIECI_E_MARBO.viewEmit_10emarbo_closePreconvalida]: reEmitted,
  [DIECI_E_MARBO.viewEmit_10emarbo_ClientConfirm_ConvertToQrcode]: {
    ...reEmitted,
    showsAgain: always,
  },
  [DIECI_E_MARBO.viewEmit_10emarbo_ErroreGiocata]: leavesGame,

  [MARBO.viewEmit_marbo_ClientConfirm_ConvertToQrcode]: { ...reEmitted, showsAgain: always },
  [MARBO.viewEmit_marbo_confirmDedadudozi]: reEmitted,
  [MARBO.viewEmit_marbo_ErroreGiocata]: leavesGame,

  [CINQUE_E_MARBO.viewEmit_5emarbo_ClientConfirm_ConvertToQrcode]: {
    ...reEmitted,
    showsAgain: always,
  },
  [CINQUE_E_MARBO.viewEmit_5emarbo_ErroreGiocata]: leavesGame,
  [CINQUE_E_MARBO.viewEmit_5emarbo_Change_Card]: { ...reEmitted, isImmediate: true },
  [CINQUE_E_MARBO.viewEmit_5emarbo_confirm_popup_partial_combinations]: {
    ...reEmitted,
    isImmediate: true,
  },
  [CINQUE_E_MARBO.viewEmit_5emarbo_callBack_max_subscription]: { ...reEmitted, isImmediate: true },
} satisfies { [Action in ViewEvent]?: MessageAction }

/** The last one names an event, which the box does not raise: the play is mended by then. */
const CLOSING_ACTIONS = [
  'CLOSE-ALERT',
  'CLOSE',
  DIECI_E_MARBO.viewEmit_10emarbo_UpdateTotalAmount,
] as const

/**
 * The table uses `satisfies` instead of a type annotation, so its keys stay exact: a new entry is
 * at once a valid action here, while an event without an entry is refused by the type check.
 */
export type ButtonAction = (typeof CLOSING_ACTIONS)[number] | keyof typeof MESSAGE_ACTIONS

/**
 * A missing or empty action counts as closing too.
 */
export function onlyCloses(action: ButtonAction | undefined): boolean {
  return !action || CLOSING_ACTIONS.some((closing) => closing === action)
}

/** Undefined for the closing words and any other that a framed page sends: the box only closes. */
export function findMessageAction(action = ''): MessageAction | undefined {
  // A plain lookup would also find inherited names: "constructor" would return a function instead
  // of undefined.
  return Object.hasOwn(MESSAGE_ACTIONS, action)
    ? MESSAGE_ACTIONS[action as keyof typeof MESSAGE_ACTIONS]
    : undefined
}
