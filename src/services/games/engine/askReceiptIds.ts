import type { GameAnswer } from '../gameRequests'
import type { TransactionId } from '../purchase/purchaseNotices'
import type { GameServer } from './GameServer'
import type { Next } from './moduleCommand'
import { messageOfWord, tell } from './serviceMessages'

/** The ids of all receipts of a bought slip, in the layout of its game. */
export function askReceiptIds(
  server: GameServer,
  url: string,
  idTransazione: TransactionId,
  next: Next<GameAnswer>,
): void {
  server.exchange({
    url,
    body: { idTransazione, paginazione: { index: 0, group: 250, records: 0 } },
    onAnswer(answer) {
      if (answer.esito === 'OK') next(answer)
      else tell(messageOfWord(answer.messaggio))
    },
  })
}
