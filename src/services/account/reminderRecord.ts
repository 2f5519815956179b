import { type Moment, toDateTime } from '@/core/dates/dateTime'
import { listOf, textOf } from '@/core/http/readXml'
import { isRecord } from '@/core/isRecord'
import { fillPlaceholders, type InfoText, type MessageEntry, ZEVO_MESSAGES } from '@/core/messages'

type BlockingKind = 'blocking' | 'no_blocking'

/** What the retailer asks the player to do about the gaming account. */
export interface Reminder {
  type: string
  blocking: BlockingKind
  /** "DD/MM/YYYY" */
  dueDate: string
  /** 0: only listed. 2: the retailer's page opens by itself. Others above 0: a popup asks. */
  visibilityFlag: number
  /** The server's date and time. */
  timeStamp: string
  /** Missing for kinds without a line of their own. */
  message?: InfoText & { url: string; openTarget: string }
}

/** The retailer's pages by reminder kind. */
export type ReminderPages = Readonly<Record<string, unknown>>

/** Empty unless the service answered "OK". */
export function readReminders(answer: unknown, pages: ReminderPages): Reminder[] {
  if (!isRecord(answer) || answer.esito !== 'OK') return []
  const timeStamp = textOf(answer.timestamp)
  return listOf<unknown>(answer.reminders)
    .filter(isRecord)
    .map((received) => {
      const type = textOf(received.type)
      const blocking = textOf(received.blocking) === '1' ? 'blocking' : 'no_blocking'
      const dueDate = asDay(textOf(received.dueDate))
      const visibilityFlag = Number(received.visibilityFlag) || 0
      const message = listMessage(type, blocking, dueDate, pages)
      return { type, blocking, dueDate, visibilityFlag, timeStamp, ...(message && { message }) }
    })
}

function listMessage(
  type: string,
  blocking: BlockingKind,
  dueDate: string,
  pages: ReminderPages,
): Reminder['message'] {
  const texts: Record<string, InfoText> = ZEVO_MESSAGES.LOGIN.REMINDERS
  const text = Object.hasOwn(texts, type) ? texts[type] : undefined
  if (!text || !(type in pages)) return undefined
  return {
    ...text,
    desc: fillPlaceholders(text.desc, [dueDate]),
    url: reminderPage(pages, type, blocking),
    openTarget: textOf(pages._openTarget),
  }
}

/** "" when the retailer has no such page. */
export function reminderPage(pages: ReminderPages, type: string, blocking: BlockingKind): string {
  const page = pages[type]
  return isRecord(page) ? textOf(page[blocking]) : ''
}

/** The popup of a reminder; the last day has words of its own. */
export function reminderPopup({
  type,
  blocking,
  dueDate,
  timeStamp,
}: Reminder): MessageEntry | undefined {
  const popups: Record<string, Partial<Record<BlockingKind, MessageEntry>>> = ZEVO_MESSAGES.LOGIN
    .POPUPS
  const popup = Object.hasOwn(popups, type) ? popups[type]?.[blocking] : undefined
  if (!popup?.desc2) return popup

  const today = toDateTime(timeStamp).startOf('day')
  const isLastDay = today.minus({ days: popup.checkDay }).toFormat('dd/MM/yyyy') === dueDate
  return isLastDay ? { ...popup, desc: popup.desc2, buttons: popup.buttons2 } : popup
}

/** "DD/MM/YYYY", or "" for what is no date. */
export function asDay(moment: Moment): string {
  return toDateTime(moment).toFormat('dd/MM/yyyy')
}
