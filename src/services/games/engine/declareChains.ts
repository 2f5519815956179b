import type { EventBus, EventBusControl } from '@/core/events/EventBus'

export type FinalListener = (value: unknown, control: EventBusControl) => void

const FINAL_LISTENERS = {
  none: () => {},
  /** Gives the emitter what the last step passed on. */
  answers: (value, { callback }) => callback?.(value),
  /** Tells the emitter only that the chain has ended. */
  acknowledges: (_, { callback }) => callback?.(),
  passesOn: (value, { next }) => next(value),
} satisfies Record<string, FinalListener>

/** What one view event of a game sets going. */
export interface CommandChain<Step extends string> {
  /** Run left to right, each with what the one before passed on. */
  steps?: readonly Step[]
  /** Runs after the last step, or at once after one that failed. */
  end?: keyof typeof FINAL_LISTENERS | FinalListener
  priority?: number
}

/** `heads` gives the topic of each event that `chains` names. */
export function declareChains<Topic extends string, Step extends string, Event extends string>(
  bus: EventBus<Topic, Step>,
  heads: Record<NoInfer<Event>, NoInfer<Topic>>,
  chains: Record<Event, CommandChain<NoInfer<Step>>>,
): void {
  for (const event of Object.keys(chains) as Event[]) {
    const { steps = [], end = 'none', priority } = chains[event]
    const listener = typeof end === 'function' ? end : FINAL_LISTENERS[end]
    // The table's type has checked head and steps; the bus can do that only for a literal text.
    ;(bus as unknown as EventBus).on([heads[event], ...steps].join('|'), listener, priority)
  }
}
