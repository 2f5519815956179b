import { ICONS, type IconName } from './icons'

/** Icons as the operator's configuration names them. */
const CONFIGURED_ICONS: Record<string, IconName> = {
  accedi: 'tab-account',
  cerca: 'search',
  verifica: 'tab-verify',
  'ico-card-white': 'tab-tickets',
  'ico-heartEmpty': 'heart',
  'ico-phone-white': 'smartphone',
}

/** Undefined for a name that we have no drawing for. */
export function configuredIcon(name: string | null | undefined): IconName | undefined {
  if (!name) return undefined
  return Object.hasOwn(ICONS, name) ? (name as IconName) : CONFIGURED_ICONS[name]
}
