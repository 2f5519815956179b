import type { DrawScene } from '../drawScene'

/** What has become of a number: drawn, drawn and played, or one of the special draws. */
export type NumberMark = 'drawn' | 'matched' | 'zevoroRez' | 'vudevaRiv' | 'rodaz'

/** The place of a number in a panel; null until it is drawn. */
export type Slot = { number: number; mark: NumberMark } | null

function goldMark(number: number, { zevoroRez, vudevaRiv }: DrawScene): NumberMark | null {
  if (number === vudevaRiv) return 'vudevaRiv'
  return number === zevoroRez ? 'zevoroRez' : null
}

export function playedMark(number: number, scene: DrawScene): NumberMark | null {
  if (scene.numeriOvertimeExtracted.includes(number)) return 'rodaz'
  if (!scene.numberExtrated.includes(number)) return null
  return goldMark(number, scene) ?? 'matched'
}

export function twentySlots(slotCount: number, played: readonly number[], scene: DrawScene) {
  return slotsOf(
    slotCount,
    scene.numberExtrated,
    (number) => goldMark(number, scene) ?? (played.includes(number) ? 'matched' : 'drawn'),
  )
}

export function rodazSlots(slotCount: number, played: readonly number[], scene: DrawScene) {
  return slotsOf(slotCount, scene.numeriOvertimeExtracted, (number) =>
    played.includes(number) ? 'rodaz' : 'drawn',
  )
}

function slotsOf(
  slotCount: number,
  drawn: readonly number[],
  markOf: (number: number) => NumberMark,
): Slot[] {
  return Array.from({ length: slotCount }, (_, place) => {
    const number = drawn[place]
    return number === undefined ? null : { number, mark: markOf(number) }
  })
}
