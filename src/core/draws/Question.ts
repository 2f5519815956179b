/**
 * One question to the server that can be asked again and again. At most one repetition is pending,
 * and an answer that a later one has overtaken is dropped.
 */
export class Question<Answer> {
  private repetition: ReturnType<typeof setTimeout> | undefined
  private asked = 0
  private answered = 0

  constructor(
    /** Names the question in the log. */
    private readonly name: string,
    private readonly request: () => Promise<Answer>,
    /** Gets null for a failure; returns the seconds after which to ask again, if at all. */
    private readonly take: (answer: Answer | null) => number | void,
  ) {}

  get isOpen(): boolean {
    return this.repetition !== undefined || this.answered < this.asked
  }

  ask(): void {
    this.cancelRepetition()
    this.asked += 1
    void this.settle(this.asked)
  }

  private async settle(number: number): Promise<void> {
    const answer = await this.request().catch((error: unknown) => {
      console.warn(this.name, error)
      return null
    })
    if (number < this.answered) return
    this.answered = number
    this.cancelRepetition()
    const waitSeconds = this.take(answer)
    if (waitSeconds) this.repetition = setTimeout(() => this.ask(), waitSeconds * 1000)
  }

  private cancelRepetition(): void {
    clearTimeout(this.repetition)
    this.repetition = undefined
  }
}
