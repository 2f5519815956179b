/**
 * Holds the prefixes that tell which part of the game wrote a log line; `buildPurchase`, for
 * example, logs with `LOG.confirm`.
 */
export const LOG = {
  controller: '[core] 10eMARBO-CONTROLLER:',
  services: '[core] 10-E-MARBO-SERVICES-MODULE',
  numbers: '[core] 10-E-MARBO-NUMBERS-MODULE:',
  options: '[core] 10-E-MARBO-OPTIONS-MODULE:',
  confirm: '[core] 10-E-MARBO-CONFIRM-MODULE:',
  detail: '[core] 10-E-MARBO-DETAIL-MODULE:',
  promotion: '[core] 10-E-MARBO-PROMOTION-MODULE:',
  remoteFavorite: '[core] 10-E-MARBO-REMOTE-FAVORITE-MODULE:',
} as const
