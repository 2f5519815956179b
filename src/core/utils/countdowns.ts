/** Two digits, as long as it stands in a text. */
export function formatterTimer(value: number): number | string {
  return value < 10 ? `0${value}` : value
}

/** Minutes and seconds within the hour: 65 gives 1:05, and 01:05 with `padMinutes`. */
export function secondTimeConverter(seconds: number, padMinutes = false): string {
  const wholeSeconds = Math.floor(seconds)
  if (wholeSeconds === 0) return '00:00'
  const minutes = Math.floor(wholeSeconds / 60) % 60
  return `${padMinutes ? formatterTimer(minutes) : minutes}:${formatterTimer(wholeSeconds % 60)}`
}

/** Minutes and seconds within the hour until `endMs`. */
export function countDown(endMs: number, nowMs: number): string {
  const seconds = Math.max(0, Math.floor((endMs - nowMs) / 1000))
  return secondTimeConverter(seconds % 3600, true)
}

/** As `countDown`, but a duration that is over reads "00:00:00". */
export function countDownTimeStamp(durationMs: number): string {
  return durationMs < 1000 ? '00:00:00' : countDown(durationMs, 0)
}
