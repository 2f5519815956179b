/**
 * Holds one fixed text for each part of the game's engine, kept as read-only literal types by `as
 * const`.
 */
export const LOG = {
  controller: '[core] 5eMARBO-CONTROLLER:',
  services: '[core] 5-E-MARBO-SERVICES-MODULE',
  numbers: '[core] 5-E-MARBO-NUMBERS-MODULE:',
  options: '[core] 5-E-MARBO-OPTIONS-MODULE:',
  confirm: '[core] 5-E-MARBO-CONFIRM-MODULE:',
  detail: '[core] 5-E-MARBO-DETAIL-MODULE:',
  remoteFavorite: '[core] 5-E-MARBO-REMOTE-FAVORITE-MODULE:',
} as const
