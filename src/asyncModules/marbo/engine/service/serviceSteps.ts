/*
 * Makes the steps that talk to the server: the parameters on entry, saving a slip, fetching a
 * saved one, and the purchase steps merged in at the end. They share one GameServer, made when
 * serviceSteps is called. A step gets its input and a next function, and what it passes to next
 * starts the following step of the chain.
 */
import { ZEVO_SERVICES } from '@/core/endpoints'
import { askPostLogOn } from '@/services/games/engine/askPostLogOn'
import { GameServer } from '@/services/games/engine/GameServer'
import type { Next } from '@/services/games/engine/moduleCommand'
import { fetchSlip, saveSlip } from '@/services/games/engine/serverSlips'
import type { ServicesRecord } from '@/services/games/engine/servicesRecord'
import { withId, type GameAnswer } from '@/services/games/gameRequests'
import type { Giocata } from '@/services/games/marbo/giocata'
import {
  isPostLogOnParameters,
  withReadableOffers,
} from '@/services/games/marbo/postLogOnParameters'
import { readSavedPlay, type SavedPlay } from '@/services/games/marbo/savedPlay'
import { LOG } from '../logPrefixes'
import type { EntryParameters } from '../marbopiu/marbopiuRecord'
import type { StateRecord } from '../model'
import { purchaseSteps } from './purchaseSteps'

const ADDRESSES = ZEVO_SERVICES.MARBO

/** Every request of the game that is a step of a chain. */
export function serviceSteps(record: ServicesRecord, state: StateRecord) {
  const server = new GameServer(LOG.services)

  function postLogOn(isMarboPiu: boolean, next: Next<EntryParameters>, fail: () => void): void {
    askPostLogOn(server, {
      url: ADDRESSES.POSTLOGON,
      isParameters: isPostLogOnParameters,
      // The flag is not sent to the server but laid beside its parameters, so that the next step
      // knows which game was entered. It is spread last, so no field of the answer can replace it.
      next: (parameters) => next({ ...withReadableOffers(parameters), isMarboPiu }),
      fail,
    })
  }

  function save({ giocata }: { giocata: Giocata }, next: Next<GameAnswer>): void {
    saveSlip(server, ADDRESSES.SALVA_SCHEDIANA, giocata, next)
  }

  function fetchSaved({ idCard }: { idCard: string }, next: Next<SavedPlay>): void {
    const url = withId(ADDRESSES.RIGIOCA_SCHEDINA_SALVATA, idCard)
    // The saved play is read before it is passed on, so later steps work with a SavedPlay and not
    // with the raw answer.
    fetchSlip(server, url, (answer) => next(readSavedPlay(answer)))
  }

  // The keys must be spelt as StepName has them, including the one prefix that reads SERVICES.
  return {
    'SERVICES-MODULE-postLogOn': postLogOn,
    'SERVICE-MODULE-SaveCard': save,
    'SERVICE-MODULE-getFavorite': fetchSaved,
    ...purchaseSteps(server, record, state),
  }
}
