import type { DateTime } from '../dates/dateTime'
import { Logger } from '../Logger'
import { isInWindow, isOnWeekday, isWeekdayList } from './dateRule'

/** When a configured item shows. It comes from the operator's documents, so any member may be odd. */
export interface SchedulerSettings {
  enabled?: unknown
  /** Ties the item to the Varur Ezaz; nothing else counts then. */
  dieciEMarboHH?: { comingSoon?: unknown; timeToShow?: unknown; default?: unknown } | null
  /** DD/MM/YYYY */
  dataInizio?: unknown
  dataFine?: unknown
  /** HH:mm */
  oraInizio?: unknown
  oraFine?: unknown
  /** Numbers from 0, Sunday, to 6. */
  giorniSettimanali?: unknown
  mode?: unknown
  logged?: unknown
  firstLogged?: unknown
}

/** What the root view knows about this moment. */
export interface SchedulerContent {
  /** The server's time; no item with a window shows before it is known. */
  timestamp?: DateTime | null
  isFirstLogged?: boolean | string | null
  isLogged?: boolean
  comingSoon10eMarbo?: boolean
  timeToShow10eMarbo?: boolean
}

export class Scheduler {
  static scheduleFilter(
    scheduler: SchedulerSettings | null | undefined,
    content: SchedulerContent,
  ): boolean {
    return Scheduler.schedule(
      scheduler,
      content.timestamp,
      content.isFirstLogged,
      content.isLogged,
      content.comingSoon10eMarbo,
      content.timeToShow10eMarbo,
    )
  }

  static schedule(
    scheduler: SchedulerSettings | null | undefined,
    timestamp: SchedulerContent['timestamp'],
    isFirstLogged: SchedulerContent['isFirstLogged'],
    isLogged = false,
    comingSoon10eMarbo = false,
    timeToShow10eMarbo = false,
  ): boolean {
    if (!scheduler?.enabled) return report(true, { enabled: false })

    if (scheduler.dieciEMarboHH) {
      const isShown = check10eMarboTime(
        scheduler.dieciEMarboHH,
        comingSoon10eMarbo,
        timeToShow10eMarbo,
      )
      return report(isShown, { comingSoon10eMarbo, timeToShow10eMarbo })
    }

    if (!isWeekdayList(scheduler.giorniSettimanali)) {
      Logger.log('Scheduler', 'giorniSettimanali must be a list of numbers such as [1,2,3]')
    }
    const rules = {
      window: Boolean(timestamp && isInWindow(scheduler, timestamp)),
      weekday: Boolean(timestamp && isOnWeekday(scheduler.giorniSettimanali, timestamp)),
      logged: passesLoginRule(scheduler.logged, isLogged),
      firstLogged: passesLoginRule(scheduler.firstLogged, isFirstLogged),
    }
    return report(!Object.values(rules).includes(false), rules)
  }
}

function report(isShown: boolean, rules: Record<string, boolean>): boolean {
  Logger.log('Scheduler', isShown ? 'shown' : 'hidden', rules)
  return isShown
}

function check10eMarboTime(
  rule: NonNullable<SchedulerSettings['dieciEMarboHH']>,
  isComingSoon: boolean,
  isOn: boolean,
): boolean {
  if (rule.timeToShow) return isOn
  if (rule.comingSoon) return isComingSoon
  return Boolean(rule.default) && !isComingSoon && !isOn
}

/** A wanted state that is neither a flag nor the text of one is never met. */
function passesLoginRule(wanted: unknown, actual: boolean | string | null | undefined): boolean {
  if (wanted === undefined || wanted === null || wanted === '') return true
  if (Array.isArray(wanted) && wanted.length === 0) return true
  const wantedFlag = readFlag(wanted)
  return wantedFlag !== undefined && wantedFlag === readFlag(actual ?? false)
}

function readFlag(value: unknown): boolean | undefined {
  if (value === true || value === 'true') return true
  if (value === false || value === 'false') return false
  return undefined
}
