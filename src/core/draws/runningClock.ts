/**
 * Goes on from a moment that the server gave, in whole seconds. It measures instead of counting
 * ticks: a sleeping phone stops our timers.
 */
export function runningClock(startMs: number): () => number {
  const startedAt = Date.now()
  return () => startMs + Math.round((Date.now() - startedAt) / 1000) * 1000
}
