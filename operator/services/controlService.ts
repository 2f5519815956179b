import { json } from '../answers'
import type { Fault } from '../Faults'
import type { Operator } from '../Operator'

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

  operator.answer('POST', '/operator/fail', ({ fields }) => {
    const { path, times = 1, ...fault } = fields
    if (typeof path !== 'string' || typeof times !== 'number') return wrong('needed: path, kind')
    if (!isFault(fault)) return wrong(`kind is one of ${FAULT_KINDS.join(', ')}`)
    operator.fail(path, fault, times)
    return {}
  })

  operator.answer('GET', '/operator/requests', ({ query }) => operator.requests.list(query.path))

  operator.answer('POST', '/operator/document', ({ fields }) => {
    if (typeof fields.name !== 'string') return wrong('needed: name, change')
    const { name, change } = fields
    return attempt(() => operator.changeDocument(name, change))
  })

  operator.answer('POST', '/operator/reset', () => {
    operator.reset()
    return state()
  })
}

const wrong = (problem: string) => json({ problem }, 400)

function attempt(action: () => unknown) {
  try {
    return action() ?? {}
  } catch (error) {
    return wrong(String(error))
  }
}

const FAULT_KINDS: readonly unknown[] = [
  'status',
  'cut',
  'late',
  'text',
  'data',
  'refusal',
] satisfies Fault['kind'][]

function isFault(value: object): value is Fault {
  return 'kind' in value && FAULT_KINDS.includes(value.kind)
}
