import { shallowRef } from 'vue'
import { BUS, useBus } from '@/core/events/viewBus'
import { isWaiting } from '@/core/waiting'
import { useConfirmStep } from '@/services/games/confirm/useConfirmStep'
import type { Combination } from '@/services/games/dorabella/developSystem'
import { confirmedPlay, lacksDevelopment } from '../engine/confirm/confirmRecord'
import { emitGame } from '../engine/gameEvents'
import { useGame } from '../root/gameContext'

/** One visit to the confirm step: what it does on arrival, its offers and its ways out. */
export function useConfirmScreen() {
  const game = useGame()
  const { confirm, numbers } = game.model

  /** The plays in the overlay; null while it is closed. */
  const sviluppoSistema = shallowRef<Combination[] | null>(null)

  const exits = useConfirmStep({
    game: game.name,
    isShown: () => game.isShown,
    isConfirmed: () => confirm.visible,
    keepSlip() {
      buildCardText()
      game.keepSlip()
    },
    prepare: async () => !lacksDevelopment(confirm) || (await develop()) !== null,
    buy() {
      switchOffUnplayedRodaz()
      emitGame('viewEmit_5emarbo_buyCard')
    },
    freePurchase: () => emitGame('viewEmit_5emarbo_freePurchase'),
    services: game.model.services,
    backToOption: () => emitGame('viewEmit_5emarbo_backToOption'),
    confirmAgain(answer) {
      switchOffUnplayedRodaz()
      emitGame('viewEmit_5emarbo_ConfirmCard', { propostaGiocata: game.proposal }, answer)
    },
    handOver() {
      buildCardText()
      game.saveQrcodeLocal()
    },
  })

  /** A deleted play may have left the slip's switch on, which the tracking reads. */
  function switchOffUnplayedRodaz(): void {
    if (numbers.extraSelected && !confirm.card?.importoOvertime) {
      emitGame('viewEmit_5emarbo_setAllExtra', false)
    }
  }

  function buildCardText(): void {
    const card = confirmedPlay(confirm)
    if (card) game.setCardStringForFavorites({ typeGame: 'CINQUEEMARBO', origin: 'confirm', card })
  }

  /** The plays of the full system, which the engine also keeps. Null: the player knows why not. */
  function develop(): Promise<Combination[] | null> {
    const system = confirm.card?.giocateSistemaIntegrale
    if (!system) return Promise.resolve(null)
    const { numeri, numeroCinquine: cinquine, overtimeSelezionato } = system
    const importoOvertime = overtimeSelezionato ? system.importoOvertime : 0
    return new Promise((resolve) =>
      emitGame(
        'viewEmit_5emarbo_Get_Sviluppo_Integrale',
        { numeri, cinquine, importoOvertime, overtimeSelezionato, onFailure: () => resolve(null) },
        (development) => resolve(development.cinquine),
      ),
    )
  }

  async function getNumberCombinations(): Promise<void> {
    if (isWaiting()) return
    game.tracking('MODALE_GIOCATE_GENERATE')
    sviluppoSistema.value = await develop()
  }

  function updateData(): void {
    if (!confirm.visible) return
    sviluppoSistema.value = null
    buildCardText()
    if (confirm.card?.tipoModalita === 'SISTEMA_INTEGRALE') void develop()
    game.tracking('S3_RIEPILOGO')
  }

  /** The cover stops fingers, not keys: the slip must not change under a running purchase. */
  function playExtra(isWanted: boolean): void {
    if (!isWaiting()) BUS.emit('PLAY_EXTRA_PRECONVALIDA', isWanted)
  }

  function toggleFavorite(): void {
    if (!game.isCardFavorite) game.tracking('AGGIUNGI_PREFERITI_RIEPILOGO')
    game.saveLocalFavorite()
  }

  useBus('UPDATE_PRECONVALIDA_WHEN_OPEN', updateData)
  updateData()

  return { ...exits, sviluppoSistema, getNumberCombinations, playExtra, toggleFavorite }
}
