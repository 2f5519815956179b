/**
 * Prefixes for log lines, one for each part of the game's engine, all starting with `[core]`.
 */
export const LOG = {
  controller: '[core] MARBO-CONTROLLER:',
  services: '[core] MARBO-SERVICES-MODULE:',
  marbopiu: '[core] MARBO-MODULE-MARBOPIU:',
  numbers: '[core] MARBO-MODULE-NUMBERS:',
  options: '[core] MARBO-MODULE-OPTIONS:',
  confirm: '[core] MARBO-MODULE-CONFIRM:',
  detail: '[core] MARBO-MODULE-DETAIL:',
} as const
