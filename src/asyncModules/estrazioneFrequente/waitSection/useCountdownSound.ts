/*
 * Plays a sound as a countdown nears its end. The address comes from the configuration and the
 * file is fetched on mount; a watcher of the seconds then asks the audio player for it over the
 * bus. Unless both settings are strings, nothing is set up.
 */
import { onMounted, onScopeDispose, watch } from 'vue'
import { isShowSeen } from '@/components/shared/draws/show/useShowTimeline'
import { fetchAhead } from '@/components/shared/draws/timeline/drawSounds'
import { AUDIO_PLAYER } from '@/core/constants'
import { setting, type RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { BUS } from '@/core/events/viewBus'

const LAST_SECONDS = 3

/** Sounds with each of the last three seconds, once the sound is at hand. */
export function useCountdownSound(
  configuration: RemoteConfiguration | null,
  secondsLeft: () => number,
) {
  const { mainFolder, sound } = setting(configuration, 'audioEstrazioniUrl') ?? {}
  if (typeof mainFolder !== 'string' || typeof sound !== 'string') return
  const audioUrl = `${mainFolder}${sound}/countdown.mp3`
  let audioReady = false

  const leaving = new AbortController()
  onScopeDispose(() => leaving.abort())
  onMounted(async () => {
    await fetchAhead(audioUrl, leaving.signal)
    audioReady = true
  })

  watch(secondsLeft, (seconds) => {
    // Lets 3, 2 and 1 pass, but not 4 or 0. A second that comes before the fetch has ended stays
    // silent.
    if (!audioReady || seconds < 1 || seconds > LAST_SECONDS || !isShowSeen()) return
    BUS.emit(AUDIO_PLAYER.CHANNEL, { type: AUDIO_PLAYER.PLAY, url: audioUrl })
  })
}
