import { PUBLIC_EVENTS_ZEVO } from '../events/publicEvents'

const { GLOBAL } = PUBLIC_EVENTS_ZEVO

/** Runs with every validated retailer session: only then can requests name retailer and account. */
export function startWithSession(name: string, priority: number, start: () => void): void {
  GLOBAL.BUS_EVENT.on(
    GLOBAL.viewEmit_paramsForServiceZEVOReady,
    (_value, control) => {
      control.next()
      try {
        start()
      } catch (error) {
        console.warn(name, 'start', error) // the session goes on without this countdown
      }
    },
    priority,
  )
}
