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
const LATE_FRAME_MS = 500
const LATE_STEP_MS = 33

/**
 * Plays a list of cues from the screen's own frames. What moves on the screen is left to the style
 * sheets; it follows the pause and the pace as long as it lies in the stage.
 */
export class Timeline {
  private readonly cues: readonly Cue[]
  private next = 0
  private timeMs = 0
  private pace = 1
  private frame: number | undefined
  private lastFrameMs: number | undefined

  constructor(
    cues: readonly Cue[],
    private readonly stage: () => HTMLElement | null = () => null,
  ) {
    // Cues of the same moment keep their order.
    this.cues = [...cues].sort((one, other) => one.atMs - other.atMs)
  }

  get isPlaying(): boolean {
    return this.frame !== undefined
  }

  play(): void {
    if (this.isPlaying || this.hasEnded) return
    this.lastFrameMs = undefined
    this.frame = requestAnimationFrame(this.follow)
    for (const movement of this.movements()) {
      if (movement.playState === 'paused') movement.play()
    }
  }

  pause(): void {
    if (!this.isPlaying) return
    this.stop()
    for (const movement of this.movements()) movement.pause()
  }

  /** For good, when the show is left; what stands on the screen stays. */
  stop(): void {
    if (this.frame !== undefined) cancelAnimationFrame(this.frame)
    this.frame = undefined
  }

  setPace(pace: number): void {
    this.pace = pace
    this.keepPace()
  }

  /** To the state of a later moment; whether the show plays stays as it is. */
  jumpTo(timeMs: number): void {
    this.timeMs = timeMs
    for (const { show } of this.takeDue()) show?.()
    if (this.hasEnded) this.stop()
  }

  private get hasEnded(): boolean {
    return this.next === this.cues.length
  }

  private readonly follow = (nowMs: number) => {
    const passedMs = nowMs - (this.lastFrameMs ?? nowMs)
    this.lastFrameMs = nowMs
    this.timeMs += (passedMs > LATE_FRAME_MS ? LATE_STEP_MS : passedMs) * this.pace
    this.frame = requestAnimationFrame(this.follow)
    for (const { show, sound } of this.takeDue()) {
      show?.()
      sound?.()
      if (!this.isPlaying) return // a cue has ended the show
    }
    if (this.hasEnded) this.stop()
    if (this.pace !== 1) this.keepPace()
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
