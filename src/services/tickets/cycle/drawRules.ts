import { toDateTime, type DateTime } from '@/core/dates/dateTime'
import type { Delay, TicketTrackingConfig, TimeOfDay } from './trackingConfig'

// A rule is made once for a whole list, so that judging a ticket only compares numbers.

/** The draws that are over at a time of day. "TIED" is 10eMarbo played on the Marbo draw. */
type TimedKind = 'MARBO' | 'TIED' | 'DORABELLA_DAY' | 'DORABELLA_NIGHT'

interface FiveMinuteDraw {
  kind: 'FREQUENTE'
  /** Any moment of the draw's day. */
  dayMs: number
  progressive: number
}

/** The draw that a ticket waits for. One of the kind "UNKNOWN" stays pending until it expires. */
export type AwaitedDraw = {
  lastDrawMs: number
  /** For a receipt that doesn't tell when its last draw is: by then it is over. */
  endsByMs?: number
} & ({ kind: TimedKind | 'IMMEDIATA' | 'UNKNOWN' } | FiveMinuteDraw)

/** The five-minute draw that is taking plays. */
interface NextCollection {
  dataRaccolta: number
  progressivoGiornaliero: number
}

/** The time rule: a draw is over once its hour and its game's delay have passed, or its day has. */
export function coreExtractionController(now: DateTime, config: TicketTrackingConfig) {
  const { extractions, options } = config
  const today = dayOf(now)
  const isOverToday = ({ hour, minute }: TimeOfDay, { status, time }: Delay) => {
    const drawAt = now.startOf('day').set({ hour: Number(hour), minute: Number(minute) })
    return now.startOf('second') > drawAt.plus({ seconds: status ? (time ?? 0) : 0 })
  }
  const overToday: Partial<Record<AwaitedDraw['kind'], boolean>> = {
    MARBO: isOverToday(extractions.MARBO.time, options.MARBO.delay),
    TIED: isOverToday(extractions.MARBO.time, options.DIECIEMARBO.MARBO.delay),
    ...(extractions.DORABELLA && {
      DORABELLA_DAY: isOverToday(extractions.DORABELLA.day.time, options.DORABELLA.delay),
      DORABELLA_NIGHT: isOverToday(extractions.DORABELLA.night.time, options.DORABELLA.delay),
    }),
  }

  return ({ kind, lastDrawMs }: AwaitedDraw): boolean => {
    const isOver = overToday[kind]
    return isOver !== undefined && lastDrawMs < (isOver ? today.endMs : today.startMs)
  }
}

export function fiveMinuteRule({ dataRaccolta, progressivoGiornaliero }: NextCollection) {
  const day = dayOf(toDateTime(dataRaccolta))
  const justRun = progressivoGiornaliero - 1

  return ({ dayMs, progressive }: FiveMinuteDraw): 'over' | 'justRun' | 'toCome' => {
    if (dayMs < day.startMs) return 'over'
    if (dayMs >= day.endMs) return 'toCome'
    if (progressive === justRun) return 'justRun'
    return progressive < justRun ? 'over' : 'toCome'
  }
}

function dayOf(moment: DateTime) {
  const start = moment.startOf('day')
  return { startMs: start.toMillis(), endMs: start.plus({ days: 1 }).toMillis() }
}
