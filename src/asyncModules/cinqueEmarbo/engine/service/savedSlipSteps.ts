/*
 * Sends the requests that save, list and delete an account's slips, and tells the player about the
 * outcome of a save or a failed listing. Saving passes every answer on, refused ones too, so the
 * next step has to check for success; listing passes on only what can replace the list.
 */
import { ZEVO_SERVICES } from '@/core/endpoints'
import { ZEVO_MESSAGES } from '@/core/messages'
import type { GameServer } from '@/services/games/engine/GameServer'
import type { Next } from '@/services/games/engine/moduleCommand'
import { deleteSlip, NO_SAVED_SLIPS } from '@/services/games/engine/serverSlips'
import { messageOfWord, tell } from '@/services/games/engine/serviceMessages'
import { isSuccess, withId, withTimeQuery, type GameAnswer } from '@/services/games/gameRequests'

const ADDRESSES = ZEVO_SERVICES.CINQUEEMARBO

/** The requests for the slips that the server keeps for an account. */
export function savedSlipSteps(server: GameServer) {
  function save(body: object, next: Next<GameAnswer>): void {
    server.exchange({
      url: ADDRESSES.SALVA_SCHEDIANA,
      body,
      onAnswer(answer) {
        // The message is shown here whatever the outcome, because the later step stays silent on a
        // refusal.
        tell(outcomeOfSave(answer))
        next(answer)
      },
    })
  }

  function list(_: unknown, next: Next<GameAnswer>): void {
    server.exchange({
      url: withTimeQuery(ADDRESSES.LOAD_SCHEDINE_SALVATE),
      onAnswer(answer) {
        // Having no saved slips is a valid result and must go on, so that the old list is emptied.
        // Any other refusal stops here, and the list shown so far is kept.
        if (isSuccess(answer) || answer.messaggio === NO_SAVED_SLIPS) next(answer)
        else tell(ZEVO_MESSAGES.ERRORE_PARAMETRI_MANCANTI)
      },
      onFailure() {}, // a read that fails has changed nothing
    })
  }

  function remove(idCard: string, next: Next<GameAnswer>): void {
    deleteSlip(server, withId(ADDRESSES.RIMOZIONE_SCHEDINA_SALVATA, idCard), next)
  }

  return {
    'SERVICE-MODULE-SaveCard': save,
    'SERVICE-MODULE-loadCardfavorite': list,
    'SERVICE-MODULE-deleteSavedCard': remove,
  }
}

/**
 * An OK may still carry a word, and then the message for that word replaces the one for a saved
 * slip.
 */
function outcomeOfSave({ esito, messaggio }: GameAnswer) {
  if (esito !== 'OK') return ZEVO_MESSAGES.SCHEDINA_NON_SALVATA
  return messaggio ? messageOfWord(messaggio) : ZEVO_MESSAGES.SCHEDINA_SALVATA
}
