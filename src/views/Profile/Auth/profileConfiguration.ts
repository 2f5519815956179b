import type { BreadcrumbConfig } from '@/components/ui/Breadcrumb.vue'
import type { InfoBoxItem } from '@/components/ui/infoBoxItem'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { fillHosts } from '@/core/configuration/hostPlaceholders'
import { fetchDocument } from '@/core/http/fetchDocument'
import { isRecord } from '@/core/isRecord'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'

/** The operator's settings of the account screens; each screen reads its own section. */
export interface ProfileConfiguration {
  login?: LoginSection
  retailers?: RetailerSection
  register?: RetailerSection
}

interface LoginSection extends BreadcrumbConfig {
  components?: ConfiguredBox[]
  migrazioneBoxs?: MigrationBoxConfig[]
}

export interface RetailerSection extends BreadcrumbConfig {
  /** The whole list is shown from the start. */
  openListResellers?: boolean
  /** How many retailers a short list shows. */
  filterNumberListResellers?: number
  /** Retailers that are never offered. */
  mainRetailersCodes?: string[]
}

export interface ConfiguredBox extends InfoBoxItem {
  type: string
  name: string
  position: number
  visible: boolean
  /** Only for players who are logged in for scratch tickets. */
  scfLogged?: boolean
}

/** Leads the players of a retailer that has moved its accounts to the new one. */
export interface MigrationBoxConfig {
  resellerID: string
  visible?: boolean
  header_banner?: string
  /** Markup. */
  testo_1?: string
  btn_accedi?: string
  reselerToSwitch: string
  testo_2?: string
  btn_prosegui?: string
  btn_prosegui_grande?: boolean
  testo_3?: string
  link_assistenza?: { action: { type: string; url: string } }
  numero_assistenza?: string
}

/** Without any settings the player can still log in. */
const PLAIN_CONFIGURATION: ProfileConfiguration = { login: { title: 'Accedi' } }

/** Never fails: the configuration document holds a copy for the time that the file cannot be had. */
export async function loadProfileConfiguration(
  remoteConfig: RemoteConfiguration | null | undefined,
): Promise<ProfileConfiguration> {
  try {
    const document = await fetchDocument(ZEVO_CONFIGURATIONS.profileConfiguration)
    if (!isRecord(document)) throw new TypeError('unreadable profile configuration')
    return fillHosts(document)
  } catch (error) {
    console.warn('profile configuration', String(error))
  }
  const fallback = remoteConfig?.profileConfigurations
  if (isRecord(fallback) && isRecord(fallback.defaultConfigCMS)) return fallback.defaultConfigCMS
  console.error('error set default profileConfig')
  return PLAIN_CONFIGURATION
}
