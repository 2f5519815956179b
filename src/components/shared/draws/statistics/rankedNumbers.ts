import { readList, readNumber } from '@/core/draws/drawAnswers'
import { isRecord } from '@/core/isRecord'

/** `late`: how many draws ago the number last came out; `frequent`: in how many draws it did. */
export type Ranking = 'late' | 'frequent'

export interface RankedNumber {
  numero: number
  numeroEstrazioni: number
}

/** The service ranks them, the highest value first. */
export function readRankedNumbers(answer: unknown): RankedNumber[] {
  if (!isRecord(answer)) throw new TypeError('the answer is no record')
  return readList(answer, 'numeri').map((entry) => {
    if (!isRecord(entry)) throw new TypeError('numeri holds something else than numbers')
    return {
      numero: readNumber(entry, 'numero'),
      numeroEstrazioni: readNumber(entry, 'numeroEstrazioni'),
    }
  })
}
