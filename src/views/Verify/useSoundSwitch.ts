import { readonly, ref } from 'vue'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { BUS } from '@/core/events/viewBus'

const SOUND_KEY = ZEVO_CONFIGURATIONS.nameSaveAudioLocalStoreVV

/** Whether a verification ends with a sound: the camera's screen and the settings switch it. */
export function useSoundSwitch() {
  const audioEnabled = ref(true)

  function setAudio(isOn: boolean) {
    if (isOn !== audioEnabled.value) {
      audioEnabled.value = isOn
      BUS.emit('TRACKING-ADOBE-EVENT-INTERACTION', {
        interactionType: 'audio esito VV',
        interactionName: `${isOn ? 'attiva' : 'disattiva'} audio esito VV:pagina VV`,
      })
    }
    try {
      localStorage.setItem(SOUND_KEY, String(isOn))
    } catch {
      // a full storage costs the player no more than the memory of the switch
    }
  }

  /** What the player has chosen before counts more than the operator's wish. */
  function applyPreference(configured: unknown) {
    const stored = localStorage.getItem(SOUND_KEY)
    setAudio(stored === null ? configured === true : stored === 'true')
  }

  return { audioEnabled: readonly(audioEnabled), setAudio, applyPreference }
}
