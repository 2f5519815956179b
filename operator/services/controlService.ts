/*
 * Turns HTTP requests into commands to the operator: setting the time, ordering draws, faults and
 * outcomes, changing documents, ending sessions, resetting. Handlers check the shape of their
 * input first and answer 400 with a hint when it is wrong. Commands that may still fail on the
 * value itself run through a wrapper that turns a thrown error into the same kind of 400. Those
 * that can move the clock answer with the time that now holds.
 */
import { json } from '../answers'
import type { Fault } from '../Faults'
import type { Operator } from '../Operator'
import { OUTCOMES, type Outcome } from '../Slip'
import { drawSoon, SOON_GAMES } from './draws/drawSoon'

/** The addresses by which tests and curious people steer the operator. */
export function controlService(operator: Operator) {
  const state = () => ({ now: operator.clock.now() })

  operator.answer('GET', '/operator/clock', state)

  operator.answer('POST', '/operator/clock', ({ fields }) => {
    const { now } = fields
    if (typeof now !== 'number' && typeof now !== 'string') return wrong('now is ms or ISO text')
    return attempt(() => {
      operator.clock.set(now)
      return state()
    })
  })

  operator.answer('POST', '/operator/draw-soon', ({ fields: { game } }) => {
    // The list holds the own keys of the table of games, so an inherited name such as 'toString'
    // is turned away here.
    if (typeof game !== 'string' || !SOON_GAMES.includes(game)) {
      return wrong(`game is one of: ${SOON_GAMES.join(', ')}`)
    }
    return attempt(() => {
      drawSoon(operator, game)
      return state()
    })
  })

  operator.answer('POST', '/operator/fail', ({ fields }) => {
    // Whatever is left after path and times is taken as the fault itself, so its kind and value
    // sit beside them in the same body. Without times the fault is ordered once.
    const { path, times = 1, ...fault } = fields
    if (typeof path !== 'string' || typeof times !== 'number') return wrong('needed: path, kind')
    if (!isFault(fault)) return wrong(`kind, with its value: ${Object.keys(FAULTS).join(', ')}`)
    return attempt(() => operator.fail(path, fault, times))
  })

  operator.answer('GET', '/operator/requests', ({ query }) => operator.requests.list(query.path))

  operator.answer('POST', '/operator/document', ({ fields }) => {
    const { name, change } = fields
    if (typeof name !== 'string') return wrong('needed: name, change')
    return attempt(() => operator.changeDocument(name, change))
  })

  operator.answer('POST', '/operator/outcomes', ({ fields: { next } }) => {
    if (!areOutcomes(next)) return wrong(`next is a list of: ${OUTCOMES.join(', ')}`)
    operator.slips.orderOutcomes(next)
    return {}
  })

  operator.answer('POST', '/operator/end-sessions', () => {
    operator.accounts.endSessions()
    return {}
  })

  operator.answer('POST', '/operator/reset', () => {
    operator.reset()
    return state()
  })
}

const wrong = (problem: string) => json({ problem }, 400)

/**
 * An action without a result is answered with an empty object. The catch sees what is thrown
 * synchronously, so an action must not return a promise that may reject.
 */
function attempt(action: () => unknown) {
  try {
    return action() ?? {}
  } catch (error) {
    return wrong(String(error))
  }
}

/** Whether a fault of each kind has the value that it needs. */
const FAULTS: Record<Fault['kind'], (fault: Record<string, unknown>) => boolean> = {
  status: ({ status }) => typeof status === 'number' && status >= 200 && status < 600,
  cut: () => true,
  late: ({ delayMs }) => typeof delayMs === 'number',
  text: ({ text }) => typeof text === 'string',
  // Presence is enough: data may be null and still count.
  data: (fault) => 'data' in fault,
  refusal: () => true,
}

/**
 * An empty list passes, since there is no element to fail the test.
 */
function areOutcomes(value: unknown): value is Outcome[] {
  return Array.isArray(value) && value.every((one) => OUTCOMES.includes(one as Outcome))
}

function isFault(value: Record<string, unknown>): value is Record<string, unknown> & Fault {
  const kind = value.kind as Fault['kind']
  // The own-key test guards the call after it: with a missing or inherited kind there would be no
  // check of ours to run.
  return Object.hasOwn(FAULTS, kind) && FAULTS[kind](value)
}
