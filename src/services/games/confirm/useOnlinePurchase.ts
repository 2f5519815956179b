import { onScopeDispose, ref } from 'vue'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { CLIENT, isLoggedAnywhere } from '@/core/store'
import { BUS, useBus } from '@/core/events/viewBus'
import { beginWaiting } from '@/core/waiting'
import { missingGameMessage } from '@/services/account/platformSessions'
import type { ServicesRecord } from '../engine/servicesRecord'

const { viewEmit_No_Logged, viewEmit_RELOAD_ALL } = PUBLIC_EVENTS_ZEVO.CLIENT_VIEW
const LOGIN_OPENS_MS = 2000

const RELOAD_MESSAGES = {
  UPDATE: ZEVO_MESSAGES.AGGIORNAMENTO_DISPONIBILE,
  ERROR: ZEVO_MESSAGES.HOME_RICARICA_TUTTO,
}

export interface OnlineSetup {
  /** By which the shell answers the version check. */
  screenName: string
  /** The step is still on screen, with its slip. */
  isWanted: () => boolean
  /** What must be there before the purchase. It tells the player itself why it answers false. */
  prepare?: () => Promise<boolean>
  /** The player's only way on is a restart of the app, after which the slip must still be there. */
  keepSlip: () => void
  /** Starts the engine's purchase chain. */
  buy: () => void
  /** Releases the engine's purchase lock. */
  freePurchase: () => void
  /** The engine's own: what became of the last purchase. */
  services: Readonly<ServicesRecord>
}

/** From the press of ONLINE to the purchase request. */
export function useOnlinePurchase(setup: OnlineSetup) {
  /** This slip has been sent: it is not sent again unless the service asked for a login. */
  const stopBuy = ref(false)
  /** Lifts the cover of the version check that waits. */
  let endCheck: (() => void) | undefined
  let loginTimer: ReturnType<typeof setTimeout> | undefined

  function checkAndBuy(): void {
    endCheck = beginWaiting()
    BUS.emit('REQUEST-CHECK-VERSION-UPDATE', setup.screenName)
  }

  async function checkRemoteVersionUpdate(answer: 'OK' | 'UPDATE' | 'ERROR'): Promise<void> {
    const uncover = endCheck
    endCheck = undefined
    if (!uncover) return // an earlier visit to the step asked
    try {
      if (answer === 'OK') await _buyAfterCheck_()
      else {
        setup.keepSlip()
        const buttons = [{ properties: 'Ok', action: viewEmit_RELOAD_ALL }]
        showMessage(RELOAD_MESSAGES[answer], { buttons })
      }
    } finally {
      uncover()
    }
  }

  async function _buyAfterCheck_(): Promise<void> {
    // A guest goes on: the service answers that a login is needed.
    if (!CLIENT.logged && isLoggedAnywhere(CLIENT)) {
      return showMessage(missingGameMessage('ZEVO'), { buttons: true })
    }
    if (setup.prepare && !(await setup.prepare())) return
    if (stopBuy.value || !setup.isWanted()) return
    stopBuy.value = true
    setup.buy()
  }

  function gotoLogin(): void {
    // The player can log in anew for another reason, while a slip that was sent may be paid.
    const { errorMsg, idTransaction } = setup.services
    if (errorMsg !== 'NON_LOGGATO' || idTransaction !== null) return
    clearTimeout(loginTimer)
    loginTimer = setTimeout(() => {
      stopBuy.value = false
      setup.freePurchase()
    }, LOGIN_OPENS_MS)
  }

  useBus(
    `RESPONSE-CHECK-VERSION-UPDATE-${setup.screenName}`,
    (answer) => void checkRemoteVersionUpdate(answer),
  )
  useBus(viewEmit_No_Logged, gotoLogin)
  onScopeDispose(() => {
    clearTimeout(loginTimer)
    endCheck?.()
  })

  return { stopBuy, checkAndBuy }
}
