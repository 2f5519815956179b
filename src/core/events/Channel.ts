export type EventValues<Events, Event extends keyof Events> = Events[Event] extends unknown[]
  ? Events[Event]
  : never

export type Handler<Events, Event extends keyof Events> = (
  ...values: EventValues<Events, Event>
) => void

/** Publish and subscribe: at once, in the order of registration, and an unheard event is lost. */
export class Channel<Events> {
  private readonly handlers = new Map<keyof Events, Handler<Events, never>[]>()

  on<Event extends keyof Events>(event: Event, handler: Handler<Events, Event>): void {
    const registered = this.handlers.get(event) ?? []
    this.handlers.set(event, [...registered, handler])
  }

  off<Event extends keyof Events>(event: Event, handler: Handler<Events, Event>): void {
    const left = (this.handlers.get(event) ?? []).filter((registered) => registered !== handler)
    if (left.length) this.handlers.set(event, left)
    else this.handlers.delete(event)
  }

  emit<Event extends keyof Events>(event: Event, ...values: EventValues<Events, Event>): void {
    for (const handler of this.handlers.get(event) ?? []) {
      ;(handler as (...values: unknown[]) => void)(...values)
    }
  }

  /** How many handlers wait on the whole channel; a screen that is left must not leave any. */
  get size(): number {
    return [...this.handlers.values()].reduce((count, handlers) => count + handlers.length, 0)
  }
}
