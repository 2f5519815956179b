import { onScopeDispose, ref, watch } from 'vue'
import type { ModuleSection, StepOf } from '@/core/sections'
import { useBus } from '@/core/events/viewBus'
import { whenTrue } from '@/core/whenTrue'
import type { BookingAnswer, CardType } from '@/services/cart/savedCard'
import { endEdit } from './editKeys'
import type { GameName, GameRecords } from './gameRecords'
import { gameTracking, type TrackingSetup } from './gameTracking'
import { useCardHandOver } from './useCardHandOver'
import { useCardReplay, type ReplayMarks, type ReplaySetup } from './useCardReplay'
import { useGameSteps } from './useGameSteps'
import { useLatePurchase } from './useLatePurchase'

interface GameRootSetup<Name extends GameName, Confirmed, Card> {
  name: Name
  /** Further sections that open this game. */
  aliases?: readonly ModuleSection[]
  currentSection: () => string
  model: GameRecords<Confirmed>
  /** Whose session keys bring cards to this game, in the order in which they are read. */
  cardTypes: readonly CardType[]
  /** Members of the game's requests that no card text holds. */
  stripped: readonly string[]
  replay: Omit<ReplaySetup<Card>, 'cardTypes'>
  tracking: TrackingSetup<Confirmed>
  /** The frame has cleared its own state; the game enters its engine. */
  onEnter: () => void
  /** May run twice for one visit. */
  onExit: () => void
  /** The parameters have come and a waiting card has been read: `replayCard` holds it, if playable. */
  onEnabled?: (hasFoundCard: boolean) => void
  /** Left before its parameters came: what waits for the game was for this entry alone. */
  onGivenUp?: () => void
  onDetailLeft: (isInsideGame: boolean) => void
}

/**
 * What the root view of every game does: entry and exit, the steps, a card to replay, the hand-over
 * and its tracking. The view calls `enterSection` once its own state stands: the stack layer has
 * selected the game before the view existed.
 */
export function useGameRoot<Name extends GameName, Confirmed, Card extends ReplayMarks>(
  setup: GameRootSetup<Name, Confirmed, Card>,
) {
  const { name, model, cardTypes, stripped } = setup
  const steps = useGameSteps(setup)
  const replay = useCardReplay({ cardTypes, ...setup.replay })
  const handOver = useCardHandOver({ cardTypes, stripped, confirmed: () => model.confirm.card })
  const tracker = gameTracking(setup.tracking, () => model.services.idTransaction)
  useLatePurchase(model, () => steps.isShown.value)

  const detailBookingOpen = ref(false)
  /** True from every entry until the player goes on: the screens clear their own state by it. */
  const resetAll = ref(false)

  function enterSection(): void {
    steps.startAnew()
    replay.forget()
    closeBookingResult()
    handOver.cardStringForFavorites.value = ''
    setup.onEnter()
    resetAll.value = true
  }

  /** Ends the offer of a replayed card first, which would take this one along: it may be the same. */
  function keepSlip(): void {
    replay.forget()
    handOver.keepSlip()
  }

  function exitSection(): void {
    replay.leave()
    closeBookingResult()
    setup.onExit()
  }

  function giveUp(): void {
    replay.dropWaitingCard()
    setup.onGivenUp?.()
  }

  function gotoView(step: StepOf<Name>): void {
    resetAll.value = false
    steps.gotoView(step)
  }

  /** For the steps that every game has. */
  const open = (step: StepOf<GameName> & StepOf<'marbo'>) => steps.gotoView(step as StepOf<Name>)

  function openDetailBookingOpen(answer?: BookingAnswer): void {
    if (!steps.isShown.value) return
    const handedOver = handOver.detailBookingOpenDetail.value
    // Else it is for an earlier visit, or for a card that was removed from the cart.
    if (!answer || !handedOver) return
    tracker.handleBookingTracking(answer, handedOver)
    if (!answer.status) return // the cart has said why; the player may try again
    endEdit(cardTypes)
    detailBookingOpen.value = true
    open('detail-booking_1')
  }

  function closeBookingResult(): void {
    detailBookingOpen.value = false
    handOver.detailBookingOpenDetail.value = null
  }

  function trackError(word: string | null): void {
    if (!word) return
    const step = steps.currentStateView.value
    if (step === `${name}-options`) tracker.tracking('RIEPILOGO_ERRORE', { $ERROR_MESSAGE: word })
    if (step === `${name}-options-prevalidation_0`) {
      tracker.tracking('GIOCA_ONLINE_ERRORE', { $ERROR_MESSAGE: word })
      tracker.handlePurchaseTracking(word)
    }
  }

  useBus('CURRENT-SELECTED', (selected) => selected === name && enterSection())
  useBus('EXIT-CURRENT-SELECTED', (left) => steps.isOwnSection(left) && exitSection())
  useBus('RESPONSE_ADD_QRCODE_CARD', openDetailBookingOpen)
  // Some ways out of the game take the view down without a word.
  onScopeDispose(exitSection)
  // At once: the view may be gone with the next update.
  watch(steps.isShown, (isShown) => isShown || model.state.enabled || giveUp(), { flush: 'sync' })

  whenTrue(
    () => model.state.enabled === true,
    () => {
      const hasFoundCard = replay.checkReplayCard()
      setup.onEnabled?.(hasFoundCard)
    },
  )
  whenTrue(
    () => model.confirm.visible,
    () => {
      replay.replayCard.value = null
      open('options-prevalidation_0')
    },
  )
  whenTrue(
    () => model.detail.visible,
    () => open('detail_1'),
  )
  watch(() => model.services.errorMsg, trackError)

  const { currentStateView, isShown } = steps
  const { replayCard, proposal, checkReplayCard, isEditing } = replay
  return {
    name,
    currentStateView,
    isShown,
    resetAll,
    detailBookingOpen,
    replayCard,
    proposal,
    ...handOver,
    ...tracker,
    keepSlip,
    enterSection,
    exitSection,
    gotoView,
    checkReplayCard,
    isEditing,
  }
}
