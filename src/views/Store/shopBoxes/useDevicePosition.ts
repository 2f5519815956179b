import { readonly, shallowRef } from 'vue'
import { isRecord } from '@/core/isRecord'
import { ZEVO_MESSAGES } from '@/core/messages'
import { readJson } from '@/core/readJson'
import { platform, PlatformError, type Position } from '@/platform'

const PREFERENCE_KEY = 'nearPdvPreference'
const TIME_OUT_MS = 20_000

type Search =
  | { state: 'idle' | 'asking' }
  | { state: 'found'; position: Position }
  | { state: 'failed'; errorMsg: { desc: string } }

/** Asks the phone where it is: at once when the player has allowed that before, else on request. */
export function useDevicePosition() {
  const search = shallowRef<Search>({ state: 'idle' })

  async function getCurrentPosition() {
    if (search.value.state === 'asking') return
    search.value = { state: 'asking' }
    try {
      const position = await platform.geolocation.getPosition(TIME_OUT_MS)
      setUserPreference(true)
      search.value = { state: 'found', position }
    } catch (error) {
      showErrorMessage(error instanceof PlatformError ? error.code : undefined)
    }
  }

  function showErrorMessage(code: number | undefined) {
    const known = code === 1 || code === 2 || code === 3 ? code : 'ERR'
    // 2 and 3 mean no signal just now: the player's choice stands.
    if (known === 1 || known === 'ERR') setUserPreference(false)
    search.value = { state: 'failed', errorMsg: ZEVO_MESSAGES.NEARPDV[`CODE${known}`] }
  }

  const userPreference = readJson(localStorage.getItem(PREFERENCE_KEY))
  if (isRecord(userPreference) && userPreference.geoLocalizzation === true) {
    void getCurrentPosition()
  }

  return { search: readonly(search), getCurrentPosition }
}

function setUserPreference(geoLocalizzation: boolean): void {
  try {
    localStorage.setItem(PREFERENCE_KEY, JSON.stringify({ geoLocalizzation }))
  } catch {
    // with a full storage the player taps the button again next time
  }
}
