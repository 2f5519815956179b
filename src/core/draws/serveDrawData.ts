import type { EventBusControl } from '../events/EventBus'
import { ZEVO_SERVICES } from '../endpoints'
import { PUBLIC_EVENTS_ZEVO } from '../events/publicEvents'
import { whileWaiting } from '../waiting'
import { askGameService } from '../http/askGameService'
import { readAccepted, readList } from './drawAnswers'
import { untilAborted } from './untilAborted'

const { COMMON_SERVICE } = PUBLIC_EVENTS_ZEVO
type CommonEvents = Omit<typeof COMMON_SERVICE, 'BUS_EVENT'>

/** How one kind of request for draw data is answered. */
interface DrawDataService {
  event: CommonEvents[keyof CommonEvents]
  ask: (requestData: object) => Promise<unknown>
  /** The part of the answer that the requester gets. It throws when there is none. */
  read: (answer: unknown) => unknown
  /** Works without the loading message. */
  isSilent?: boolean
  /** The requester hears of a failure; the others keep what they show. */
  tellsFailure?: boolean
}

/**
 * Answers requests on the common bus as long as the app lives. Beside its callback, a requester gives
 * a function that hears of a failure, or a signal that ends the request.
 */
export function serveDrawData(name: string, services: readonly DrawDataService[]): void {
  for (const service of services) {
    COMMON_SERVICE.BUS_EVENT.on<object>(service.event, (requestData, control, extra) => {
      void answerRequest(`${name} ${service.event}`, service, requestData, control, extra)
    })
  }
}

async function answerRequest(
  name: string,
  { ask, read, isSilent, tellsFailure }: DrawDataService,
  requestData: object,
  control: EventBusControl,
  extra: unknown,
): Promise<void> {
  const signal = extra instanceof AbortSignal ? extra : undefined
  const send = () => {
    const answer = ask(requestData).catch((error: unknown) => {
      if (tellsFailure && typeof extra === 'function') extra()
      throw error
    })
    return signal ? untilAborted(answer, signal) : answer
  }
  try {
    const answer = await (isSilent ? send() : whileWaiting(send))
    control.callback?.(read(answer))
  } catch (error) {
    if (!signal?.aborted) console.warn(name, error)
  }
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
  tellsFailure: true,
}
