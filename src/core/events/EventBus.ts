const DEFAULT_PRIORITY = 999

/** What the listeners of one emit share. */
export interface EventBusControl {
  /** The emitter's answer function, if it gave one. */
  callback?: (answer?: unknown) => void
  /** Hands the event on to the next listener of the topic. */
  next: (value?: unknown) => void
  nextData: unknown
  /** True once a step has failed during this emit. */
  error: boolean
}

type Listener<Value> = (value: Value, control: EventBusControl, extra?: unknown) => void

type StepFunction<Value> = (
  value: Value,
  proceed: (value?: unknown) => void,
  fail: (error?: unknown) => void,
) => void

interface Subscription {
  listener: Listener<unknown>
  priority: number
  context: object | undefined
  steps: string[]
}

type AreSteps<
  Chain extends string,
  Step extends string,
> = Chain extends `${infer First}|${infer Rest}`
  ? First extends Step
    ? AreSteps<Rest, Step>
    : false
  : Chain extends Step
    ? true
    : false

/** A topic, or a topic followed by known steps; a misspelt step would silently skip the rest. */
type Chain<
  Text extends string,
  Topic extends string,
  Step extends string,
> = Text extends `${infer Event}|${infer Steps}`
  ? Event extends Topic
    ? AreSteps<Steps, Step> extends true
      ? Text
      : never
    : never
  : Text extends Topic
    ? Text
    : never

/**
 * Publish and subscribe, where the listeners of a topic form a chain: the one with the lowest
 * priority number runs, and decides with `next` whether the following one does. Named steps can be
 * put before a listener: "TOPIC|STEP-A|STEP-B".
 */
export class EventBus<Topic extends string = string, Step extends string = string> {
  private readonly topics = new Map<string, Subscription[]>()
  private readonly steps = new Map<string, { run: StepFunction<unknown>; context?: object }>()

  on<Value = unknown, const Text extends string = Topic>(
    topic: Text & Chain<Text, Topic, Step>,
    listener: Listener<Value>,
    priorityOrContext?: number | object,
    context?: object,
  ): void {
    if (!topic) {
      console.error('NO EventBus ON topic: |', topic, '|')
      return
    }
    const [name = '', ...steps] = topic.split('|')
    const subscriptions = this.topics.get(name) ?? []
    const own = typeof priorityOrContext === 'object' ? priorityOrContext : undefined
    subscriptions.push({
      listener: listener as Listener<unknown>,
      priority: (typeof priorityOrContext === 'number' && priorityOrContext) || DEFAULT_PRIORITY,
      context: context ?? own,
      steps,
    })
    subscriptions.sort((one, other) => one.priority - other.priority)
    this.topics.set(name, subscriptions)
  }

  /** Registers a step; the first registration of a name stays. */
  cmd<Value = unknown>(name: Step, step: StepFunction<Value>, context?: object): void {
    if (this.steps.has(name)) {
      console.error(`${name} ALREADY EXIST !`)
      return
    }
    this.steps.set(name, { run: step as StepFunction<unknown>, context })
  }

  emit(
    topic: Topic,
    data?: unknown,
    callback?: EventBusControl['callback'],
    extra?: unknown,
  ): this | undefined {
    if (!this.topics.has(topic)) return undefined

    let position = -1
    const control: EventBusControl = {
      callback,
      nextData: undefined,
      error: false,
      next: (value) => {
        position += 1
        control.nextData = value
        // Read afresh: a listener added while the chain waited takes part.
        const subscription = this.topics.get(topic)?.[position]
        if (subscription) this.run(subscription, data, control, extra)
      },
    }
    control.next()
    return this
  }

  private run(
    { steps, listener, context }: Subscription,
    data: unknown,
    control: EventBusControl,
    extra: unknown,
  ) {
    let index = -1
    const proceed = (value?: unknown) => {
      index += 1
      const step = this.steps.get(steps[index] ?? '')
      if (!step) {
        listener.call(context, value, control, extra)
        return
      }
      step.run.call(step.context, value, proceed, (error) => {
        control.error = true
        listener.call(context, error, control, extra)
      })
    }
    proceed(data)
  }
}
