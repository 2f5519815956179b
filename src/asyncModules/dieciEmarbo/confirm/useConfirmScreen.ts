/*
 * Runs one visit to the confirm step by tying the shared confirm logic to this game's events and
 * record. On arrival it prepares the slip for the favourites, tracks the options left out and
 * schedules the uncovering. If the draw closes before the purchase, the slip is pre-validated
 * again; success reopens the purchase for the next draw, failure leaves the step.
 */
import { computed, onScopeDispose, ref } from 'vue'
import { useBus } from '@/core/events/viewBus'
import { whenTrue } from '@/core/whenTrue'
import { useConfirmStep } from '@/services/games/confirm/useConfirmStep'
import { trackInteraction } from '@/services/games/root/gameTracking'
import type { ConfirmedCard } from '../engine/confirm/confirmRecord'
import { emitGame, GAME_EVENTS } from '../engine/gameEvents'
import { useGame } from '../root/gameContext'

/** Under the cover of a replay, the steps need this long to slide into place. */
const UNCOVER_MS = 200

/** One visit to the confirm step: what it does on arrival, and its ways out. */
export function useConfirmScreen() {
  const game = useGame()
  const { confirm } = game.model

  /** The slip has been moved on to a draw that is still open. */
  const hasMovedOn = ref(false)

  const exits = useConfirmStep({
    game: game.name,
    // Both are functions because their answers change during the visit.
    isShown: () => game.isShown,
    isConfirmed: () => confirm.visible,
    keepSlip() {
      builCardStringForFavorites()
      game.keepSlip()
    },
    buy: () => emitGame('viewEmit_10emarbo_buyCard'),
    freePurchase: () => emitGame('viewEmit_10emarbo_freePurchase'),
    services: game.model.services,
    backToOption: () => emitGame('viewEmit_10emarbo_backToOption'),
    confirmAgain,
    handOver() {
      builCardStringForFavorites()
      game.saveQrcodeLocal()
    },
  })

  // The same proposal goes through the whole confirm chain again, which answers with the new
  // pre-validation or with `false`.
  function confirmAgain(answer: (result: unknown) => void): void {
    emitGame('viewEmit_10emarbo_ConfirmCard', { propostaGiocata: game.proposal }, answer)
  }

  function builCardStringForFavorites(): void {
    // After a reset there is no request to keep, and the favourites stay as they are.
    const card = confirm.lastCard?.giocata
    if (card) game.setCardStringForFavorites({ typeGame: 'DIECIEMARBO', origin: 'confirm', card })
  }

  function sendTrackingStart(card: ConfirmedCard): void {
    const names = optionsLeftOut(card)
    game.tracking('S3_RIEPILOGO', {
      $OPZIONIGIOCATA: names.join(' - '),
      $OPZIONI_GIOCATA_ADOBE: names.join(' | '),
    })
    trackInteraction('STEPS_SCHEDINA', { context: '10eMarbo', step: 'step3-riepilogo giocata' })
  }

  /** The draw has closed, and the player wants the next one. */
  function buyNextCombination(): void {
    // The event may arrive when the game is out of sight or the step is closed; nothing may be
    // confirmed then.
    if (!game.isShown || !confirm.visible) return
    confirmAgain((result) => {
      if (!result) return exits._calcel_() // the summary names a closed draw
      // `isForNextDraw` needs both changes: a move to a new draw, and a purchase that is not
      // stopped.
      exits.stopBuy.value = false
      hasMovedOn.value = true
    })
  }

  function hasDrawBegun(): boolean {
    const { estrazioni, raccoltaFrequenteCorrente: draw } = confirm.card ?? {}
    const { timeSecondCountDown, progressivoGiornaliero } = game.inputs.countDownModel
    // Only a slip with a five-minute draw can be overtaken, and only at exactly zero seconds. A
    // slip for draw 57 ignores the zero of draw 56.
    if (!estrazioni?.FREQUENTE.selezionata || timeSecondCountDown !== 0) return false
    return progressivoGiornaliero === draw?.progressivoGiornaliero
  }

  useBus(GAME_EVENTS.viewEmit_10emarbo_buyNextCombination, buyNextCombination)
  useBus(GAME_EVENTS.viewEmit_10emarbo_closePreconvalida, exits._calcel_)
  useBus(GAME_EVENTS.viewEmit_10emarbo_ClientConfirm_ConvertToQrcode, exits.sendConfirmForQrcode)
  whenTrue(hasDrawBegun, () => (hasMovedOn.value = false))

  if (confirm.visible && confirm.card) {
    builCardStringForFavorites()
    sendTrackingStart(confirm.card)
  }

  const timer = setTimeout(game.confirmOpen, UNCOVER_MS)
  // Leaving within the 200 ms must cancel the call, or it would act on a step that is gone.
  onScopeDispose(() => clearTimeout(timer))

  return { ...exits, isForNextDraw: computed(() => hasMovedOn.value && !exits.stopBuy.value) }
}

function optionsLeftOut(card: ConfirmedCard): string[] {
  // EXTRA counts as left out only beside a five-minute draw. A slip with `importoNS` 100, EXTRA
  // played and the other amounts zero gives "vudeva riv" and "gong".
  const isLeftOut = {
    oro: !card.importoNS,
    'vudeva riv': !card.importoDO,
    extra: !card.overtimeImp && card.estrazioni.FREQUENTE.selezionata,
    gong: !card.importoGong,
  }
  return Object.entries(isLeftOut).flatMap(([name, applies]) => (applies ? name : []))
}
