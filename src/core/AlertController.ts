/*
 * Completes a message request that a module emits and broadcasts it on to the box that shows it;
 * the subscription is made when the module is first imported, and a falsy request is passed on as
 * it is.
 */
import { broadcast, subscribe } from './events/broadcast'
import { logInfo } from './Logger'
import type { MessageRequest } from './messageRequests'
import { fillPlaceholders, ZEVO_MESSAGES, type MessageButton } from './messages'
import { PUBLIC_EVENTS_ZEVO } from './events/publicEvents'

const { emitToModule, sendMessageAlert } = PUBLIC_EVENTS_ZEVO.MESSAGE_ALERT
const OK_BUTTON: MessageButton = { properties: 'OK', action: 'CLOSE-ALERT' }

function completeRequest(request: MessageRequest, values: readonly unknown[] = []): MessageRequest {
  const { message, buttons } = request
  if (!message) {
    return { ...request, message: ZEVO_MESSAGES.ERRORE_PARAMETRI_MANCANTI, buttons: [OK_BUTTON] }
  }
  // Copies instead of changing, so the sender's request keeps its unfilled `desc`; missing or
  // false `buttons` become an empty list.
  return {
    ...request,
    message: { ...message, desc: fillPlaceholders(message.desc, values) },
    buttons: buttons === true ? [OK_BUTTON] : buttons || [],
  }
}

// Stands between everybody who shows a message and the one box, for as long as the page lives.
subscribe(emitToModule, (request, values) =>
  broadcast(sendMessageAlert, request && completeRequest(request, values)),
)
logInfo('[core] ALERT-CONTROLLER:_init')
