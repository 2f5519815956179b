/** "Y": a proposal of the point of sale, played as it is. "M": one that the player has changed. */
export type ProposalMarker = 'Y' | 'M' | null

/** What a screen hands to a pre-validation. */
export interface Proposal {
  propostaGiocata?: ProposalMarker
}

/**
 * The member that a request gets for its proposal; none when the caller has named no marker. A
 * proposal whose `requestText` differs from that of its first confirmation becomes "M", in the
 * caller's record too.
 */
export function markProposal(
  proposal: Proposal | null | undefined,
  memory: { propostaGiocataCard: string | null },
  requestText: string,
): { proposta?: ProposalMarker } {
  if (!proposal || !('propostaGiocata' in proposal)) return {}
  if (proposal.propostaGiocata === 'Y') {
    memory.propostaGiocataCard ??= requestText
    if (memory.propostaGiocataCard !== requestText) proposal.propostaGiocata = 'M'
  }
  return { proposta: proposal.propostaGiocata ?? null }
}
