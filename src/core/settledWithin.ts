/** Waits until the work has ended, well or badly, but no longer than given. */
export async function settledWithin(timeMs: number, work: Promise<unknown>): Promise<void> {
  let timer: ReturnType<typeof setTimeout> | undefined
  const timeUp = new Promise((resolve) => {
    timer = setTimeout(resolve, timeMs)
  })
  try {
    await Promise.race([work, timeUp])
  } catch {
    // whoever started the work reports its failure
  } finally {
    clearTimeout(timer)
  }
}
