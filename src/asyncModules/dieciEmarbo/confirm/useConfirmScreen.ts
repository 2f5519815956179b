import { onScopeDispose } from 'vue'
import { useBus } from '@/core/events/viewBus'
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

  const exits = useConfirmStep({
    game: game.name,
    isShown: () => game.isShown,
    isConfirmed: () => confirm.visible,
    keepSlip() {
      builCardStringForFavorites()
      game.keepSlip()
    },
    buy: () => emitGame('viewEmit_10emarbo_buyCard'),
    freePurchase: () => emitGame('viewEmit_10emarbo_freePurchase'),
    backToOption: () => emitGame('viewEmit_10emarbo_backToOption'),
    confirmAgain: (answer) =>
      emitGame('viewEmit_10emarbo_ConfirmCard', { propostaGiocata: game.proposal }, answer),
    handOver() {
      builCardStringForFavorites()
      game.saveQrcodeLocal()
    },
  })

  function builCardStringForFavorites(): void {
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

  /** The root pre-validates the slip for the next draw at the same time. */
  function buyNextCombination(): void {
    exits.stopBuy.value = false
  }

  useBus(GAME_EVENTS.viewEmit_10emarbo_buyNextCombination, buyNextCombination)
  useBus(GAME_EVENTS.viewEmit_10emarbo_closePreconvalida, exits._calcel_)
  useBus(GAME_EVENTS.viewEmit_10emarbo_ClientConfirm_ConvertToQrcode, exits.sendConfirmForQrcode)

  if (confirm.visible && confirm.card) {
    builCardStringForFavorites()
    sendTrackingStart(confirm.card)
  }

  const timer = setTimeout(game.confirmOpen, UNCOVER_MS)
  onScopeDispose(() => clearTimeout(timer))

  return exits
}

function optionsLeftOut(card: ConfirmedCard): string[] {
  const isLeftOut = {
    oro: !card.importoNS,
    'vudeva riv': !card.importoDO,
    extra: !card.overtimeImp && card.estrazioni.FREQUENTE.selezionata,
    gong: !card.importoGong,
  }
  return Object.entries(isLeftOut).flatMap(([name, applies]) => (applies ? name : []))
}
