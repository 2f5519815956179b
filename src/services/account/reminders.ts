import { postJson } from '@/core/http/post'
import { textOf } from '@/core/http/readXml'
import { isRecord } from '@/core/isRecord'
import { showMessage } from '@/core/messageRequests'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { CLIENT, type PlatformSession } from '@/core/store'
import { whileWaiting } from '@/core/waiting'
import { logFailure } from './accountLog'
import { dropLeftOverSessions, scratchTicketsFirst } from './platformSessions'
import {
  asDay,
  type Reminder,
  reminderPage,
  type ReminderPages,
  reminderPopup,
  readReminders,
} from './reminderRecord'
import { openPageReseller, type RetailerPageRequest } from './retailerPages'
import { logoutAll, retailerValidate } from './sessionValidation'

const { viewEmit_retailer_login_popup_change_data: ANSWERED } = PUBLIC_EVENTS_ZEVO.CLIENT_VIEW

/** Asks what the retailer wants of the player. Whatever fails, the login goes on. */
export async function getReminders(): Promise<void> {
  try {
    const service = CLIENT.currentRetailer?.reminders
    const session = scratchTicketsFirst()
    if (!isRecord(service) || !session) throw new TypeError('no session or no service to ask')

    const answer = await whileWaiting(() =>
      postJson(textOf(service.service_url), {
        idContoGioco: session.idContoGioco,
        idRivenditore: session.vendorId,
        token: session.token,
      }),
    )

    const pages = isRecord(service.page_urls) ? service.page_urls : {}
    const reminders = readReminders(answer, pages)
    if (reminders.length > 0) {
      CLIENT.reminders = reminders
      if (checkPopUps(reminders, pages, session)) return
    }
  } catch (error) {
    logFailure('Reminders', error)
  }
  await retailerValidate()
}

/** True when the login has to wait for the player. */
function checkPopUps(
  reminders: readonly Reminder[],
  pages: ReminderPages,
  session: PlatformSession,
): boolean {
  const reminder = reminders.find(({ visibilityFlag }) => visibilityFlag > 0)
  const popup = reminder && reminderPopup(reminder)
  if (!popup) return false
  const { type, blocking, dueDate, visibilityFlag } = reminder
  const url = reminderPage(pages, type, blocking)
  if (!url || (popup.onlyEveryday && !popupOncePerDay(reminder))) return false

  const page = { type: blocking, url, retailer: session }
  if (visibilityFlag === 2) {
    // Behind a blocking one the login ends without a word: the retailer has locked the account.
    if (blocking === 'no_blocking') void openPageReseller({ ...page, modale: true })
    else dropLeftOverSessions()
    return true
  }
  const buttons = popup.buttons?.map((button) => ({
    ...button,
    action: ANSWERED,
    args: { ...Object(button.args), ...page },
  }))
  showMessage(popup, { buttons, locked: true, values: [dueDate] })
  return true
}

/** True the first time on a day of the server's date. */
function popupOncePerDay({ type, timeStamp }: Reminder): boolean {
  const key = `popup-${type}`
  const today = asDay(timeStamp)
  try {
    if (sessionStorage.getItem(key) === today) return false
    sessionStorage.setItem(key, today)
  } catch {
    // without storage the player is asked at every login
  }
  return true
}

export type ReminderAnswer = RetailerPageRequest & { changeData?: boolean }

/** The player has pressed a button of a reminder, or closed its page. */
export async function respPopUpChangeData(answer: ReminderAnswer): Promise<void> {
  if (answer.changeData) await openPageReseller(answer)
  else if (answer.type === 'blocking') logoutAll()
  else await retailerValidate()
}
