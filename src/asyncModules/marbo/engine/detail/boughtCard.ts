/*
 * Adds display texts to a bought slip and to its combinations. Codes without a text give undefined
 * instead of failing.
 */
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { dataConcorsoConvert, timeStampDateConverter } from '@/core/utils/dates'
import type { BoughtCombination, SlipDetail } from '@/services/games/marbo/boughtSlip'
import { combinationBets, slipBets } from '../slipTexts'
import { NO_PROMOTION } from '../wheelPromotion'
import type { BoughtCard, ShownCombination } from './detailRecord'

const OUTCOMES: Partial<Record<string, string>> = {
  NON_NOTO: 'in attesa di estrazione',
  VINCENTE: 'vincente',
  PERDENTE: 'perdente',
}

/**
 * The first promotion names the slip if it has a label; otherwise the game type does. An unknown
 * `MAI_VISTA` on a MARBO slip therefore shows "Marbo".
 */
export function boughtCard(slip: SlipDetail): BoughtCard {
  const labels: Partial<Record<string, string>> = ZEVO_CONFIGURATIONS.marboTypeGame
  return {
    ...slip,
    tipoGiocoImp: labels[slip.giocatePromozionali[0] ?? ''] ?? labels[slip.tipoGioco],
    dataImp: slip.data === undefined ? '' : timeStampDateConverter(slip.data),
    ...slipBets(slip.poste, slip.posteOro),
  }
}

/**
 * `NON_EMESSA` outranks the outcome: such a combination reads "Non giocata" even if its `esito` is
 * `VINCENTE`.
 */
export function shownCombination(combination: BoughtCombination): ShownCombination {
  return {
    ...combination,
    dataImp: dataConcorsoConvert(combination.codiceConcorso),
    statoImp: combination.stato === 'NON_EMESSA' ? 'Non giocata' : OUTCOMES[combination.esito],
    ...combinationBets(combination),
    ...NO_PROMOTION,
  }
}
