import { AUDIO_PLAYER } from '@/core/constants'
import { errorText } from '@/core/errorText'
import { logInfo } from '@/core/Logger'
import { setting, type RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { BUS } from '@/core/events/viewBus'

const FOLDERS = ['numbers', 'speeches', 'sound', 'fastGame'] as const

export interface DrawSound {
  type: (typeof FOLDERS)[number]
  /** A number by itself: 17. */
  file: string | number
}

/** A sound to fetch ahead. */
export interface AwaitedSound extends DrawSound {
  /** The show may begin when enough of these have come. */
  counter: boolean
}

const DEFAULT_COUNT = 2
/** A sound that takes longer must not keep the show waiting. */
const TIME_OUT_MS = 5000

/** Null when the operator has no sounds. */
function getUrlAudio(
  configuration: RemoteConfiguration | null,
  { type, file }: DrawSound,
): string | null {
  const folder = setting(configuration, 'audioEstrazioniUrl')?.mainFolder
  if (typeof folder !== 'string' || !FOLDERS.includes(type)) return null
  return `${folder}${type}/${file}.mp3`
}

export function sendAudio(
  configuration: RemoteConfiguration | null,
  sound: DrawSound,
  options: { volume?: number; loop?: boolean } = {},
): void {
  const url = getUrlAudio(configuration, sound)
  if (url) BUS.emit(AUDIO_PLAYER.CHANNEL, { type: AUDIO_PLAYER.PLAY, url, ...options })
}

export function stopAudio(): void {
  BUS.emit(AUDIO_PLAYER.CHANNEL, { type: AUDIO_PLAYER.STOP })
}

/**
 * Fetches the sounds one after another, so that they are at hand when they are played. Resolves when
 * the show may begin; the others go on coming behind it. Never rejects: a show also runs in silence.
 */
export function preloadAudio(
  configuration: RemoteConfiguration | null,
  sounds: readonly AwaitedSound[],
  /** How many numbers the show has to reveal: it waits for no more sounds than that. */
  numberCount: number,
  signal: AbortSignal,
): Promise<void> {
  const loaded = Number(setting(configuration, 'numberPreloadEstrazioniFiles')?.loaded)
  const neededCount = Math.min(loaded > 0 ? loaded : DEFAULT_COUNT, numberCount)
  return new Promise((resolve) => {
    const hasSounds = sounds[0] && getUrlAudio(configuration, sounds[0])
    if (!hasSounds || neededCount <= 0) resolve()
    if (!hasSounds) return
    void fetchInTurn(configuration, sounds, signal, (count) => {
      if (count >= neededCount) resolve()
    }).then(resolve)
  })
}

async function fetchInTurn(
  configuration: RemoteConfiguration | null,
  sounds: readonly AwaitedSound[],
  signal: AbortSignal,
  onCounted: (count: number) => void,
): Promise<void> {
  let count = 0
  for (const sound of sounds) {
    if (signal.aborted) return
    const url = getUrlAudio(configuration, sound)
    if (url) await fetchAhead(url, signal)
    if (sound.counter) onCounted((count += 1))
  }
}

/** The answer only warms the cache; a sound that does not come is left out of the show. */
export async function fetchAhead(url: string, signal: AbortSignal): Promise<void> {
  const attempt = new AbortController()
  const abort = () => attempt.abort()
  const timer = setTimeout(abort, TIME_OUT_MS)
  signal.addEventListener('abort', abort)
  try {
    const response = await fetch(url, { signal: attempt.signal })
    await response.arrayBuffer()
  } catch (error) {
    logInfo('setPreloadAudio', errorText(error))
  } finally {
    clearTimeout(timer)
    signal.removeEventListener('abort', abort)
  }
}
