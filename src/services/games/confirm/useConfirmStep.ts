import { onScopeDispose } from 'vue'
import { closeMessage } from '@/core/messageRequests'
import { BUS, useBus } from '@/core/events/viewBus'
import { isWaiting } from '@/core/waiting'
import type { GameName } from '../root/gameRecords'
import { trackInteraction } from '../root/gameTracking'
import { useOnlinePurchase, type OnlineSetup } from './useOnlinePurchase'

export interface ConfirmSetup extends Omit<OnlineSetup, 'screenName' | 'isWanted'> {
  game: GameName
  /** The root's `isShown`. */
  isShown: () => boolean
  /** `visible` of the engine's confirm record. */
  isConfirmed: () => boolean
  /** Pre-validates the slip again. A failure answers false, or not at all. */
  confirmAgain: (answer: (result: unknown) => void) => void
  /** Builds the card text anew and gives it to the cart. */
  handOver: () => void
  /** Tells the engine to forget the pre-validated play. */
  backToOption: () => void
}

/** The ways out of a game's confirm step. Only one is taken at a time, by finger or by key. */
export function useConfirmStep(setup: ConfirmSetup) {
  let isCovered = false
  let isLeft = false
  /** An answer that comes after a link has taken the player elsewhere starts nothing. */
  const isWanted = () => !isLeft && setup.isShown() && setup.isConfirmed()
  /** The version check, a running purchase and the cart all hold the cover. */
  const isFree = () => isWanted() && !isCovered && !isWaiting()
  const online = useOnlinePurchase({ ...setup, screenName: `${setup.game}-confirm`, isWanted })

  function _buy_(): void {
    if (!isFree() || online.stopBuy.value) return
    trackInteraction('SCEGLI_DOVE_GIOCARE', { context: 'online' })
    online.checkAndBuy()
  }

  function actionQrcodeLocal(): void {
    if (!isFree()) return
    trackInteraction('SCEGLI_DOVE_GIOCARE', { context: 'punto-vendita' })
    sendConfirmForQrcode()
  }

  function sendConfirmForQrcode(): void {
    if (!isFree()) return
    closeMessage()
    setup.confirmAgain((result) => {
      if (result && isWanted()) setup.handOver()
    })
  }

  function _calcel_(): void {
    if (!isFree()) return
    BUS.emit('MENU-BACK', setup.game)
    setup.backToOption()
  }

  useBus('IN_PROGRESS', (isInProgress) => (isCovered = isInProgress))
  onScopeDispose(() => {
    isLeft = true
    if (setup.isConfirmed()) setup.backToOption()
  })

  return { stopBuy: online.stopBuy, _buy_, actionQrcodeLocal, sendConfirmForQrcode, _calcel_ }
}
