import { onScopeDispose, ref, shallowRef } from 'vue'
import { logInfo } from '@/core/Logger'
import { parseCard, type CardType } from '@/services/cart/savedCard'
import type { ProposalMarker } from '../proposalMarker'
import { editedCardId, endEdit, findWaitingCard } from './editKeys'

const OFFER_MS = 500

/** What a card to replay may carry beside its play. */
export interface ReplayMarks {
  proposal?: unknown
  action?: unknown
  idEdit?: unknown
}

export interface ReplaySetup<Card> {
  cardTypes: readonly CardType[]
  /** Undefined, or an exception, for a card that the game can't play; it tells the player itself. */
  read: (stored: Record<string, unknown>) => Card | undefined
  /** False for a card of another kind of visit: it stays stored. */
  fitsVisit?: (stored: Record<string, unknown>) => boolean
  /** The actions by which a proposal is played as it is. */
  playActions?: readonly string[]
}

/** Takes the card that another screen has left for the game in session storage. */
export function useCardReplay<Card extends ReplayMarks>(setup: ReplaySetup<Card>) {
  const { cardTypes, fitsVisit = () => true, playActions = ['GOTOHOME'] } = setup
  /** The screens have half a second to take it. */
  const replayCard = shallowRef<Card | null>(null)
  const proposal = ref<ProposalMarker>(null)
  let endOffer = () => {}

  /** False when no card was waiting; a card that was refused leaves `replayCard` empty. */
  function checkReplayCard(): boolean {
    endOffer()
    const waiting = findWaitingCard(cardTypes, isForThisVisit)
    const card = waiting && readCard(waiting.text)
    // Any stamp counts: a card that is edited a second time still comes with its first.
    if (card?.idEdit === undefined) endEdit(cardTypes)
    proposal.value = card ? markerOf(card) : null
    if (!waiting) return false

    replayCard.value = card ?? null
    const timer = setTimeout(() => endOffer(), OFFER_MS)
    endOffer = () => {
      endOffer = () => {}
      clearTimeout(timer)
      replayCard.value = null
      if (sessionStorage.getItem(waiting.key) === waiting.text)
        sessionStorage.removeItem(waiting.key)
    }
    return true
  }

  /** A damaged card is for any visit, so that the first one removes it. */
  function isForThisVisit(text: string): boolean {
    const stored = parseCard(text)
    return !stored || fitsVisit(stored)
  }

  function readCard(text: string): Card | undefined {
    try {
      const stored = parseCard(text)
      if (!stored) throw new TypeError('the card is no record')
      return setup.read(stored)
    } catch (error) {
      logInfo('[view] giocaFavorite', String(error))
    }
  }

  function markerOf({ proposal: isProposal, action }: Card): ProposalMarker {
    if (!isProposal) return null
    if (action === 'EDITING') return 'M'
    return playActions.some((playAction) => playAction === action) ? 'Y' : null
  }

  /** An edited card stays on the slip; any other goes on to the confirm step by itself. */
  function isEditing(card: Card): boolean {
    return card.action === 'EDITING' || editedCardId(cardTypes) !== undefined
  }

  function forget(): void {
    endOffer()
    proposal.value = null
  }

  /** A root that lives on gets its exit just after the cart has left it a card to edit. */
  function leave(): void {
    forget()
    if (!findWaitingCard(cardTypes)) endEdit(cardTypes)
  }

  /** Else the next visit would open with this card, and its new slip would replace the saved one. */
  function dropWaitingCard(): void {
    const waiting = findWaitingCard(cardTypes, isForThisVisit)
    if (!waiting) return
    sessionStorage.removeItem(waiting.key)
    endEdit(cardTypes)
  }

  onScopeDispose(forget)

  return { replayCard, proposal, checkReplayCard, isEditing, forget, leave, dropWaitingCard }
}
