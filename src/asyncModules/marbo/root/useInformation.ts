/*
 * Holds the one text that the information box shows, or null while it is closed. Local and remote
 * texts take the same path through `show`.
 */
import { shallowRef } from 'vue'
import { fillPlaceholders, findInfoText, storeInfoText, type InfoText } from '@/core/messages'
import type { INFO_TEXTS } from '@/core/messages/infoTexts'

export type InfoKey = keyof typeof INFO_TEXTS.MARBO

export interface Information extends InfoText {
  infoDataKeyName: string
}

/** What the game's information box shows. */
export function useInformation() {
  const information = shallowRef<Information | null>(null)

  function show(infoDataKeyName: string, value?: string | number): void {
    const entry = findInfoText('MARBO', infoDataKeyName)
    // An unknown key leaves the box as it is.
    if (!entry) return
    // Compared with `undefined`, so that a value of 0 is still filled in.
    const desc = fillPlaceholders(entry.desc ?? '', value === undefined ? [] : [value])
    information.value = { infoDataKeyName, titolo: entry.titolo, desc }
  }

  function openInfoRemoteCms(key: string, text: InfoText): void {
    // Stored first, since `show` looks the text up by its key.
    storeInfoText('MARBO', key, text)
    show(key)
  }

  return {
    information,
    openInfo: (key: InfoKey, value?: string | number) => show(key, value),
    openInfoRemoteCms,
    closeInfo: () => void (information.value = null),
  }
}
