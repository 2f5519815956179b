import { readJson } from '@/core/readJson'
import { IMPORTED_NUMBERS_KEY } from '@/services/games/importedNumbers'

export const LAST_NUMBERS_KEY = '10EMARBO_LAST_NUMBERS_PLAYED'

/** The numbers of the last purchase: null before the first, undefined when they cannot be read. */
export function readLastNumbers(): number[] | null | undefined {
  const text = localStorage.getItem(LAST_NUMBERS_KEY)
  return text === null ? null : readNumbers(text)
}

/** The numbers that another game has left for this one. They can be taken only once. */
export function takeImportedNumbers(): number[] {
  const text = sessionStorage.getItem(IMPORTED_NUMBERS_KEY)
  sessionStorage.removeItem(IMPORTED_NUMBERS_KEY)
  return readNumbers(text) ?? []
}

function readNumbers(text: string | null): number[] | undefined {
  const list = readJson(text)
  return Array.isArray(list) ? list.map(Number) : undefined
}
