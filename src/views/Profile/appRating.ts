/*
 * Tells whether a rating can be offered and runs its configured action; without one, nothing
 * happens.
 */
import { findService, service } from '@/core/instanceServices'

export function isRatingOffered(): boolean {
  return Boolean(findService('RatingAppStoreService')?.state.enabled)
}

export function openRating(): void {
  const action = service('RatingAppStoreService').model.configurations?.profile?.action
  if (action) service('ActionsService').execAction(action.type, action.actionData)
}
