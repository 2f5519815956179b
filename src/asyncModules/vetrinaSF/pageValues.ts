import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'

/** The page names its keys itself: in a space of their own they reach none of the app's. */
const PREFIX = 'ZEVO_SCF_PAGE:'
/** Of all the page's keys and values together: the player's plays need the rest of the storage. */
const MOST_CHARACTERS = 500_000

/** Keeps a text for the page on this device. */
export function storePageValue(request: unknown): void {
  const { key, data } = isRecord(request) ? request : {}
  if (typeof key !== 'string' || typeof data !== 'string') return
  const name = PREFIX + key
  if (countOthers(name) + name.length + data.length > MOST_CHARACTERS) {
    return logInfo('[vetrinaSF] page value', 'refused: the page has used up its room')
  }
  try {
    localStorage.setItem(name, data)
  } catch (error) {
    logInfo('[vetrinaSF] page value', String(error)) // the storage is full
  }
}

/** The characters that the page's other values take. */
function countOthers(name: string): number {
  return Object.keys(localStorage)
    .filter((other) => other.startsWith(PREFIX) && other !== name)
    .reduce((sum, other) => sum + other.length + (localStorage.getItem(other)?.length ?? 0), 0)
}

/** The answer to a page that asks for its text. */
export function readPageValue(request: unknown): { key: unknown; data: string | object } {
  const key = isRecord(request) ? request.key : undefined
  const stored = typeof key === 'string' && localStorage.getItem(PREFIX + key)
  return { key, data: stored || {} }
}
