const LONGEST_TICK_MS = 10_000

/**
 * For a timer of one second: tells at each tick whether the phone has slept since the one before.
 * What was planned for later stood still, too, and is late.
 */
export function sleepWatch(): () => boolean {
  let lastTickMs = Date.now()
  return () => {
    const passedMs = Date.now() - lastTickMs
    lastTickMs += passedMs
    return passedMs > LONGEST_TICK_MS
  }
}
