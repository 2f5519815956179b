import type { CommandChain } from './declareChains'

type AnyStep = (data: never, ...rest: never[]) => void

type Taken<Step> = Step extends (data: infer Data, ...rest: never[]) => void ? Data : never

/** Nothing follows a step that has no `next`. */
type HandedOn<Step extends AnyStep> =
  Parameters<Step> extends [unknown, (value: infer Value) => void, ...unknown[]]
    ? [Value] extends [void]
      ? undefined
      : Value
    : never

/** The names of a chain, with `never` in place of a step that cannot take what it is given. */
type Linked<Steps extends Record<string, AnyStep>, Given, Names> = Names extends readonly [
  infer Name extends keyof Steps,
  ...infer Rest,
]
  ? readonly [
      [Given] extends [Taken<Steps[Name]>] ? Name : never,
      ...Linked<Steps, HandedOn<Steps[Name]>, Rest>,
    ]
  : Names

type LinkedChains<Steps extends Record<string, AnyStep>, Events, Chains> = {
  [Event in keyof Chains & keyof Events]: Chains[Event] extends { steps: infer Names }
    ? { steps: Linked<Steps, DataOf<Events[Event]>, Names> }
    : unknown
}

type DataOf<Values> = Values extends readonly []
  ? undefined
  : Values extends readonly [(infer Data)?, ...unknown[]]
    ? Data
    : never

/**
 * Gives the table back as it is. It compiles only if each step takes what the one before hands on,
 * and the first one what the event carries: `linkedChains<Steps, GameEvents>()({ … })`.
 */
export function linkedChains<Steps extends Record<string, AnyStep>, Events>() {
  type Table = { [Event in keyof Events]?: CommandChain<keyof Steps & string> }
  return <const Chains extends Table>(chains: Chains & LinkedChains<Steps, Events, Chains>) =>
    chains as Chains
}
