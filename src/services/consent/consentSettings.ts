import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { isRecord } from '@/core/isRecord'
import { setting, type RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import type { ConsentServiceSettings } from '@/platform/consent'

/** After some answers of the system the player is asked only at a later start. */
interface DelayedStart {
  enable: boolean
  storageLocation: string
  showAfterTime: number
}

export interface ConsentSettings {
  service: ConsentServiceSettings
  /** Identifiers of the categories, such as "C0002". */
  category: string[]
  delayedStart: DelayedStart
}

export function readConsentSettings(document: RemoteConfiguration): ConsentSettings {
  const oneTrust = setting(document, 'oneTrust')
  const settings = recordOf(oneTrust?.value ?? oneTrust)
  const delayed = recordOf(settings.oneTrust_prompt_apple)
  return {
    service: {
      storageLocation: textOf(settings.storageLocation),
      domainIdentifer: textOf(recordOf(settings[ZEVO_CONFIGURATIONS.channel]).domainIdentifer),
      language: textOf(settings.language),
      params: settings.params,
    },
    category: Array.isArray(settings.category) ? settings.category.map(String) : [],
    delayedStart: {
      enable: Boolean(delayed.enable),
      storageLocation: textOf(delayed.storageLocation),
      showAfterTime: Number(delayed.showAfterTime),
    },
  }
}

const recordOf = (value: unknown) => (isRecord(value) ? value : {})
const textOf = (value: unknown) => (typeof value === 'string' ? value : '')
