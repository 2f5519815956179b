/** The present round of the show. What was asked or planned in an earlier one has no effect any more. */
export class ShowCycle {
  private round = new AbortController()
  private readonly planned = new Set<ReturnType<typeof setTimeout>>()

  get signal(): AbortSignal {
    return this.round.signal
  }

  /** Answers how to call it off. */
  later(work: () => void, pauseMs: number): () => void {
    const timer = setTimeout(() => {
      this.planned.delete(timer)
      work()
    }, pauseMs)
    this.planned.add(timer)
    return () => {
      clearTimeout(timer)
      this.planned.delete(timer)
    }
  }

  end(): void {
    this.round.abort()
    this.round = new AbortController()
    this.planned.forEach(clearTimeout)
    this.planned.clear()
  }
}
