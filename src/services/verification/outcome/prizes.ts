/** Cents. What is no amount gives NaN: it may stand for a prize all the same. */
export function readPrize(amount: unknown): number {
  const cents = Number(amount ?? 0)
  return cents >= 0 ? cents : NaN
}

/**
 * Whoever is told to have lost throws the ticket away. A service that names a prize beside a loss has
 * told no outcome: better none than a winning ticket thrown away.
 */
export const namesPrize = (...prizes: readonly number[]) => prizes.some((cents) => cents !== 0)
