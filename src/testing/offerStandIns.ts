import { watch } from 'vue'
import { appState } from '@/appState'

async function offer(): Promise<void> {
  const { publishPageGlobal } = await import('./pageGlobal')
  await publishPageGlobal()
}

/** A pretended phone must stand before anything asks for it; else the app starts without waiting. */
export async function offerStandIns(): Promise<void> {
  if (window.brivanaDevice || new URLSearchParams(location.search).has('device')) return offer()
  watch(
    () => appState.allLoaded,
    () => setTimeout(() => void offer()), // when the home has been drawn
    { once: true },
  )
}
