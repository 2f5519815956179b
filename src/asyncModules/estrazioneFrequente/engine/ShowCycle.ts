/** The present round of the show. What was asked in an earlier one has no effect any more. */
export class ShowCycle {
  private round = new AbortController()

  get signal(): AbortSignal {
    return this.round.signal
  }

  end(): void {
    this.round.abort()
    this.round = new AbortController()
  }
}
