/** Waits for the work, but no longer than somebody wants its result. */
export function untilAborted<Result>(work: Promise<Result>, signal: AbortSignal): Promise<Result> {
  return new Promise((resolve, reject) => {
    work.then(resolve, reject)
    signal.addEventListener('abort', () => reject(new Error('nobody waits any longer')))
  })
}
