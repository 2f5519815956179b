/*
 * Keeps one JSON value under a single session key: a new SAVE replaces the last, LOAD leaves it
 * there, and LOAD_REMOVE takes it out.
 */
import { readJson } from '@/core/readJson'

const KEY = 'ZEVOsharedTarget'

/** Hands a value from one screen to another, through session storage. */
export function SHARETARGET(action: 'SAVE', value: unknown): void
export function SHARETARGET(action: 'LOAD' | 'LOAD_REMOVE'): unknown
export function SHARETARGET(action: 'SAVE' | 'LOAD' | 'LOAD_REMOVE', value?: unknown): unknown {
  if (action === 'SAVE') {
    sessionStorage.setItem(KEY, JSON.stringify(value))
    return undefined
  }
  // An undefined result reaches the caller as null.
  const stored = readJson(sessionStorage.getItem(KEY)) ?? null
  if (action === 'LOAD_REMOVE') sessionStorage.removeItem(KEY)
  return stored
}
