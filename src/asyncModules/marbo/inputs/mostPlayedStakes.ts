import { isRecord } from '@/core/isRecord'
import { setting, storedConfiguration } from '@/core/configuration/remoteConfiguration'

/** The operator's quick amounts in cents, by the key of a bet. */
export function mostPlayedStakes(): Map<string, number[]> {
  const byBet = setting(storedConfiguration(), 'importi_piu_giocati')?.marbo
  return new Map(
    Object.entries(isRecord(byBet) ? byBet : {}).map(([key, stakes]) => [
      key,
      Array.isArray(stakes) ? stakes.filter(isStake) : [],
    ]),
  )
}

function isStake(cents: unknown): cents is number {
  return Number.isInteger(cents) && Number(cents) > 0
}
