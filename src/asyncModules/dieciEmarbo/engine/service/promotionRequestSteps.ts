/*
 * Makes the promotion's two requests: the file that describes it, and the candidature with the
 * player's entries. The file is fetched quietly in the background. The candidature goes through
 * the game server's exchange, and its answer moves on only when it says that the candidature is
 * saved.
 */
import { ZEVO_SERVICES } from '@/core/endpoints'
import { buildReferer } from '@/core/http/referer'
import { request } from '@/core/http/request'
import { logInfo } from '@/core/Logger'
import { ZEVO_MESSAGES } from '@/core/messages'
import type { OnlinePromotion } from '@/services/games/dieciEmarbo/boughtSlip'
import type { GameServer } from '@/services/games/engine/GameServer'
import type { Next } from '@/services/games/engine/moduleCommand'
import { messageOfWord, tell } from '@/services/games/engine/serviceMessages'
import { withId, withTimeQuery, type GameAnswer } from '@/services/games/gameRequests'
import { LOG } from '../logPrefixes'
import type { CandidatureAnswer, CandidatureRequest } from '../promotion/candidature'

const ADDRESSES = ZEVO_SERVICES.ZEVO

export function promotionRequestSteps(server: GameServer) {
  /** The player hasn't asked for it: no cover, and no word of a failure. */
  function fetchFile({ nomePromozioneOnline }: OnlinePromotion, next: Next<XMLDocument>): void {
    const url = withTimeQuery(withId(ADDRESSES.FILE_PROMOZIONE, nomePromozioneOnline))
    // The catch stands after `then`, so an error thrown by the next step while it handles the file
    // is logged here as well.
    request({ url, type: 'xml', headers: { ZEVOReferer: buildReferer() } })
      .then((file) => next(file as XMLDocument))
      .catch((error: unknown) => logInfo(LOG.services, error))
  }

  function sendCandidature(body: CandidatureRequest, next: Next<CandidatureAnswer>): void {
    server.exchange({
      url: ADDRESSES.INVIO_CANDIDATURA,
      body,
      onAnswer(answer) {
        // A refusal gets the general message, even if it carries a word. An accepted answer with
        // another word, such as CANDIDATURA_GIA_REGISTRATA, gets the message of that word. In both
        // cases `next` isn't called, and the form's record stays as it was.
        if (answer.esito !== 'OK') tell(ZEVO_MESSAGES.CANDIDATURA_NON_SALVATA)
        else if (answer.messaggio === 'CANDIDATURA_SALVATA')
          next(answer as GameAnswer & CandidatureAnswer)
        else tell(messageOfWord(answer.messaggio))
      },
    })
  }

  return {
    'SERVICE-MODULE-checkPromotion': fetchFile,
    'SERVICE-MODULE-sendDataClientPromotion': sendCandidature,
  }
}
