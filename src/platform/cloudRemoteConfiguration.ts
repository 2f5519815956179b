import { DEPLOYMENT, type CloudWebConfiguration } from '@/core/configuration/deployment'
import { isRecord } from '@/core/isRecord'
import { PlatformError } from './PlatformError'

export interface CloudRemoteConfiguration {
  fetchAndActivate(): Promise<void>
  /** The empty text for a key that the project doesn't define. */
  getText(key: string): string
}

/** An answer serves everyone who asks within this time. */
const FRESH_MS = 10_000

/**
 * The one place that a deployment connects to the cloud platform's client library, with automatic
 * data collection off. The local operator stands in for the project; other builds have none yet,
 * and their readers use their defaults.
 */
export function openCloudProject({ projectId }: CloudWebConfiguration): CloudRemoteConfiguration {
  let activeTexts = new Map<string, string>()
  let fetched: Promise<Map<string, string>>
  let fetchedAt: number
  const fetchAgain = () => {
    fetchedAt = performance.now()
    fetched = fetchTexts(projectId)
    // Whoever asks hears of a failure; the next one tries again.
    fetched.catch(() => (fetchedAt = -Infinity))
  }
  fetchAgain() // at once: the start of the app asks for it as soon as the first view stands

  return {
    async fetchAndActivate() {
      if (performance.now() - fetchedAt > FRESH_MS) fetchAgain()
      activeTexts = await fetched
    },
    getText: (key) => activeTexts.get(key) ?? '',
  }
}

async function fetchTexts(projectId: string): Promise<Map<string, string>> {
  if (import.meta.env.VITE_LOCAL_OPERATOR !== 'true') {
    throw new PlatformError('cloud remote configuration', 'unavailable')
  }
  const address = new URL('/cloud/remoteConfig.json', DEPLOYMENT.hostService)
  address.searchParams.set('project', projectId)
  const answer = await fetch(address)
  const texts: unknown = answer.ok ? await answer.json() : undefined
  if (!isRecord(texts)) {
    throw new PlatformError('cloud remote configuration', 'refused', `status ${answer.status}`)
  }
  return new Map(Object.entries(texts).map(([key, text]) => [key, String(text)]))
}
