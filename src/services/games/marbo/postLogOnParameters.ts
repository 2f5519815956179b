import { isRecord } from '@/core/isRecord'
import { readText } from '@/core/readText'
import type { DrawDate } from '@/core/utils/dates'
import { recordsIn } from '../answerMembers'
import type { BetKey, PlayedBetKey } from './giocata'

// Amounts are cents.

const LIMIT_NAMES = [
  'minimoImportoSingolaSorte',
  'massimoImportoSingolaSorte',
  'risoluzioneImportoSingolaSorte',
  'minimoImportoTotale',
  'massimoImportoTotale',
  'risoluzioneImportoTotale',
  'massimoImportoVincita',
] as const

/** "Totale" is the sum of the stakes on one wheel in one draw, not the price of the slip. */
export type Limits = Record<(typeof LIMIT_NAMES)[number], number>

interface Multiplier {
  valore: number
  /** The count of decimals in `valore`. */
  precisione: number
}

export type Multipliers = Partial<Record<PlayedBetKey, Multiplier>>

type MultipliersByType = Partial<Record<string, { moltiplicatore?: Multipliers }>>

/** A MarboPiu play: so many numbers, with fixed stakes. */
export interface PromotionalPlay {
  numeri: number
  sorti: Partial<Record<BetKey, { importo: number }>>
}

export interface Promotion {
  tipoPromozione: string
  /** By the name of the type. */
  tipiGiocatePromo?: Record<string, PromotionalPlay>
}

/** What the game offers to this player. Asked for at every entry, and never stored. */
export interface PostLogOnParameters {
  massimoNumeroMultiple: number
  massimoNumeroAbbonamenti: number
  /** Zevoro Rez */
  oroAbilitato: boolean
  parametriGioco: Limits
  moltiplicatori: Multipliers
  promozioni?: Promotion[] | null
  /** One entry for each MarboPiu type, and "ORO1", whose limits the service sends in a list. */
  parametriGiocoPerTipoGiocataPromozionaleMarbo?: { tipoGioco: string; parametri: Limits }[] | null
  moltiplicatoriPerTipoGiocataPromozionaleMarbo?: MultipliersByType | null
  moltiplicatoriPerTipoGiocataPromozionaleOro?: MultipliersByType | null
  /** The wheel of the month, in upper case. */
  ruotaDedadudoziInPromozione?: string | null
  /** By the count of matching symbols. */
  moltiplicatoriSimboli?: Record<string, Multiplier> | null
  /** `mese` is 1 to 12. */
  promozioniSimboliRuota?: { mese: number; ruota: string }[] | null
  /** The coming draws. */
  concorsi?: { codice: DrawDate }[] | null
}

function isLimits(limits: unknown): limits is Limits {
  return isRecord(limits) && LIMIT_NAMES.every((name) => typeof limits[name] === 'number')
}

/** Asks for what a plain slip needs. A promotion that lacks something refuses only its own slips. */
export function isPostLogOnParameters(answer: unknown): answer is PostLogOnParameters {
  return (
    isRecord(answer) &&
    typeof answer.massimoNumeroMultiple === 'number' &&
    typeof answer.massimoNumeroAbbonamenti === 'number' &&
    isLimits(answer.parametriGioco) &&
    isRecord(answer.moltiplicatori)
  )
}

/** Leaves out the offers that cannot be read, so that the rest of the game can be played. */
export function withReadableOffers(answer: PostLogOnParameters): PostLogOnParameters {
  const { promozioniSimboliRuota: calendar } = answer
  return {
    ...answer,
    promozioni: recordsIn(answer.promozioni).map(({ tipoPromozione, tipiGiocatePromo }) => ({
      tipoPromozione: readText(tipoPromozione),
      tipiGiocatePromo: readPromotionalPlays(tipiGiocatePromo),
    })),
    parametriGiocoPerTipoGiocataPromozionaleMarbo: recordsIn(
      answer.parametriGiocoPerTipoGiocataPromozionaleMarbo,
    ).flatMap(({ tipoGioco, parametri: listed }) => {
      const parametri: unknown = Array.isArray(listed) ? listed[0] : listed
      return isLimits(parametri) ? [{ tipoGioco: readText(tipoGioco), parametri }] : []
    }),
    ruotaDedadudoziInPromozione: readText(answer.ruotaDedadudoziInPromozione),
    promozioniSimboliRuota:
      calendar &&
      recordsIn(calendar).flatMap(({ mese, ruota }) =>
        typeof mese === 'number' && typeof ruota === 'string' ? [{ mese, ruota }] : [],
      ),
  }
}

function readPromotionalPlays(byName: unknown): Record<string, PromotionalPlay> {
  const plays = Object.entries(isRecord(byName) ? byName : {})
  return Object.fromEntries(
    plays.flatMap(([name, play]) => (isPromotionalPlay(play) ? [[name, play]] : [])),
  )
}

/** With one of its stakes left out, a type would be sold at another price. */
function isPromotionalPlay(play: unknown): play is PromotionalPlay {
  if (!isRecord(play) || typeof play.numeri !== 'number' || !isRecord(play.sorti)) return false
  const stakes = Object.values(play.sorti)
  return (
    stakes.length > 0 && stakes.every((one) => isRecord(one) && typeof one.importo === 'number')
  )
}
