import type { EventBus } from '@/core/events/EventBus'
import { logInfo } from '@/core/Logger'

/** Runs the following step of the chain. */
export type Next<Value = void> = (value: Value) => void

/** One step of a chain. If it calls neither `next` nor `fail`, the chain ends without an answer. */
type ModuleCommand = (data: never, next: Next<unknown>, fail: () => void) => void

/** A step that does its work and hands on what it was given. */
export function passingData<Data>(work: (data: Data) => void) {
  return (data: Data, next: Next<Data>): void => {
    work(data)
    next(data)
  }
}

/** A step that does its work and lets the chain go on without a value. */
export function passingNothing<Data>(work: (data: Data) => void) {
  return (data: Data, next: Next): void => {
    work(data)
    next()
  }
}

/** A step that hands on what its work gives. */
export function passingResult<Data, Result>(work: (data: Data) => Result) {
  return (data: Data, next: Next<Result>): void => next(work(data))
}

/** Makes one sub-module's steps known to its game's chains. */
export function registerModule<Step extends string>(
  bus: Pick<EventBus<string, Step>, 'cmd'>,
  logPrefix: string,
  steps: Record<Step, ModuleCommand>,
): void {
  logInfo(logPrefix, 'init')
  for (const name of Object.keys(steps) as Step[]) bus.cmd(name, steps[name])
}
