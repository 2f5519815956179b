/*
 * Plugs 10eMarbo into the shared handling of saved plays: incoming plays pass the same limits as a
 * purchase, and stored ones are written out with their stakes under two sets of names, both taken
 * from one `stakesOf` result.
 */
import type { Operator } from '../../../Operator'
import { stakesOf, type TenMarboPlay } from '../../../plays/dieciEmarbo'
import { savedPlays } from '../savedPlays'
import { drawBlocksOf } from './playRecords'
import { allowedPlay, FOLDER } from './rules'

export function savedPlayServices(operator: Operator) {
  savedPlays(operator, {
    folder: FOLDER,
    readPlay: (giocata) => allowedPlay(operator, giocata),
    record: savedRecord,
  })
}

/** The list and the replay know the stake and Zevoro Rez by different names. */
function savedRecord(play: TenMarboPlay) {
  const stakes = stakesOf(play)
  return {
    numeri: play.numbers,
    numeroGong: play.gongNumber,
    estrazioni: drawBlocksOf(play),
    ...stakes,
    importoDieciEMarbo: stakes.importoBase,
    importoNumeroSpeciale: stakes.importoNS,
  }
}
