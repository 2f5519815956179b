const FLIGHT_SECONDS = 4
const FADE_IN_SECONDS = 0.5
const FADE_OUT_SECONDS = 1.2
/** From its face to its edge. Between two keyframes the browser turns it by itself. */
const HALF_TURN_SECONDS = 0.15
const EDGE_WIDTH = 0.1

/** The flight of one coin as `element.animate` takes it, so that no script runs while it flies. */
interface CoinFlight {
  keyframes: Keyframe[]
  duration: number
}

const wholeBetween = (least: number, most: number) =>
  least + Math.floor((most - least + 1) * Math.random())

/** Thrown up from below, it slows down and fades as it turns; distances are pixels. */
export function coinFlight(): CoinFlight {
  const startX = wholeBetween(10, 300)
  const startY = 500
  const speed = 300 + 400 * Math.random()
  const direction = (270 * Math.PI) / wholeBetween(175, 185)
  const speedX = speed * Math.cos(direction)
  const speedY = speed * Math.sin(direction)
  const fadesAt = -speedY / 600
  const edgeFirst = wholeBetween(0, 1)

  const stepCount = Math.ceil((fadesAt + FADE_OUT_SECONDS) / HALF_TURN_SECONDS)
  const keyframes = Array.from({ length: stepCount + 1 }, (_, step) => {
    const time = step * HALF_TURN_SECONDS
    const x = startX + speedX * time
    const y = startY + speedY * time + 240 * time ** 2
    const scale = 0.2 + (1.3 * time) / FLIGHT_SECONDS
    const face = (step + edgeFirst) % 2 ? EDGE_WIDTH : 1
    const shown = Math.min(time / FADE_IN_SECONDS, 1 - (time - fadesAt) / FADE_OUT_SECONDS, 1)
    return {
      opacity: Math.max(0, shown),
      transform: `translate(${x.toFixed(1)}px, ${y.toFixed(1)}px) scale(${(scale * face).toFixed(3)}, ${scale.toFixed(3)})`,
    }
  })
  return { keyframes, duration: stepCount * HALF_TURN_SECONDS * 1000 }
}
