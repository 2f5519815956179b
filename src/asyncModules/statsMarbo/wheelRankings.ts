import { optionalNumber, readAccepted, readList } from '@/core/draws/drawAnswers'
import { isRecord } from '@/core/isRecord'
import { readText } from '@/core/readText'

export interface WheelRankings {
  /** The time of the last draw that counts. */
  data?: number
  wheels: {
    ruota: string
    /** The highest value first: so many draws without the number, or with it. */
    numeri: [number: number, value: number][]
  }[]
}

/** A late list is called `ritardatari`, a frequent one `frequenti`. */
export function readWheelRankings(answer: unknown): WheelRankings {
  const record = readAccepted(answer)
  const wheels = readList(record, record.ritardatari ? 'ritardatari' : 'frequenti')
  return {
    data: optionalNumber(record.data),
    wheels: wheels.map((wheel) => {
      if (!isRecord(wheel)) throw new TypeError('the list holds something else than wheels')
      return { ruota: readText(wheel.ruota), numeri: readList(wheel, 'numeri').map(readPair) }
    }),
  }
}

function readPair(pair: unknown): [number, number] {
  if (!Array.isArray(pair) || typeof pair[0] !== 'number' || typeof pair[1] !== 'number') {
    throw new TypeError('numeri holds something else than pairs')
  }
  return [pair[0], pair[1]]
}
