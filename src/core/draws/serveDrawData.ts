import type { EventBusControl } from '../events/EventBus'
import { ZEVO_SERVICES } from '../endpoints'
import { PUBLIC_EVENTS_ZEVO } from '../events/publicEvents'
import { askGameService } from '../http/askGameService'
import { readAccepted, readList } from './drawAnswers'

const { COMMON_SERVICE } = PUBLIC_EVENTS_ZEVO

export type DrawRequest = Exclude<keyof typeof COMMON_SERVICE, 'BUS_EVENT'>

/** How one kind of request for draw data is answered. */
interface DrawDataService {
  request: DrawRequest
  ask: (requestData: object) => Promise<unknown>
  /** The part of the answer that the requester gets. It throws when there is none. */
  read: (answer: unknown) => unknown
}

/**
 * Answers requests on the common bus as long as the app lives. Beside its callback, a requester can
 * give a function that hears of a failure.
 */
export function serveDrawData(name: string, services: readonly DrawDataService[]): void {
  for (const { request, ask, read } of services) {
    const answer = async (
      requestData: object,
      { callback }: EventBusControl,
      fail: unknown,
    ): Promise<void> => {
      try {
        callback?.(read(await ask(requestData)))
      } catch (error) {
        if (typeof fail === 'function') fail(error)
        else console.warn(name, request, error)
      }
    }
    COMMON_SERVICE.BUS_EVENT.on<object>(COMMON_SERVICE[request], (...values) => {
      void answer(...values)
    })
  }
}

export function askDrawData(request: DrawRequest, data?: unknown): Promise<unknown> {
  return new Promise((resolve, reject) => {
    COMMON_SERVICE.BUS_EVENT.emit(COMMON_SERVICE[request], data, resolve, reject)
  })
}

/** The days of a month that have a Marbo draw. */
export const MARBO_CALENDAR = {
  ask: (month: object) => askGameService(ZEVO_SERVICES.MARBO.CALENDARIO_MENSILE, month),
  read(answer: unknown) {
    const accepted = readAccepted(answer)
    if (accepted.messaggio) throw new TypeError('a message came in place of the calendar')
    return readList(accepted, 'giorni')
  },
}

export const SERVER_TIME = {
  ask: () => askGameService(ZEVO_SERVICES.ZEVO.TIME_SERVER),
  read: (answer: unknown) => answer,
}
