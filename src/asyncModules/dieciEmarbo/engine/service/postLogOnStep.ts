/*
 * Fetches the game's parameters at entry and lets the game go on only if at least one draw type is
 * open. Once they are passed on, a follow-up asks for the server's time, the state of the games
 * and the list of promotions, one after the other. The follow-up stores the games' state in the
 * shared record; the time and the promotion are merely logged.
 */
import { ZEVO_SERVICES } from '@/core/endpoints'
import { request } from '@/core/http/request'
import { logInfo } from '@/core/Logger'
import { ZEVO_MESSAGES } from '@/core/messages'
import {
  isPostLogOnParameters,
  type PostLogOnParameters,
} from '@/services/games/dieciEmarbo/postLogOnParameters'
import { DRAW_TYPES } from '@/services/games/drawTypes'
import { askPostLogOn } from '@/services/games/engine/askPostLogOn'
import type { GameServer } from '@/services/games/engine/GameServer'
import type { Next } from '@/services/games/engine/moduleCommand'
import { tell } from '@/services/games/engine/serviceMessages'
import { readGameAnswer, withTimeQuery } from '@/services/games/gameRequests'
import { fetchServerTime } from '@/services/rootView/serverTime'
import { LOG } from '../logPrefixes'
import type { StateRecord } from '../model'

const { DIECIEMARBO, ZEVO } = ZEVO_SERVICES

export function postLogOnStep(server: GameServer, state: StateRecord) {
  /** Nothing waits for these, and the player hears of no failure. */
  async function followUp(): Promise<void> {
    const serverTimeMs = await fetchServerTime()

    const url = withTimeQuery(ZEVO.STATO_GIOCO)
    const games = readGameAnswer(
      await request({ url, type: 'json', contentType: 'application/json' }),
    )
    if (games.esito !== 'OK') return
    // What remains after removing the answer's own fields and the `marbo` entry replaces the
    // former state as a whole.
    state.stateGame = Object.fromEntries(
      Object.entries(games).filter(([key]) => !['esito', 'messaggio', 'marbo'].includes(key)),
    )

    const list = readGameAnswer(await server.ask(withTimeQuery(ZEVO.LISTA_PROMOZIONI)))
    // Without a list, or with an empty one, this is a falsy value and nothing is logged. Of
    // several promotions, the first is taken.
    const promotion: unknown = Array.isArray(list.listaPromozioni) && list.listaPromozioni[0]
    if (promotion) logInfo(LOG.services, 'promozione attiva', promotion, serverTimeMs)
  }

  return (_: unknown, next: Next<PostLogOnParameters>, fail: () => void): void => {
    askPostLogOn(server, {
      url: withTimeQuery(DIECIEMARBO.POSTLOGON),
      isParameters: isPostLogOnParameters,
      fail,
      next(parameters) {
        // With the three types closed, the step fails before the message is told, and `next` is
        // never reached, so neither parameters nor follow-up come from a closed game.
        if (!hasOpenDraw(parameters)) {
          fail()
          return tell(ZEVO_MESSAGES.DIECIEMARBO.IMMEDIATA_NOW_CHIUSO)
        }
        next(parameters)
        // Started after `next` and not awaited. The catch is needed because a rejection here would
        // otherwise have no handler.
        if (navigator.onLine) followUp().catch((error: unknown) => logInfo(LOG.services, error))
      },
    })
  }
}

function hasOpenDraw({ parametriGiocoPerTipoGiocata: limits }: PostLogOnParameters): boolean {
  return DRAW_TYPES.some((type) => limits[type].giocoAbilitato)
}
