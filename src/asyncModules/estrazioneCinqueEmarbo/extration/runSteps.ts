import { ascending } from '@/core/utils/ascending'
import type { DorabellaDraw } from '../drawnDraw'

/** How the Rodaz places move before the number of this turn, from 1 to 5. */
type RandomBounce = `show-bounce-random_${number}`

/** What of the draw stands on the screen. Nothing that is still to come is in here. */
export interface DrawRun {
  /** 3, 2, 1, then 0 for a moment's breath; null once the draw has begun. */
  countDown: number | null
  numbersDrawn: readonly number[]
  /** The slot rolls in the place of the next number. */
  goSlot: boolean
  /** While they are sorted the five are out of sight. */
  order: 'drawn' | 'sorting' | 'sorted'
  hasSign: boolean
  numbersDrawnExtra: readonly number[]
  classContainerExtra: '' | RandomBounce | 'show-bounce-linear' | 'show-out' | 'show-in'
  /** The outcome of the player's plays may be seen. */
  showIsWin: boolean
}

interface RunStep {
  atMs: number
  change: Partial<DrawRun>
}

/** In milliseconds. */
export const animationsTiming = {
  /** From 3-2-1 to the first number. */
  endTabelloneAnimations: 3500,
  /** From the start of one number to the next. */
  timeoutEstrazioneNumeroOneNumber: 7100,
  /** So long the slot rolls. */
  delayEstrazioneNumero: 5000,
  endSortNumbers: 1000,
  /** The sign alone, before the first Rodaz number. */
  showCartello: 6000,
  /** Before the first Rodaz number; half a second less before each further one. */
  bumpEstrazioneNumeroExtra: 3000,
  timeoutEstrazioneNumeroExtra: 2000,
  finalBump: 2500,
  timeOrderExtra: 2000,
  delayShowIsWin: 8000,
} as const

const BUMP_LESS_MS = 500
/** Parts two equal bounces. */
const STILL_MS = 100

export const newRun = (): DrawRun => ({
  countDown: 3,
  numbersDrawn: [],
  goSlot: false,
  order: 'drawn',
  hasSign: false,
  numbersDrawnExtra: [],
  classContainerExtra: '',
  showIsWin: false,
})

/** The whole show of a draw, from the countdown to the outcome. */
export function runSteps({
  numeriEstratti,
  numeriOvertime,
}: Pick<DorabellaDraw, 'numeriEstratti' | 'numeriOvertime'>): RunStep[] {
  const timing = animationsTiming
  const steps: RunStep[] = []
  let nowMs = 0
  const step = (change: RunStep['change'], laterMs = 0) => {
    steps.push({ atMs: nowMs + laterMs, change })
  }

  function countDown() {
    for (const second of [3, 2, 1, 0]) step({ countDown: second }, (3 - second) * 1000)
    nowMs += timing.endTabelloneAnimations
  }

  function estract(_number: number, index: number) {
    const numbersDrawn = numeriEstratti.slice(0, index + 1)
    step({ countDown: null, goSlot: true })
    step({ numbersDrawn, goSlot: false }, timing.delayEstrazioneNumero)
    nowMs += timing.timeoutEstrazioneNumeroOneNumber
  }

  function orderNumbers() {
    step({ order: 'sorting' })
    nowMs += timing.endSortNumbers
    step({ order: 'sorted', numbersDrawn: ascending(numeriEstratti) })
  }

  function startAnimazioneCartello() {
    step({ hasSign: true })
    nowMs += timing.showCartello
  }

  function pushNextNumberExtra(_number: number, index: number) {
    step({ classContainerExtra: '' })
    step({ classContainerExtra: `show-bounce-random_${index + 1}` }, STILL_MS)
    nowMs += timing.bumpEstrazioneNumeroExtra - index * BUMP_LESS_MS
    step({ numbersDrawnExtra: numeriOvertime.slice(0, index + 1) })
    nowMs += timing.timeoutEstrazioneNumeroExtra
  }

  function finalBumpExtra() {
    step({ classContainerExtra: 'show-bounce-linear' })
    nowMs += timing.finalBump
  }

  function orderNumbersExtra() {
    step({ classContainerExtra: 'show-out' })
    nowMs += timing.timeOrderExtra
    step({ classContainerExtra: 'show-in', numbersDrawnExtra: ascending(numeriOvertime) })
  }

  function showisWinFase() {
    step({ showIsWin: true }, timing.delayShowIsWin)
  }

  countDown()
  numeriEstratti.forEach(estract)
  orderNumbers()
  if (numeriOvertime.length) {
    startAnimazioneCartello()
    numeriOvertime.forEach(pushNextNumberExtra)
    finalBumpExtra()
    orderNumbersExtra()
  }
  showisWinFase()
  return steps
}
