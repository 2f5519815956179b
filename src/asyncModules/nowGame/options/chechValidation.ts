/*
 * Compares one play's stake with the limits that fit its options and returns the first limit it
 * exceeds, or undefined when it passes. The chosen tables go through stakeLimit together with the
 * count of numbers played.
 */
import { stakeLimit, type DrawParameters } from '@/services/games/dieciEmarbo/postLogOnParameters'
import type { TenMarboPlay } from '@/services/proposals/proposalCard'

/** The first limit, in cents, that the play's stake is over with so many numbers. */
export function chechValidation(
  { importo, estrazioni, numeroSpeciale, doppioOro }: TenMarboPlay,
  limits: DrawParameters,
  numberCount: number,
): number | undefined {
  // An option that isn't played leaves a falsy entry instead of its table. The order decides which
  // limit is returned when several are exceeded, so the general table comes last.
  const tables = [
    numeroSpeciale && limits.massimoImportoPostaPerNumeroPronosticiConNumeroSpeciale,
    doppioOro && limits.massimoImportoPostaPerNumeroPronosticiConDoppioOro,
    estrazioni.IMMEDIATA.importoOvertime > 0 &&
      limits.massimoImportoPostaPerNumeroPronosticiConOvertime,
    limits.massimoImportoPostaPerNumeroPronostici,
  ]
  // The comparison is strict: a stake of 500 passes a limit of 500, and 501 returns 500.
  return tables
    .map((table) => stakeLimit(table || undefined, numberCount))
    .find((maximum) => maximum !== undefined && maximum < importo)
}
