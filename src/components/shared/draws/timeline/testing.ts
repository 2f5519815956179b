import type { Cue } from './Timeline'

/** Plays cues without waiting, those of one moment in their order. `nowMs` is where it stands. */
export function rehearse(cues: readonly Cue[]) {
  const waiting = [...cues].sort((one, other) => one.atMs - other.atMs)
  const run = { nowMs: 0, playUntil }

  function playUntil(ms: number) {
    while (waiting[0] && waiting[0].atMs <= ms) {
      const { atMs, show, sound } = waiting.shift()!
      run.nowMs = atMs
      show?.()
      sound?.()
    }
  }

  return run
}
