// A browser can show the app in several tabs. They share its storage, but not what each has read.

/** How long a tab that sleeps in the middle of its work can hold up the others. */
const PATIENCE_MS = 30_000

/** Calls back when another tab has changed one of these keys, until the returned function is called. */
export function watchOtherTabs(keys: readonly string[], readAgain: () => void): () => void {
  function hear({ key }: StorageEvent) {
    if (key === null || keys.includes(key)) readAgain() // null: all was cleared
  }
  window.addEventListener('storage', hear)
  return () => window.removeEventListener('storage', hear)
}

/**
 * A queue that the tabs share by its name: one piece of work at a time, so that each can begin from
 * what the last one has stored.
 */
export function sharedQueue(name: string) {
  let last: Promise<unknown> = Promise.resolve()

  return <Result>(work: () => Promise<Result>): Promise<Result> => {
    const begin = () => holdLock(name, work)
    const done = last.then(begin, begin)
    last = done
    return done
  }
}

function holdLock<Result>(name: string, work: () => Promise<Result>): Promise<Result> {
  // Missing in older web views, where the app has one page only, and without HTTPS.
  const { locks } = navigator as { locks?: LockManager }
  if (!locks) return work()

  let hasBegun = false
  const waiting = new AbortController()
  const timer = setTimeout(() => waiting.abort(), PATIENCE_MS)
  const done = locks.request(name, { signal: waiting.signal }, () => {
    clearTimeout(timer)
    hasBegun = true
    return work()
  })
  return done.catch((error: unknown) => {
    if (hasBegun) throw error
    return work()
  })
}
