const DOUBLE_TAP_MS = 1000

/** A double tap acts once: what it opens would lie there twice. */
export function onceATap<Given extends unknown[]>(act: (...given: Given) => unknown) {
  let sinceMs = 0
  return (...given: Given): void => {
    if (Date.now() - sinceMs < DOUBLE_TAP_MS) return
    sinceMs = Date.now()
    act(...given)
  }
}
