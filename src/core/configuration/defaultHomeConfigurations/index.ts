import { readJson } from '../../readJson'
import { globalConfigurations } from './globalConfigurations'
import { homeSections } from './homeSections'

/** Base addresses of the two showcases, each as JSON text. */
interface BuildVariables {
  SCALFITO_VETRINA?: string
  SCALFITO_VETRINA_BIGLIETTI?: string
}

/**
 * The home as it looks without a remote configuration, in the layout of that document. Of this the
 * app uses the window of the live 10eMarbo stream.
 */
export function defaultHomeConfigurations(variables: BuildVariables = {}) {
  return {
    homeConfigurations: {
      sectionsDisabled: {
        disabled_10EMARBO: enabledGame(),
        disabled_DORABELLA: enabledGame(),
      },
      keepAliveComponents: ['scfClassic', 'scfOnline'],
      urlVetrinaSF: {
        ...showcaseAddress(
          variables.SCALFITO_VETRINA,
          '/experience-fragments/carousel-app-brivana?src=/config/embeds/online.json&channelMessage=VETRINAHOMESCF&context=appLotterie',
        ),
        valueEmbed:
          'embed/scfGames/showcase/index.html?src=/config/embeds/online.json&channelMessage=VETRINAHOMESCF&context=appLotterie',
        description: 'url remota SCF',
        removeGetParameters: { enabled: true, detail: 'attiva/disattiva la funzionalità' },
      },
      urlVetrinaBiglietti: {
        ...showcaseAddress(
          variables.SCALFITO_VETRINA_BIGLIETTI,
          '/showcase/embed?src=/config/embeds/classic.json&channelMessage=VETRINAHOMEBIGLIETTI&context=appLotterie',
        ),
        description: 'url remota SCF',
      },
      defaultConfigCMS: { ...homeSections(), globalConfigurations: globalConfigurations() },
    },
  }
}

function enabledGame() {
  return { state: false, disableChannel: ['APP_ANDROID', 'APP_IOS'], disableUnderVersion: 3.4 }
}

function showcaseAddress(variable: string | undefined, path: string): { value?: string } {
  const site = readJson(variable)
  return typeof site === 'string' ? { value: site + path } : {}
}
