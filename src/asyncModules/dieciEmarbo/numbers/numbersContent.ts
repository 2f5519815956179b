import { numbersBanner } from '@/components/shared/games/numbers/numbersBanner'
import { isRecord } from '@/core/isRecord'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'

const SHEET_TEXTS = {
  title: 'Quanti numeri casuali vuoi giocare?',
  txt: 'oppure',
  buttonLabel: 'Genera tutto casualmente',
}

/** The operator's banner, and its texts for the sheet of the random numbers. */
export function numbersContent(remoteConfig: RemoteConfiguration | null) {
  const slip = remoteConfig?.HOME_CONFIGURATIONS_CMS?.globalConfigurations?.schedina10eMarbo
  const block = isRecord(slip) && isRecord(slip.numbers) ? slip.numbers : {}
  return {
    banner: numbersBanner(remoteConfig, 'schedina10eMarbo'),
    boottomSheet: withDefaults(block.boottomSheet, SHEET_TEXTS),
  }
}

/** A member that is left out keeps its default: else a button could lose its label. */
function withDefaults<Block extends object>(configured: unknown, defaults: Block): Block {
  return { ...defaults, ...(isRecord(configured) && configured) }
}
