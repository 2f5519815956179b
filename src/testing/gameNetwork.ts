import { vi } from 'vitest'

/** The answer of a request that is lost on the way. */
export const CUT = Symbol('cut')

export const ok = (members: object = {}) => ({ esito: 'OK', messaggio: null, ...members })
export const word = (messaggio: string, members = {}) => ok({ messaggio, ...members })
export const REFUSED = { esito: 'KO', messaggio: 'RIFIUTATA' }

/** By a piece of the address; the first that fits answers. A function gets the request's body. */
export type Answers = Record<string, unknown>

/** Reads `answers` anew for each request. Gives a function that lists what was sent to an address. */
export function replaceNetwork(answers: Answers) {
  const requests: { url: string; body: unknown }[] = []
  vi.stubGlobal('fetch', async (url: string, { body: text }: { body?: string }) => {
    const body: unknown = text && JSON.parse(text)
    requests.push({ url, body })
    const planned = Object.entries(answers).find(([piece]) => url.includes(piece))?.[1] ?? CUT
    const answer: unknown = await (typeof planned === 'function' ? planned(body) : planned)
    if (answer === CUT) throw new TypeError('cut')
    const answerText = typeof answer === 'string' ? answer : JSON.stringify(answer)
    return { ok: true, status: 200, text: () => Promise.resolve(answerText) }
  })
  return (piece: string) => requests.filter(({ url }) => url.includes(piece))
}

/** Under fake timers: lets every answer arrive that needs no more time than this. */
export async function settle(ms = 0): Promise<void> {
  await vi.advanceTimersByTimeAsync(ms)
}
