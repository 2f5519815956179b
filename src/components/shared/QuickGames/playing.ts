import { BUS } from '@/core/events/viewBus'
import { leaveForGame } from '@/services/cart/leaveForGame'
import { CARD_SESSION_KEYS, parseCard } from '@/services/cart/savedCard'
import type { ProposalCard } from '@/services/proposals/proposalCard'

/** Played as it is, or opened to be changed first. */
export type ProposalAction = 'GOTOHOME' | 'EDITING'

export const REPLAY_KINDS = { GOTOHOME: 'gioca', EDITING: 'modifica' } as const satisfies Record<
  ProposalAction,
  string
>

/** Whether the play now lies where its game looks for one to take over. */
export function storeProposal({ saved, tipo }: ProposalCard, action: ProposalAction): boolean {
  const card = { ...parseCard(saved), action, proposal: true }
  return leaveForGame(CARD_SESSION_KEYS[tipo].replay, JSON.stringify(card))
}

/** The deep link of the game. */
export function gameLink(card: ProposalCard): string {
  switch (card.tipo) {
    case 'DIECIEMARBO':
      return '10eMarbo'
    case 'MARBOPIU':
      return 'MarboPiu'
    case 'MARBO':
      return 'Marbo'
    case 'CINQUEEMARBO':
      return card.tipoModalita === 'SISTEMA_INTEGRALE'
        ? 'sistemiIntegraliDorabella'
        : 'plurimeDorabella'
  }
}

export function trackingCore(
  card: ProposalCard,
  index: number,
  action: ProposalAction,
  isExpanded: boolean,
): void {
  BUS.emit('APP-TRACKING', 'PUNTO_VENDITA:GIOCATE_VELOCI', {
    event_action: card.tipo === 'CINQUEEMARBO' ? 'dorabella' : gameLink(card).toLowerCase(),
    event_label: `b${index + 1}:${REPLAY_KINDS[action]}:${isExpanded ? 'espanso' : 'ridotto'}`,
  })
}
