import type { ActionData } from '@/services/navigation/ActionsService'
import { originOf } from '@/services/frames/originOf'
import { addParameters, serviceSetting } from '@/services/frames/pageAddress'
import type { NivarraTicket } from './lotteryTicket'

/** A configured deed with the fields that its type needs. */
export interface CheckAction extends ActionData {
  type?: string
}

export type PageAction = 'close' | 'archive' | 'acquire' | 'newsletter'

interface CheckSettings {
  esito?: { checkCode?: string; url?: string }
  iframe?: { url?: string; actions?: Partial<Record<PageAction, CheckAction>> }
}

/** Where tickets are registered and judged. */
export const vvKDV = (): CheckSettings => serviceSetting('vvKDV')

/** Undefined where no page is configured. */
export function registrationPage(ticket: NivarraTicket): string | undefined {
  const url = vvKDV().iframe?.url
  return url && originOf(url) ? addParameters(url, { ...ticket }) : undefined
}
