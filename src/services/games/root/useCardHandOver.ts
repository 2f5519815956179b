import { computed, ref, shallowRef } from 'vue'
import { service } from '@/core/instanceServices'
import { cloneJSObject } from '@/core/utils/records'
import { BUS } from '@/core/events/viewBus'
import { leaveForGame } from '@/services/cart/leaveForGame'
import { isFavorite } from '@/services/cart/playOf'
import {
  CARD_SESSION_KEYS,
  findEditSource,
  withEditStamp,
  type CardType,
  type SavedCard,
} from '@/services/cart/savedCard'
import { buildEndConvertToStrCard } from '../cards/buildEndConvertToStrCard'
import type { GameCardEnvelope } from '../cards/gameCardEnvelope'
import { editedCardId, endEdit } from './editKeys'

interface HandOverSetup<Confirmed> {
  cardTypes: readonly CardType[]
  /** Members of the game's requests that are no part of the play. */
  stripped: readonly string[]
  confirmed: () => Confirmed | null
}

/** Hands the confirmed slip to the favourites and to the cart. */
export function useCardHandOver<Confirmed>(setup: HandOverSetup<Confirmed>) {
  const { cardTypes } = setup
  const cardStringForFavorites = ref<SavedCard>('')
  /** The pre-validated play as it went to the cart: the engine clears its own when the step is left. */
  const detailBookingOpenDetail = shallowRef<Confirmed | null>(null)
  const isCardFavorite = computed(() => isFavorite(cardStringForFavorites.value))

  function setCardStringForFavorites(envelope: GameCardEnvelope): void {
    const members = Object.entries(envelope.card).filter(([name]) => !setup.stripped.includes(name))
    const card = Object.fromEntries(members)
    cardStringForFavorites.value = buildEndConvertToStrCard({ ...envelope, card }) ?? ''
  }

  function saveLocalFavorite(): void {
    if (!cardStringForFavorites.value) return
    const card = stampedCard()
    // A heart on the way does not end the edit of a cart card: the shop would sell old and new.
    if (findEditSource(service('QRCODECARDS'), card) < 0) endEdit(cardTypes)
    BUS.emit('SAVE_FAVORITE_CARD', card)
  }

  /** The edit goes on until the cart has accepted the card: a second try must replace it too. */
  function saveQrcodeLocal(): void {
    if (!cardStringForFavorites.value) return
    detailBookingOpenDetail.value = cloneJSObject(setup.confirmed())
    BUS.emit('SAVE_QRCODE_CARD', stampedCard())
  }

  /** Leaves the slip for the next visit: the app is about to start anew. */
  function keepSlip(): void {
    const [type] = cardTypes
    if (!type || !cardStringForFavorites.value) return
    leaveForGame(CARD_SESSION_KEYS[type].replay, stampedCard())
  }

  function stampedCard(): SavedCard {
    const id = editedCardId(cardTypes)
    const card = cardStringForFavorites.value
    return id === undefined ? card : withEditStamp(card, id)
  }

  return {
    cardStringForFavorites,
    detailBookingOpenDetail,
    isCardFavorite,
    setCardStringForFavorites,
    saveLocalFavorite,
    saveQrcodeLocal,
    keepSlip,
  }
}
