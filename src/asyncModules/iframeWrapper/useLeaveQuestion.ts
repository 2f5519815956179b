/*
 * Puts a question before a running game is left and turns the bus events of its two buttons into
 * the given callbacks. The handlers share one flag that tells whether the question is open; an
 * answer or an exit clears it.
 */
import { closeMessage, showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { useBus } from '@/core/events/viewBus'
import { awaitsAnswer } from '@/core/waiting'

const { viewEmit_CloseIFrameGame, viewEmit_No_CloseIFrameGame } = PUBLIC_EVENTS_ZEVO.CLIENT_VIEW

/** Asks whoever steps back from the running game; a link that leads elsewhere is an answer itself. */
export function useLeaveQuestion(leave: () => void, goOn: () => void): void {
  let isAsking = false

  const answered = (act: () => void) => () => {
    isAsking = false
    act()
  }
  useBus(viewEmit_CloseIFrameGame, answered(leave))
  useBus(viewEmit_No_CloseIFrameGame, answered(goOn))

  useBus('NEW-VIEW-SECTION', (section, lastSection, reset) => {
    if (section !== 'My10eMarbo' || lastSection !== 'iframeWrapper-game' || reset) return
    isAsking = true
    showMessage(ZEVO_MESSAGES.CONFERMA_CHIUSURA_IFRAMEWRAPPER, {
      buttons: [
        { properties: 'Conferma', action: viewEmit_CloseIFrameGame },
        { properties: 'Annulla', action: viewEmit_No_CloseIFrameGame },
      ],
    })
  })
  useBus('EXIT-CURRENT-SELECTED', () => {
    // Closes the box only if this question was put and an answer is still awaited, so that another
    // message is not taken down.
    if (isAsking && awaitsAnswer()) closeMessage()
    isAsking = false
  })
}
