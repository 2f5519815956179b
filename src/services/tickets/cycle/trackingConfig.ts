import { isRecord } from '@/core/isRecord'

/** On Rome's wall clock, in digits. */
export interface TimeOfDay {
  hour: string
  minute: string
}

/** Seconds between a draw and the closing of its tickets; they count only while `status` is true. */
export interface Delay {
  status: boolean
  time: number | null
}

export interface TicketTrackingConfig {
  /** Minutes between two cycles. */
  activityStatusChecker: { interval: { time: number } }
  /** Days after its last draw for which a ticket is kept. */
  ticketExpiration: { time: number }
  /** Days for which an outcome that nobody has seen counts as new. */
  flagExpirations: { time: number }
  options: {
    MARBO: { delay: Delay }
    DIECIEMARBO: { MARBO: { delay: Delay }; FREQUENTE: { delay: Delay } }
    DORABELLA: { delay: Delay }
  }
  extractions: {
    MARBO: { time: TimeOfDay }
    /** Null when the document dates from before the game had two draws a day. */
    DORABELLA: Record<'day' | 'night', { time: TimeOfDay }> | null
  }
  technicalTrackingStatus: boolean
  globalOnlineSendNotifications: boolean
  globalOnlineBackupStatus: boolean
}

const AFTER_MARBO = { delay: { status: true, time: 2400 } }

export const modelDefaultConfig: TicketTrackingConfig = {
  activityStatusChecker: { interval: { time: 1 } },
  ticketExpiration: { time: 30 },
  flagExpirations: { time: 7 },
  options: {
    MARBO: AFTER_MARBO,
    DIECIEMARBO: { MARBO: AFTER_MARBO, FREQUENTE: { delay: { status: false, time: null } } },
    DORABELLA: { delay: { status: true, time: 600 } },
  },
  extractions: {
    MARBO: { time: { hour: '20', minute: '00' } },
    DORABELLA: {
      day: { time: { hour: '13', minute: '30' } },
      night: { time: { hour: '20', minute: '30' } },
    },
  },
  technicalTrackingStatus: true,
  globalOnlineSendNotifications: true,
  globalOnlineBackupStatus: true,
}

/** What is missing or makes no sense takes the built-in value: null days would expire every ticket. */
export function readTrackingConfig(document: unknown): TicketTrackingConfig {
  const config = completed(modelDefaultConfig, document) as TicketTrackingConfig
  const dorabella = memberOf(memberOf(document, 'extractions'), 'DORABELLA')
  if (isRecord(dorabella) && !(dorabella.day && dorabella.night)) {
    config.extractions.DORABELLA = null
  }
  return config
}

function completed(builtIn: unknown, received: unknown, isDelay = false): unknown {
  if (isRecord(builtIn)) {
    return Object.fromEntries(
      Object.keys(builtIn).map((name) => [
        name,
        completed(builtIn[name], memberOf(received, name), isDelay || name === 'delay'),
      ]),
    )
  }
  if (typeof builtIn === 'boolean') return typeof received === 'boolean' ? received : builtIn
  const text = String(received)
  if (typeof builtIn === 'string') return /^\d\d?$/.test(text) ? text : builtIn
  if (isDelay && text === '0') return 0
  return Number(text) > 0 ? Number(text) : builtIn
}

function memberOf(record: unknown, name: string): unknown {
  return isRecord(record) ? record[name] : undefined
}
