import { shallowRef } from 'vue'
import type { InfoText } from '@/core/messages/entryTypes'
import { escapeMarkup } from '@/core/messages/fillPlaceholders'
import { findInfoText, type INFO_TEXTS } from '@/core/messages/infoTexts'
import { replaceAllFromArray } from '@/core/utils/texts'

export type InfoKey = keyof typeof INFO_TEXTS.CINQUEEMARBO

/** What the game's information box shows; null while it is closed. */
export function useInformation() {
  const infoOpen = shallowRef<InfoText | null>(null)

  /** The values are plain text: some of them are the server's. */
  function openInfo(key: InfoKey, values: readonly { token: string; txt: string | number }[] = []) {
    const entry = findInfoText('CINQUEEMARBO', key)
    if (!entry) return
    const escaped = values.map(({ token, txt }) => ({ token, txt: escapeMarkup(String(txt)) }))
    infoOpen.value = { ...entry, desc: replaceAllFromArray(entry.desc, escaped) }
  }

  function closeInfo(): void {
    infoOpen.value = null
  }

  return { infoOpen, openInfo, closeInfo }
}
