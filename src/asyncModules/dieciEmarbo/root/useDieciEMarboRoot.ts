import { proxyRefs, reactive, ref, watch } from 'vue'
import { fillHosts } from '@/core/configuration/hostPlaceholders'
import { setting } from '@/core/configuration/remoteConfiguration'
import { BUS, useBus } from '@/core/events/viewBus'
import { whenTrue } from '@/core/whenTrue'
import { leaveForGame } from '@/services/cart/leaveForGame'
import { NO_OPTIONS, playFields } from '@/services/games/dieciEmarbo/playTracking'
import { IMPORTED_NUMBERS_KEY } from '@/services/games/importedNumbers'
import { bookedEuro, trackInteraction } from '@/services/games/root/gameTracking'
import { useGameRoot } from '@/services/games/root/useGameRoot'
import { startDieciEMarbo } from '../engine'
import { emitGame } from '../engine/gameEvents'
import { TutorialToolTip } from '../hints/TutorialToolTip'
import type { GameInputs } from './gameContext'
import { readReplayCard, type ReplayCard } from './readReplayCard'
import { useConversion } from './useConversion'
import { useExitAlert } from './useExitAlert'

declare module '@/core/events/viewBus' {
  interface ViewEvents {
    'LOAD-TUTORIAL': [game: string]
  }
}

export type DieciEMarboRoot = ReturnType<typeof useDieciEMarboRoot>

/** The state of one visit to 10eMarbo. `fillSlip` has the step screens take a card to replay. */
export function useDieciEMarboRoot(inputs: GameInputs, fillSlip: (card: ReplayCard) => void) {
  const model = startDieciEMarbo()
  const toolTips = new TutorialToolTip()
  const exitAlert = useExitAlert(
    () => model.state.enabled && !isResult(frame.currentStateView.value),
  )

  /** While false, a white cover hides the slip that is being loaded or filled in. */
  const visible = ref(false)
  const subHeaderOpen = ref(true)
  const importGame = ref(false)
  /** Whether the last look found a card to replay. */
  const gotoConfirm = ref<boolean>()
  const confirmGotoHome = ref(false)
  const customTrackingPorperty = reactive({ ...NO_OPTIONS })

  const frame = useGameRoot({
    name: 'dieciEmarbo',
    currentSection: () => inputs.currentSection,
    model,
    cardTypes: ['DIECIEMARBO'],
    stripped: ['salva', 'proposta'],
    replay: {
      read: (stored) => readReplayCard(stored, model.options.gamesParameters),
      playActions: ['GOTOHOME', 'PLAY'],
    },
    tracking: {
      tag: () => 'DIECI_E_MARBO',
      purchaseFields: (isBought) =>
        playFields(isBought ? model.detail.card : null, customTrackingPorperty),
      bookingFields: (card) => playFields(card, customTrackingPorperty, bookedEuro),
    },
    onEnter,
    onExit,
    onEnabled,
    onGivenUp: dropImportedNumbers,
    onDetailLeft: (isInsideGame) => isInsideGame || emitGame('viewEmit_10emarbo_closeDetail'),
  })

  function onEnter(): void {
    Object.assign(customTrackingPorperty, NO_OPTIONS)
    confirmGotoHome.value = false
    emitGame('viewEmit_10emarbo_Enter')
    trackInteraction('STEPS_SCHEDINA', {
      context: '10eMarbo',
      step: 'step1-schedina i tuoi numeri',
    })
    frame.tracking('S1_SCELTA_NUMERI')
    exitAlert.setShowAlertClose('enter')
  }

  function onExit(): void {
    emitGame('viewEmit_10emarbo_Exit')
    exitAlert.setShowAlertClose('exit')
    toolTips.end()
  }

  function onEnabled(hasFoundCard: boolean): void {
    replayOrShow(hasFoundCard)
    if (!frame.replayCard.value) showSlip()
    if (hasFoundCard) dropImportedNumbers() // they would be bought with the card
    checkImportGame()
    const address = setting(inputs.remoteConfig, 'tutorialToolTipUrlConfig')?.dieciEmarbo
    if (typeof address === 'string')
      void toolTips.loadConfigEndStart(fillHosts(address), 'section1')
  }

  /** The entry has ended, and there is nothing to replay. */
  function showSlip(): void {
    visible.value = true
    BUS.emit('LOAD-TUTORIAL', frame.name)
  }

  function dropImportedNumbers(): void {
    sessionStorage.removeItem(IMPORTED_NUMBERS_KEY)
  }

  function checkImportGame(): void {
    importGame.value = sessionStorage.getItem(IMPORTED_NUMBERS_KEY) !== null
  }

  /** A replay runs under the cover, until the confirm step or a failed pre-validation lifts it. */
  function replayOrShow(hasFoundCard: boolean): void {
    const card = frame.replayCard.value
    gotoConfirm.value = hasFoundCard
    confirmGotoHome.value = card?.action === 'GOTOHOME'
    if (!card || frame.isEditing(card)) visible.value = true
    if (card) fillSlip(card)
  }

  /** A list inside the game has left a card to replay. */
  function rePlayGame(): void {
    emitGame('viewEmit_10emarbo_ResetAll')
    visible.value = false
    replayOrShow(frame.checkReplayCard())
  }

  function rePlayFromDetail(): void {
    // A purchase that ends in a later visit has a result, but no card text.
    if (!frame.cardStringForFavorites.value && !model.detail.visible) return
    BUS.emit('OPEN-DEEP-LINK', '10eMarbo')
    // Only the new entry lifts the cover, and a link that is switched off brings none.
    if (frame.currentStateView.value === frame.name) visible.value = false
  }

  function openGame(show: 'frequente' | 'immediata'): void {
    if (show === 'immediata') {
      const idSchedina = model.detail.combinations?.idSchedina
      if (!leaveForGame('idSchedinaImmediata', JSON.stringify({ idSchedina }))) return
    }
    const link = show === 'immediata' ? '@estrazioneImmediata@' : '@estrazioneFrequente@'
    BUS.emit('LOAD-CONTENT', { target: 'component', link })
  }

  useBus('CLOSE-GAME', (context) => frame.isShown.value && exitAlert.closeGame(context))
  useBus(
    'BACK-FROM-ANDROID-EXCEPTION',
    () => frame.isShown.value && exitAlert.backButtonCloseGame(),
  )
  useBus('CLICK-ACTIVITY', () => toolTips.next())

  whenTrue(
    () => model.state.endPostLogOn,
    () => model.state.enabled || showSlip(),
  )
  whenTrue(
    () => model.confirm.visible,
    () => toolTips.end(),
  )
  whenTrue(
    () => model.detail.visible,
    () => {
      frame.handlePurchaseTracking()
      if (model.detail.card?.promozioneOnline) emitGame('viewEmit_10emarbo_checkPromotion')
    },
  )
  watch(frame.currentStateView, (step) => {
    if (isResult(step)) subHeaderOpen.value = true
  })

  return proxyRefs({
    ...frame,
    ...exitAlert,
    ...useConversion(frame),
    inputs,
    model,
    TutorialToolTip: toolTips,
    visible,
    subHeaderOpen,
    importGame,
    gotoConfirm,
    confirmGotoHome,
    customTrackingPorperty,
    rePlayGame,
    rePlayFromDetail,
    openGame,
    confirmOpen: () => void (visible.value = true),
    subHeaderOpenClose: () => void (subHeaderOpen.value = !subHeaderOpen.value),
  })
}

/** Of a purchase or a booking. */
function isResult(step: string): boolean {
  return step.endsWith('_1')
}
