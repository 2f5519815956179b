/*
 * Reads the offered types from the post-logon's promotions and the default type's name from the
 * remote configuration. Nothing is kept here, and the default name need not be among the types, so
 * callers need a fallback.
 */
import { storedConfiguration } from '@/core/configuration/remoteConfiguration'
import type { Promotion, PromotionalPlay } from '@/services/games/marbo/postLogOnParameters'
import { MARBO_PIU_BETS, type MarboPiuType } from './marbopiuRecord'

/** The types that the post-logon answer offers, by name. */
export function readTypes(promozioni: readonly Promotion[] | null | undefined): MarboPiuType[] {
  const promotion = promozioni?.find(({ tipoPromozione }) => tipoPromozione === 'MARBO_PIU')
  // Names compare by character, so one with 10 comes before one with 2; the first may become the
  // default.
  return Object.entries(promotion?.tipiGiocatePromo ?? {})
    .map(([name, { numeri, sorti }]) => ({
      name,
      numbers: numeri,
      cent: Object.values(sorti).reduce((sum, { importo }) => sum + importo, 0),
      sorti: _orderSorti_(sorti),
    }))
    .sort((one, other) => (one.name < other.name ? -1 : 1))
}

export function defaultTypeName(): string {
  const configured = storedConfiguration()?.configurations?.marboPiuDefaultGame
  return typeof configured === 'string' ? configured : 'MARBO_PIU_4_EURO'
}

function _orderSorti_(sorti: PromotionalPlay['sorti']): MarboPiuType['sorti'] {
  const ordered: MarboPiuType['sorti'] = {}
  // Keys keep the order of their insertion, so this loop sets the order of the bets.
  for (const key of MARBO_PIU_BETS) if (sorti[key]) ordered[key] = { ...sorti[key] }
  return ordered
}
