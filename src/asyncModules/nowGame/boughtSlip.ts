import { readJson } from '@/core/readJson'

const KEY = 'idSchedinaImmediataNow'

/** Only what the storage had no room for: there the slip before would still stand. */
let unstored: string | undefined

/** Hands the slip that was just bought to the draw step. */
export function keepSlip(idSchedina: string): void {
  const text = JSON.stringify({ idSchedina })
  try {
    sessionStorage.setItem(KEY, text)
    unstored = undefined
  } catch {
    unstored = text
  }
}

export const readSlip = (): unknown => readJson(unstored ?? sessionStorage.getItem(KEY))
