/** A Marbo or MarboPiu play. Amounts are cents. */
export interface MarboPlay {
  numeri: number[]
  /** "TUTTE" costs as much as one wheel. */
  ruote: string[]
  sorti: { key: string; value: number }[]
  /** Zevoro Rez */
  numeroOro: boolean
  abbonamenti: number
  multiple: number
}

export function marboPriceCents(play: MarboPlay): number {
  const wheelCents = play.sorti.reduce(
    (sum, { key, value }) => sum + (play.numeroOro && !isPositional(key) ? 2 * value : value),
    0,
  )
  return wheelCents * play.ruote.length * play.abbonamenti * play.multiple
}

/** Zevoro Rez does not apply to a bet on a number's place in the draw. */
const isPositional = (bet: string) => bet.startsWith('ESTRATTO_DETERMINATO')
