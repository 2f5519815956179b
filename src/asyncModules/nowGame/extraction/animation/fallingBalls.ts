const BALL_COUNT = 12
const SMALLEST_PX = 40
const SIZE_RANGE_PX = 100

interface FallingBall {
  size: number
  /** Of one fall. */
  duration: number
  /** Before the first fall. */
  delay: number
  /** Of its centre. */
  leftPct: number
  zIndex: number
  /** The nearest first: each has a look of its own. */
  type: 1 | 2 | 3
}

const between = (least: number, most: number) => least + (most - least) * Math.random()

/** Sizes are pixels, times are seconds. Large balls are near: they fall faster, and in front. */
function makeBall(): FallingBall {
  const size = Math.round(between(SMALLEST_PX, SMALLEST_PX + SIZE_RANGE_PX))
  const depth = 1 - (size - SMALLEST_PX) / SIZE_RANGE_PX
  return {
    size,
    duration: (5 + 4 * depth) * between(0.9, 1.1),
    delay: between(0, 3),
    leftPct: between(2, 90),
    zIndex: 1000 - Math.round(900 * depth),
    type: size >= 110 ? 1 : size >= 70 ? 2 : 3,
  }
}

export const seedAll = () => Array.from({ length: BALL_COUNT }, makeBall)
