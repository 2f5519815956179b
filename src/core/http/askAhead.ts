/** Documents that are on their way before the step that reads them has its turn. */
const answers = new Map<string, Promise<unknown>>()

/** The address is that of `takeAnswer`, without a time that keeps caches out. */
export function askAhead(address: string, ask: () => Promise<unknown>): void {
  const answer = ask()
  answer.catch(() => {}) // whoever takes it hears of the failure
  answers.set(address, answer)
}

/** What was asked ahead, once; anything else is asked for now. */
export function takeAnswer<Answer>(address: string, ask: () => Promise<Answer>): Promise<Answer> {
  const answer = answers.get(address) as Promise<Answer> | undefined
  answers.delete(address)
  return answer ?? ask()
}

export function dropAnswers(): void {
  answers.clear()
}
