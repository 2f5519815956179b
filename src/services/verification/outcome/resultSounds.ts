import { onScopeDispose } from 'vue'
import { appState } from '@/appState'
import { errorText } from '@/core/errorText'
import { logInfo } from '@/core/Logger'
import { setting } from '@/core/configuration/remoteConfiguration'

export type ResultSound = 'win' | 'lose'

const FOLDER = 'soundVV'
const FILES: Record<ResultSound, string> = {
  win: 'winDramaticOrchestra',
  lose: 'loseDramaticOrchestra',
}

/**
 * Loads the two sounds of a verification, so that the result does not wait for one; none for a player
 * who wants silence. Not the app's shared player: that follows a switch of its own. Call it while the
 * screen is set up.
 */
export function prepareResultSounds(audioEnabled: boolean) {
  const folder = setting(appState.remoteConfig, 'audioVerificaVincita')?.mainFolder
  const sounds = audioEnabled && typeof folder === 'string' ? loadSounds(folder) : undefined

  onScopeDispose(() => {
    sounds?.win.pause()
    sounds?.lose.pause()
  })

  return {
    play(outcome: ResultSound): void {
      // A phone may refuse a sound that no tap has asked for.
      sounds?.[outcome].play().catch((error: unknown) => logInfo('resultSounds', errorText(error)))
    },
  }
}

function loadSounds(folder: string): Record<ResultSound, HTMLAudioElement> {
  const load = (outcome: ResultSound) => {
    const sound = new Audio(`${folder}${FOLDER}/${FILES[outcome]}.mp3`)
    sound.preload = 'auto'
    return sound
  }
  return { win: load('win'), lose: load('lose') }
}
