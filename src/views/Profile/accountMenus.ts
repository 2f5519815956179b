/*
 * Sends the player to the notification settings or to the configured rating action, both through
 * ActionsService.
 */
import { ACTION_TYPES, isActionType } from '@/core/constants'
import { findService, service } from '@/core/instanceServices'

export function openSettings(): void {
  const target = 'notificationsettings'
  service('ActionsService').execAction(ACTION_TYPES.OPENSECTION, { target })
}

export function isRatingOffered(): boolean {
  return Boolean(findService('RatingAppStoreService')?.state.enabled)
}

export function openRating(): void {
  const action = service('RatingAppStoreService').model.configurations?.profile?.action
  // Nothing happens when the configured type does not pass the check.
  if (!isActionType(action?.type)) return
  service('ActionsService').execAction(action.type, action.actionData)
}
