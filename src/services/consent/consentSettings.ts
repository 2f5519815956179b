import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { isRecord } from '@/core/isRecord'
import { setting, type RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { readText } from '@/core/readText'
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
      storageLocation: readText(settings.storageLocation),
      domainIdentifer: readText(recordOf(settings[ZEVO_CONFIGURATIONS.channel]).domainIdentifer),
      language: readText(settings.language),
      params: settings.params,
    },
    category: Array.isArray(settings.category) ? settings.category.map(String) : [],
    delayedStart: {
      enable: Boolean(delayed.enable),
      storageLocation: readText(delayed.storageLocation),
      showAfterTime: Number(delayed.showAfterTime),
    },
  }
}

const recordOf = (value: unknown) => (isRecord(value) ? value : {})
