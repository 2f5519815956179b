/*
 * Fits the shared confirm step to this game by giving it callbacks that emit game events, prepare
 * the card string and set the tracking property. The player's choice about the option is worked
 * out in one function, which feeds both the tracking key and the property, so the two agree.
 */
import { computed } from 'vue'
import { BUS, useBus } from '@/core/events/viewBus'
import { useConfirmStep } from '@/services/games/confirm/useConfirmStep'
import { emitGame, GAME_EVENTS } from '../engine/gameEvents'
import { useGame } from '../root/gameContext'
import type { DedadudoziChoice } from '../root/playTracking'

const KEY_SUFFIXES: Record<DedadudoziChoice, string> = {
  no: 'NO_DEDADUDOZI',
  schedina: 'DEDADUDOZI_NO_FLAG',
  suggerimento: 'DEDADUDOZI_FLAG',
}

/** One visit to the confirm step: what it does on arrival, and its ways out. */
export function useConfirmScreen() {
  const game = useGame()
  const { confirm, options } = game.model
  // Read once per visit: a later change of the flag does not alter what this visit tracks.
  const flagDedadudoziRuote = game.dedadudoziFlagRuote

  /** A card knows no system: it holds one list of numbers, and so at most one group. */
  const fitsCard = computed(() => options.sistemNumberGroup.length <= 1)

  const exits = useConfirmStep({
    game: game.name,
    // Passed as functions, so that the shared step reads the present state and not that of the
    // setup.
    isShown: () => game.isShown,
    isConfirmed: () => confirm.visible,
    keepSlip() {
      builCardStringForFavorites()
      game.keepSlip()
    },
    buy() {
      BUS.emit('INTERNAL-TRACKING-KEY-DETAILS', `S4_DETTAGLIO_GIOCATA_${getTrackingKeySuffix()}`)
      // Stored before the purchase starts, so that the purchase report finds the choice of this
      // slip.
      setCustomTrackingProperty()
      emitGame('viewEmit_marbo_buyCard')
    },
    freePurchase: () => emitGame('viewEmit_marbo_freePurchase'),
    services: game.model.services,
    backToOption: () => emitGame('viewEmit_marbo_backToOption'),
    confirmAgain: (answer) =>
      emitGame('viewEmit_marbo_ConfirmCard', { propostaGiocata: game.proposal }, answer),
    handOver() {
      builCardStringForFavorites()
      setCustomTrackingProperty() // first: the cart may answer at once
      game.saveQrcodeLocal()
    },
  })

  function builCardStringForFavorites(): void {
    // Without a play, or with several groups, the string is emptied so that no earlier card can be
    // saved in its place.
    const giocata = confirm.lastCard?.giocata
    if (!giocata || !fitsCard.value) {
      game.cardStringForFavorites = ''
      return
    }
    // A single group replaces the numbers of the play, for instance 2, 12 and so on up to 82;
    // without a group the play keeps its own.
    const card = { ...giocata, numeri: options.sistemNumberGroup[0] ?? giocata.numeri }
    game.setCardStringForFavorites({ typeGame: 'MARBO', origin: 'confirm', card })
  }

  function toggleFavorite(): void {
    // Asked before the toggle, which changes the answer; removing a favorite is not tracked.
    if (!game.isCardFavorite) game.tracking('AGGIUNGI_PREFERITI_RIEPILOGO')
    game.saveLocalFavorite()
  }

  function dedadudoziChoice(): DedadudoziChoice {
    // The flag counts only when the option is played.
    if (!confirm.playDedadudozi) return 'no'
    return flagDedadudoziRuote ? 'suggerimento' : 'schedina'
  }

  function getTrackingKeySuffix(): string {
    return KEY_SUFFIXES[dedadudoziChoice()]
  }

  function setCustomTrackingProperty(): void {
    game.customTrackingProperty.dedadudozi = dedadudoziChoice()
  }

  /** The reports name the option that the player has left out. */
  function sendTrackingStart(): void {
    // A missing card counts like an empty list; one entry in the list is enough to report the
    // option as left out.
    const isTaken = confirm.playDedadudozi && !confirm.card?.ruotePromozioneDedadudozi.length
    game.tracking('S3_RIEPILOGO', { $OPZIONI_GIOCATA_ADOBE: isTaken ? '' : 'dedadudozi' })
  }

  useBus(GAME_EVENTS.viewEmit_marbo_ClientConfirm_ConvertToQrcode, exits.sendConfirmForQrcode)

  // Without a visible confirmation, neither the card string nor the page report is touched.
  if (confirm.visible) {
    builCardStringForFavorites()
    sendTrackingStart()
  }

  return { ...exits, fitsCard, toggleFavorite }
}
