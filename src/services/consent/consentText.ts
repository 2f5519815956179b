/** A category with its state: 1 given, 0 refused, -1 not asked. */
export type CategoryState = readonly [category: string, state: number]

/** What holds before anybody has been asked. */
const DEFAULT_STATES: Readonly<Record<string, number>> = { C0001: 1, C0003: -1, C0005: -1 }

export function defaultConsentText(categories: readonly string[]): string {
  return consentText(categories.map((category) => [category, DEFAULT_STATES[category] ?? 0]))
}

/** All consents as one text, "C0001:1,C0002:0", which the trackers read. */
export function consentText(states: readonly CategoryState[]): string {
  return states.map(([category, state]) => `${category}:${state}`).join()
}

export function allowedBy(text: string) {
  const analytics = text.includes('C0002:1')
  return { analytics, profiling: analytics && text.includes('C0004:1') }
}
