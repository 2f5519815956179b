import { pathPattern, withoutJsonrest } from './Site'

export type Fault =
  /** Answers with this status and no data. */
  | { kind: 'status'; status: number }
  /** Cuts the connection; with `afterwards` the request is carried out first. */
  | { kind: 'cut'; afterwards?: boolean }
  /** The true answer, but late. */
  | { kind: 'late'; delayMs: number }
  /** Status 200 and this text, for instance something that is not JSON. */
  | { kind: 'text'; text: string }
  /** Status 200 and this data in place of the true answer. */
  | { kind: 'data'; data: unknown }
  /** Refuses with a word in `esito`, `messaggio` or both. */
  | { kind: 'refusal'; esito?: string; messaggio?: string }

interface ArmedFault {
  pattern: RegExp
  fault: Fault
  timesLeft: number
}

/** Faults that tests ask for, used up one request at a time. */
export class Faults {
  private armed: ArmedFault[] = []

  add(path: string, fault: Fault, times: number) {
    this.armed.push({ pattern: pathPattern(path), fault, timesLeft: times })
  }

  /** Whether a fault that was added for this path still waits for its request. */
  isArmed(path: string): boolean {
    const { source } = pathPattern(path)
    return this.armed.some(({ pattern }) => pattern.source === source)
  }

  take(path: string): Fault | undefined {
    const found = this.armed.find(({ pattern }) => pattern.test(withoutJsonrest(path)))
    if (!found) return undefined
    found.timesLeft -= 1
    if (found.timesLeft <= 0) this.armed = this.armed.filter((other) => other !== found)
    return found.fault
  }

  clear() {
    this.armed = []
  }
}
