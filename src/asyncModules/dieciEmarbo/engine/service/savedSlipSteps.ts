/*
 * Puts together an address for each operation on a stored slip and hands it, with next, to the
 * shared slip requests. Nothing is remembered between the steps, so none of them depends on
 * another having run. Only save sends a body, and only there are the estrazioni converted.
 */
import { ZEVO_SERVICES } from '@/core/endpoints'
import type { Giocata } from '@/services/games/dieciEmarbo/giocata'
import { _inverterAbbonamentiMultiple_ } from '@/services/games/dieciEmarbo/inverterAbbonamentiMultiple'
import type { GameServer } from '@/services/games/engine/GameServer'
import type { Next } from '@/services/games/engine/moduleCommand'
import { deleteSlip, fetchSlip, listSlips, saveSlip } from '@/services/games/engine/serverSlips'
import { withId, withTimeQuery, type GameAnswer } from '@/services/games/gameRequests'
import type { SavedSlip } from '../remoteFavorite/remoteFavoriteRecord'

const ADDRESSES = ZEVO_SERVICES.DIECIEMARBO

/** The requests for the slips that the server keeps for an account. */
export function savedSlipSteps(server: GameServer) {
  function save({ giocata }: { giocata: Giocata }, next: Next<GameAnswer>): void {
    // Converted into a new object, so the slip being played keeps its own counts while the
    // server's form goes out.
    const estrazioni = _inverterAbbonamentiMultiple_(giocata.estrazioni)
    saveSlip(server, ADDRESSES.SALVA_SCHEDIANA, { ...giocata, estrazioni }, next)
  }

  function list(_: unknown, next: Next<GameAnswer>): void {
    listSlips(server, withTimeQuery(ADDRESSES.LOAD_SCHEDINE_SALVATE), next)
  }

  function fetchOne({ idCard }: { idCard: string }, next: Next<SavedSlip>): void {
    const address = withTimeQuery(withId(ADDRESSES.RIGIOCA_SCHEDINA_SALVATA, idCard))
    fetchSlip(server, address, (answer) => next(answer as GameAnswer & SavedSlip))
  }

  // Takes the bare id, where fetchOne expects it inside an object; callers cannot swap the two
  // payloads.
  function remove(idCard: string, next: Next<GameAnswer>): void {
    deleteSlip(server, withTimeQuery(withId(ADDRESSES.RIMOZIONE_SCHEDINA_SALVATA, idCard)), next)
  }

  return {
    'SERVICE-MODULE-SaveCard': save,
    'SERVICE-MODULE-loadCardfavorite': list,
    'SERVICE-MODULE-getFavorite': fetchOne,
    'SERVICE-MODULE-deleteSavedCard': remove,
  }
}
