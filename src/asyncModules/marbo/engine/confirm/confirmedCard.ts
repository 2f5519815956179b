/*
 * Adds the texts of the confirm step to a pre-validation answer, for a whole card or for the
 * combinations of a further page.
 */
import { dataConcorsoConvert } from '@/core/utils/dates'
import type {
  PreValidatedCombination,
  PreValidationAnswer,
} from '@/services/games/marbo/preValidationAnswer'
import { combinationBets, longDate } from '../slipTexts'
import { NO_PROMOTION } from '../wheelPromotion'
import type { ConfirmedCard, ConfirmedCombination } from './confirmRecord'

/**
 * The answer must hold at least one combination; an empty list throws here.
 */
export function confirmedCard(answer: PreValidationAnswer): ConfirmedCard {
  const giocate = answer.giocate.map(confirmedCombination)
  const { sortiImp, sortiImpOro, numeri, concorsoIniziale } = giocate[0]!
  const dateImp = `da ${longDate(concorsoIniziale)}`
  return { ...answer, giocate, sortiImp, sortiImpOro, numeriImp: numeri, dateImp }
}

export function confirmedCombination(combination: PreValidatedCombination): ConfirmedCombination {
  const first = dataConcorsoConvert(combination.concorsoIniziale)
  const last = dataConcorsoConvert(combination.concorsoFinale)
  const dataImp = first === last ? `del ${first}` : `dal ${first} al ${last}`
  // `NO_PROMOTION` gives each combination its own empty promotion fields, which are filled in
  // later.
  return { ...combination, dataImp, ...combinationBets(combination), ...NO_PROMOTION }
}
