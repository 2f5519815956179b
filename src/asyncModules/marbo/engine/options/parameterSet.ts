/*
 * Chooses the limits and multipliers by which a slip is judged and paid, and joins the multipliers
 * to its stakes. The choice depends on the kind of visit and on Zevoro Rez, and is made afresh
 * from the slip at each call. Whatever the server left out comes back as undefined, so callers
 * have one case to handle instead of a half-filled set.
 */
import type { PlayedBet } from '@/services/games/marbo/giocata'
import type {
  Limits,
  Multipliers,
  PostLogOnParameters,
} from '@/services/games/marbo/postLogOnParameters'
import { stakesOf, type Bet } from './bets'
import { playsOro } from './optionsRecord'
import type { Slip } from './slip'

const ORO_TYPE = 'ORO1'

/** The limits and multipliers that hold for one kind of slip. */
export interface ParameterSet {
  parametri: Limits
  moltiplicatore: Multipliers
  /** With Zevoro Rez: what the same bets pay without it. */
  moltiplicatoriBase: Multipliers | null
}

/** Undefined when the server has named no limits or no multipliers for such a slip. */
export function parameterSetOf(slip: Slip): ParameterSet | undefined {
  const { options, parameters } = slip
  if (!parameters) return undefined
  if (slip.isMarboPiu && !options.numeroOroSelected) {
    return completeSet(limitsOf(parameters, slip.marboPiuType?.name), marboPiuMultipliers(slip))
  }
  if (playsOro(options)) return oroSet(parameters)
  // Also reached when Zevoro Rez is chosen on a plain slip that does not allow it: with an
  // Estratto beside it, Ambo pays 240 and not 480.
  return completeSet(parameters.parametriGioco, parameters.moltiplicatori)
}

export function marboPiuMultipliers({ parameters, marboPiuType }: Slip): Multipliers | undefined {
  if (!marboPiuType) return undefined
  const byType = parameters?.moltiplicatoriPerTipoGiocataPromozionaleMarbo
  return byType?.[marboPiuType.name]?.moltiplicatore
}

/** The stakes of these bets, each with its multiplier; undefined when one has none. */
export function playedBets(
  bets: readonly Bet[],
  multipliers: Multipliers,
): PlayedBet[] | undefined {
  const played: PlayedBet[] = []
  // A bet can give several stakes. An Estratto determinato on positions 2 and 4 gives two, and
  // each looks up its multiplier under its own key.
  for (const stake of bets.flatMap(stakesOf)) {
    const multiplier = multipliers[stake.key]
    // Gives up the whole list instead of skipping the bet, so that no play goes out with fewer
    // bets than the player laid.
    if (!multiplier) return undefined
    played.push({ ...stake, moltiplicatore: multiplier.valore, precisione: multiplier.precisione })
  }
  return played
}

function oroSet(parameters: PostLogOnParameters): ParameterSet | undefined {
  const listed = parameters.moltiplicatoriPerTipoGiocataPromozionaleOro?.[ORO_TYPE]?.moltiplicatore
  if (!listed) return undefined
  // Entries without a value, or with zero, are dropped. A stake on such a bet then finds no
  // multiplier in `playedBets`.
  const paying = Object.fromEntries(Object.entries(listed).filter(([, one]) => one?.valore))
  // Keeps the plain multipliers of just those bets that Zevoro Rez pays, such as 240 for Ambo
  // beside its 480.
  const base = Object.entries(parameters.moltiplicatori).filter(([key]) => key in paying)
  return completeSet(limitsOf(parameters, ORO_TYPE), paying, Object.fromEntries(base))
}

function limitsOf(parameters: PostLogOnParameters, type: string | undefined) {
  const entries = parameters.parametriGiocoPerTipoGiocataPromozionaleMarbo
  return entries?.find(({ tipoGioco }) => tipoGioco === type)?.parametri
}

function completeSet(
  parametri: Limits | undefined,
  moltiplicatore: Multipliers | undefined,
  moltiplicatoriBase: Multipliers | null = null,
): ParameterSet | undefined {
  if (!parametri || !moltiplicatore) return undefined
  return { parametri, moltiplicatore, moltiplicatoriBase }
}
