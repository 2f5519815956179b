import type { Account } from '../../../Account'
import { OK } from '../../../answers'
import type { Operator } from '../../../Operator'
import type { OperatorRequest } from '../../../OperatorRequest'
import { stakesOf, type TenMarboPlay } from '../../../plays/dieciEmarbo'
import { randomId } from '../../../Slip'
import { playerOf } from '../playerOf'
import { NOT_FOUND, NOT_LOGGED } from '../purchaseServices'
import { drawBlocksOf } from './playRecords'
import { allowedPlay, FOLDER } from './rules'

type SavedPlays = Map<string, TenMarboPlay>

/** The plays that a player keeps on the server. */
export function savedPlayServices(operator: Operator) {
  const byAccount = new Map<Account, SavedPlays>()

  function answer(
    method: 'GET' | 'POST',
    name: string,
    handler: (saved: SavedPlays, request: OperatorRequest) => object,
  ) {
    operator.answer(method, `${FOLDER}/${name}.json`, (request) => {
      const account = playerOf(operator, request)?.account
      if (!account) return NOT_LOGGED
      const saved = byAccount.get(account) ?? new Map<string, TenMarboPlay>()
      byAccount.set(account, saved)
      return handler(saved, request)
    })
  }

  answer('POST', 'salvaSchedinaPreferita', (saved, { fields }) => {
    const play = allowedPlay(operator, fields.giocata)
    if (!play) return { esito: 'KO', messaggio: 'SCHEDINA_NON_VALIDA' }
    const idCard = randomId(2, '')
    saved.set(idCard, play)
    return { ...OK, idCard }
  })

  answer('GET', 'schedineSalvate', (saved) => {
    if (saved.size === 0) return { ...OK, messaggio: 'WARNING_DATI_NON_TROVATI' }
    return { ...OK, schedina: [...saved].map(([idCard, play]) => savedRecord(idCard, play)) }
  })

  answer('GET', 'rigiocaSchedinaSalvata/:id', (saved, { params: { id = '' } }) => {
    const play = saved.get(id)
    return play ? { ...OK, ...savedRecord(id, play) } : NOT_FOUND
  })

  answer('GET', 'rimozioneSchedinaSalvata/:id', (saved, { params: { id = '' } }) =>
    saved.delete(id) ? OK : NOT_FOUND,
  )
}

/** The list and the replay know the stake and Zevoro Rez by different names. */
function savedRecord(idCard: string, play: TenMarboPlay) {
  const stakes = stakesOf(play)
  return {
    idCard,
    numeri: play.numbers,
    numeroGong: play.gongNumber,
    estrazioni: drawBlocksOf(play),
    ...stakes,
    importoDieciEMarbo: stakes.importoBase,
    importoNumeroSpeciale: stakes.importoNS,
  }
}
