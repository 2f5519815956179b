import type { DrawCounts } from './giocata'

/**
 * For the immediate draw the server calls multiples what we call subscriptions, and the other way
 * round. Translates a record of draw types in either direction, into a copy. The pre-validation
 * alone speaks as we do.
 */
export function _inverterAbbonamentiMultiple_<Draws extends { IMMEDIATA?: Partial<DrawCounts> }>(
  draws: Draws,
): Draws {
  if (!draws.IMMEDIATA) return draws
  const { numeroMultiple, numeroAbbonamenti } = draws.IMMEDIATA
  const counts = { numeroMultiple: numeroAbbonamenti, numeroAbbonamenti: numeroMultiple }
  return { ...draws, IMMEDIATA: { ...draws.IMMEDIATA, ...counts } }
}
