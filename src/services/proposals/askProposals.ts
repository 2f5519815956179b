import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { readAccepted } from '@/core/draws/drawAnswers'
import { ZEVO_SERVICES } from '@/core/endpoints'
import { request } from '@/core/http/request'
import type { ProposalCard, TenMarboProposal } from './proposalCard'
import { coreParserToMobile } from './proposalsParserMix'

/** What a point of sale proposes to play. Rejects without an answer, and when the service refuses. */
export async function askProposals(
  group: 'PROPOSALSPLAYED' | 'PROPOSALSPLAYED_NOW',
  codiceRicevitoria: string | null,
): Promise<ProposalCard[]> {
  const { DEFAULT, LOCAL } = ZEVO_SERVICES[group]
  const answer = await request({
    url: ZEVO_CONFIGURATIONS.local ? LOCAL : DEFAULT,
    type: 'json',
    method: 'POST',
    contentType: 'application/json',
    data: { codiceCanale: 'BRIVANA', codiceRicevitoria },
  })
  return coreParserToMobile(readAccepted(answer))
}

/** A play on one immediate draw and no other: the quick play sells it, the games don't. */
export function isQuickPlay(card: ProposalCard): card is TenMarboProposal {
  if (card.tipo !== 'DIECIEMARBO') return false
  const { FREQUENTE, MARBO, IMMEDIATA } = card.estrazioni
  const isImmediateAlone = IMMEDIATA.selezionata && !FREQUENTE.selezionata && !MARBO.selezionata
  return isImmediateAlone && IMMEDIATA.numeroAbbonamenti === 1
}
