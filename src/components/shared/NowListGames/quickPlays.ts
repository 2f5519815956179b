import { ZEVO_SERVICES } from '@/core/endpoints'
import { DEPLOYMENT } from '@/core/configuration/deployment'
import { askGameService } from '@/core/http/askGameService'
import { logInfo } from '@/core/Logger'
import { isPostLogOnParameters } from '@/services/games/dieciEmarbo/postLogOnParameters'
import type { PotentialWin } from '@/services/games/dieciEmarbo/potentialWin'
import { pickRandomly } from '@/services/games/engine/pickRandomly'
import { isSuccess, readGameAnswer, withTimeQuery } from '@/services/games/gameRequests'
import { askProposals, isQuickPlay } from '@/services/proposals/askProposals'
import type { TenMarboProposal } from '@/services/proposals/proposalCard'
import { vincitaPotenzialeDieciEmarboMix } from '@/services/proposals/vincitaPotenzialeDieciEmarboMix'

export interface QuickPlay extends TenMarboProposal {
  /** 0 when the calculator can't say. */
  vinMax: PotentialWin | 0
}

/** The proposals that the quick play sells, each with what it can win. */
export async function askQuickPlays(): Promise<QuickPlay[]> {
  const { numeroSpecialeAbilitato, moltiplicatoreGong } = await getPostLoOn()
  const cards = await askProposals('PROPOSALSPLAYED_NOW', DEPLOYMENT.quickPlayPointOfSale)
  return cards.filter(isQuickPlay).map((card) => ({
    ...card,
    vinMax: vincitaPotenzialeDieciEmarboMix(card, numeroSpecialeAbilitato, moltiplicatoreGong),
  }))
}

/** What the wins depend on. Without an answer the plays are shown all the same. */
async function getPostLoOn() {
  try {
    const address = withTimeQuery(ZEVO_SERVICES.DIECIEMARBO.POSTLOGON)
    const answer = readGameAnswer(await askGameService(address))
    if (isSuccess(answer) && isPostLogOnParameters(answer)) {
      const { numeroSpecialeAbilitato, parametriGiocoPerTipoGiocata } = answer
      const { moltiplicatoreGong } = parametriGiocoPerTipoGiocata.IMMEDIATA
      return { numeroSpecialeAbilitato, moltiplicatoreGong }
    }
  } catch (error) {
    logInfo('[NowListGames]', 'no parameters', error)
  }
  return { numeroSpecialeAbilitato: false, moltiplicatoreGong: 0 }
}

const ALL_NUMBERS = Array.from({ length: 90 }, (_, index) => index + 1)

/** As many as the proposal has, in the order in which they are drawn. */
export function getRandomNumbers(proposed: readonly number[]): number[] {
  return pickRandomly(ALL_NUMBERS, proposed.length)
}
