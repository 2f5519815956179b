import { appState } from '@/appState'
import { isRecord } from '@/core/isRecord'

/** The operator can close a showcase on the app's channel. */
export function isShowcaseClosed(section: unknown): boolean {
  return (
    (section === 'vetrinaSF' && appState.disableVRT) ||
    (section === 'vetrinaNivarra' && appState.disableKDV)
  )
}

/** Whether a configured button has nowhere to lead. */
export function leadsToClosedShowcase(action: { target?: string } | null | undefined): boolean {
  const link = appState.remoteConfig?.deepLinksMap?.[action?.target ?? '']
  return isRecord(link) && isShowcaseClosed(link.game)
}
