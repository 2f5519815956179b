import { isActionType } from '@/core/constants'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { BUS } from '@/core/events/viewBus'
import { runAfterUpdate } from '@/services/navigation/configuredActions'
import type { ActionData } from '@/services/navigation/ActionsService'

/** What a box does when it is tapped. */
export interface StoreAction extends ActionData {
  type?: string
  /** Of "OPEN-BOTTOM-SHEET": "LOGGED" offers all that the player can play with the account. */
  mode?: string
}

/** The screen's own types, the sheet and the login, do nothing here. */
export function runAction(action: StoreAction | undefined): void {
  if (action && isActionType(action.type)) runAfterUpdate(action.type, action)
}

export function openLogin(): void {
  BUS.emit(PUBLIC_EVENTS_ZEVO.CLIENT_VIEW.viewEmit_Login_Modal)
}

export function trackTap(type: string, name: string): void {
  BUS.emit('APP-TRACKING', 'DYNAMIC:EVENT', { type, name })
}
