/*
 * Keeps the plays that players save for later, in memory, with one map of plays for each account.
 * The inner answer function registers each route and passes its handler the map of the player who
 * asks, so the handlers for saving, listing, replaying and removing never see another account's
 * plays. Plays are checked by readPlay on the way in and shaped by record on the way out.
 */
import type { Account } from '../../Account'
import { OK } from '../../answers'
import type { Operator } from '../../Operator'
import type { OperatorRequest } from '../../OperatorRequest'
import { randomId } from '../../Slip'
import { playerOf } from './playerOf'
import { NOT_FOUND, NOT_LOGGED } from './purchaseServices'

export interface Shelf<Play> {
  /** "/serviziFE/jsonrest/10emarbo" */
  folder: string
  /** Undefined for a `giocata` that the game would not sell. */
  readPlay: (giocata: unknown) => Play | undefined
  /** A saved play as the list and the replay give it. */
  record: (play: Play) => object
}

/** The plays that a player keeps on the server, in the folder of one game. */
export function savedPlays<Play>(operator: Operator, { folder, readPlay, record }: Shelf<Play>) {
  // The key is the Account object itself, so a player's plays are found again only while playerOf
  // returns that same object.
  const byAccount = new Map<Account, Map<string, Play>>()

  function answer(
    method: 'GET' | 'POST',
    name: string,
    handler: (saved: Map<string, Play>, request: OperatorRequest) => object,
  ) {
    operator.answer(method, `${folder}/${name}.json`, (request) => {
      const account = playerOf(operator, request)?.account
      if (!account) return NOT_LOGGED
      // The first request of an account, even a mere listing, creates its empty map.
      const saved = byAccount.get(account) ?? new Map<string, Play>()
      byAccount.set(account, saved)
      return handler(saved, request)
    })
  }

  answer('POST', 'salvaSchedinaPreferita', (saved, { fields }) => {
    const play = readPlay(fields.giocata)
    if (!play) return { esito: 'KO', messaggio: 'SCHEDINA_NON_VALIDA' }
    const idCard = randomId(2, '')
    saved.set(idCard, play)
    return { ...OK, idCard }
  })

  answer('GET', 'schedineSalvate', (saved) => {
    if (saved.size === 0) return { ...OK, messaggio: 'WARNING_DATI_NON_TROVATI' }
    return { ...OK, schedina: [...saved].map(([idCard, play]) => ({ idCard, ...record(play) })) }
  })

  answer('GET', 'rigiocaSchedinaSalvata/:id', (saved, { params: { id = '' } }) => {
    const play = saved.get(id)
    return play ? { ...OK, idCard: id, ...record(play) } : NOT_FOUND
  })

  // Map.delete tells whether the id was there, so removing the same play twice answers NOT_FOUND
  // the second time.
  answer('GET', 'rimozioneSchedinaSalvata/:id', (saved, { params: { id = '' } }) =>
    saved.delete(id) ? OK : NOT_FOUND,
  )
}
