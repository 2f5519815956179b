import { onTestFinished } from 'vitest'
import '@/core/AlertController'
import { subscribe } from '@/core/events/broadcast'
import type { MessageRequest } from '@/core/messageRequests'
import { noteShownMessage } from '@/core/waiting'

/** Stands in for the message box until the test has ended; `shown` is what the player would see. */
export function watchMessageBox() {
  const box = { shown: undefined as MessageRequest | undefined, history: [] as MessageRequest[] }
  const show = (request?: MessageRequest) => {
    box.shown = request
    if (request) box.history.push(request)
    const message = request?.message
    noteShownMessage(message && { message, awaitsAnswer: message.type !== 'progress' })
  }
  onTestFinished(subscribe('alert:emit:sendMessageAlert', show))
  onTestFinished(() => noteShownMessage(undefined))
  return box
}
