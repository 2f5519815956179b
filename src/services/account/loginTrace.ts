import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import type { PlatformName } from '@/core/constants'
import { listOf } from '@/core/http/readXml'
import { service } from '@/core/instanceServices'
import { isRecord } from '@/core/isRecord'
import { setting } from '@/core/configuration/remoteConfiguration'
import { CLIENT } from '@/core/store'
import { BUS } from '@/core/events/viewBus'
import { logStep } from './accountLog'
import { accountState } from './accountState'

/** The result of a login; a retailer that didn't answer has a code of its own. */
interface LoginOutcome {
  codiceRisultato?: string
  descrizioneRisultato?: string
}

const NO_ANSWER: LoginOutcome = {
  codiceRisultato: '-100',
  descrizioneRisultato: 'Sistema rivenditore non disponibile',
}

/** Counts the login for the operator. It names the retailer and the result, never the player. */
export function trackingGALogin(
  platform: PlatformName,
  { codiceRisultato, descrizioneRisultato }: LoginOutcome = NO_ANSWER,
  isRegistering = false,
): void {
  try {
    const record = {
      idRivenditore: CLIENT.currentRetailer?.codice.replaceAll(':', '_') ?? '',
      codiceRisultato: codiceRisultato || -50,
      descrizioneRisultato: descrizioneRisultato || 'Descrizione non disponibile',
      tipoGioco: platform,
      registerGameAccount: isRegistering,
      appid: localStorage.getItem(ZEVO_CONFIGURATIONS.nameSaveDeviceID),
      appVersion: ZEVO_CONFIGURATIONS.appVersion,
      OS: ZEVO_CONFIGURATIONS.channel,
    }
    const tracking = setting(accountState.configuration, 'debugTracking')?.login
    if (!isRecord(tracking)) throw new TypeError('no debugTracking')
    if (tracking.enabled) {
      for (const channel of listOf<unknown>(tracking.channel)) {
        if (isRecord(channel) && channel.name === 'Adobe' && channel.status) {
          BUS.emit('APP-TRACKING', 'PROFILE:LOGIN_CG', record)
        }
      }
    }
    service('FirebaseInstance').technicalTrackingPerf('auth:login_cg', [
      { name: 'idRivenditore', data: record.idRivenditore },
      {
        name: 'codiceRisultato',
        data: `${record.codiceRisultato} | ${record.descrizioneRisultato}`,
      },
      { name: 'tipoGioco', data: platform },
    ])
  } catch (error) {
    logStep('trackingGALogin', String(error))
  }
}
