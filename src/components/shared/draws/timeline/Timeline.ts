/** A moment of a show. */
export interface Cue {
  /** From the start of the show, at its own pace. */
  atMs: number
  /** Changes what stands on the screen; also applied when a jump passes over it. */
  show?: () => void
  /** Only for those who are there at that moment: a jump leaves it out. */
  sound?: () => void
}

/** After a pause of the whole page, such as the background, a show goes on where it stood. */
const LATE_MS = 500
const LATE_STEP_MS = 33
/** So often it looks at the clock, also when no cue is due: only then does it notice such a pause. */
const LOOK_MS = 250
const FRAME_MS = 17

/**
 * Plays a list of cues. What moves on the screen is left to the style sheets; it follows the pause
 * and the pace as long as it lies in the stage. Between two cues our scripts rest: with work in every
 * frame, a slow phone would drop some.
 */
export class Timeline {
  private readonly cues: readonly Cue[]
  private next = 0
  private timeMs = 0
  private pace = 1
  private timer: ReturnType<typeof setTimeout> | undefined
  private lastLookMs = 0

  constructor(
    cues: readonly Cue[],
    private readonly stage: () => HTMLElement | null = () => null,
  ) {
    // Cues of the same moment keep their order.
    this.cues = [...cues].sort((one, other) => one.atMs - other.atMs)
  }

  get isPlaying(): boolean {
    return this.timer !== undefined
  }

  play(): void {
    if (this.isPlaying || this.hasEnded) return
    this.lastLookMs = performance.now()
    this.lookLater()
    for (const movement of this.movements()) {
      if (movement.playState === 'paused') movement.play()
    }
  }

  pause(): void {
    if (!this.isPlaying) return
    this.advance()
    this.stop()
    for (const movement of this.movements()) movement.pause()
  }

  /** For good, when the show is left; what stands on the screen stays. */
  stop(): void {
    clearTimeout(this.timer)
    this.timer = undefined
  }

  setPace(pace: number): void {
    if (this.isPlaying) this.advance()
    this.pace = pace
    this.keepPace()
    if (this.isPlaying) this.lookLater()
  }

  /** To the state of a later moment; whether the show plays stays as it is. */
  jumpTo(timeMs: number): void {
    this.lastLookMs = performance.now()
    this.timeMs = timeMs
    for (const { show } of this.takeDue()) show?.()
    if (this.hasEnded) this.stop()
    if (this.isPlaying) this.lookLater()
  }

  private get hasEnded(): boolean {
    return this.next === this.cues.length
  }

  private lookLater(longestMs = LOOK_MS): void {
    const nextAtMs = this.cues[this.next]?.atMs ?? 0
    const dueInMs = Math.ceil((nextAtMs - this.timeMs) / this.pace)
    clearTimeout(this.timer)
    this.timer = setTimeout(() => this.look(), Math.min(dueInMs, longestMs))
  }

  private look(): void {
    this.advance()
    const isCueDue = (this.cues[this.next]?.atMs ?? 0) <= this.timeMs
    for (const { show, sound } of this.takeDue()) {
      show?.()
      sound?.()
      if (!this.isPlaying) return // a cue has ended the show
    }
    if (this.hasEnded) return this.stop()
    if (this.pace !== 1) this.keepPace()
    // What a cue has brought is there with the next frame, and then has to learn the pace.
    this.lookLater(isCueDue && this.pace !== 1 ? FRAME_MS : LOOK_MS)
  }

  private advance(): void {
    const nowMs = performance.now()
    const passedMs = nowMs - this.lastLookMs
    this.lastLookMs = nowMs
    this.timeMs += (passedMs > LATE_MS ? LATE_STEP_MS : passedMs) * this.pace
  }

  private *takeDue(): Generator<Cue> {
    for (let cue = this.cues[this.next]; cue && cue.atMs <= this.timeMs;) {
      this.next += 1
      yield cue
      cue = this.cues[this.next]
    }
  }

  private keepPace(): void {
    for (const movement of this.movements()) {
      if (movement.playbackRate !== this.pace) movement.updatePlaybackRate(this.pace)
    }
  }

  private movements(): Animation[] {
    return this.stage()?.getAnimations?.({ subtree: true }) ?? []
  }
}
