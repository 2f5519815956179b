import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'

/** The page names its keys itself: in a space of their own they reach none of the app's. */
const PREFIX = 'ZEVO_SCF_PAGE:'

/** Keeps a text for the page on this device. */
export function storePageValue(request: unknown): void {
  const { key, data } = isRecord(request) ? request : {}
  if (typeof key !== 'string' || typeof data !== 'string') return
  try {
    localStorage.setItem(PREFIX + key, data)
  } catch (error) {
    logInfo('[vetrinaSF] page value', String(error)) // the storage is full
  }
}

/** The answer to a page that asks for its text. */
export function readPageValue(request: unknown): { key: unknown; data: string | object } {
  const key = isRecord(request) ? request.key : undefined
  const stored = typeof key === 'string' && localStorage.getItem(PREFIX + key)
  return { key, data: stored || {} }
}
