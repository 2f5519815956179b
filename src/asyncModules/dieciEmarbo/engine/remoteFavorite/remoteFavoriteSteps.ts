/*
 * Keeps the play that was last pre-validated and the server's saved slips in one comparable form.
 * Both are written as JSON text from a play with the same properties in the same order, so a saved
 * slip can be recognised by comparing strings. Saving starts from that text, so a play must have
 * been pre-validated first.
 */
import { ascending } from '@/core/utils/ascending'
import { _inverterAbbonamentiMultiple_ } from '@/services/games/dieciEmarbo/inverterAbbonamentiMultiple'
import type { DrawBlock, Giocata } from '@/services/games/dieciEmarbo/giocata'
import type { DrawType } from '@/services/games/drawTypes'
import { passingData, type Next } from '@/services/games/engine/moduleCommand'
import { NO_SAVED_SLIPS } from '@/services/games/engine/serverSlips'
import { isSuccess, type GameAnswer } from '@/services/games/gameRequests'
import type { PreValidation } from '../confirm/confirmRecord'
import type {
  ListedSlip,
  RemoteFavorite,
  RemoteFavoriteRecord,
  SavedDraws,
} from './remoteFavoriteRecord'

type SavedPlay = Omit<Giocata, 'salva' | 'proposta'>

export function remoteFavoriteSteps(record: RemoteFavoriteRecord) {
  function keepCurrent(result: PreValidation | false): void {
    if (!result) return
    const { numeri, importo, estrazioni, numeroSpeciale, doppioOro, numeroGong } =
      result.card.giocata
    // In place: the slots of the numbers step show this very list.
    numeri.sort((one, other) => one - other)
    // The order of the properties matters, because `JSON.stringify` writes them in the order they
    // were added. It must stay the same as in `remoteFavorite`, or equal plays would give
    // different texts.
    const play: SavedPlay = {
      numeri,
      importo,
      estrazioni,
      numeroSpeciale: doppioOro || numeroSpeciale,
      doppioOro,
      numeroGong,
    }
    record.currentCard = JSON.stringify(play)
  }

  // The word for no saved slips empties the list, and so does an answer without `schedina`.
  function keepList({ messaggio, schedina }: GameAnswer & { schedina?: ListedSlip[] }): void {
    record.listFavorite = messaggio === NO_SAVED_SLIPS ? [] : (schedina ?? []).map(remoteFavorite)
  }

  function buildSave(_: unknown, next: Next<{ giocata: Giocata }>): void {
    if (!record.currentCard) return
    // Parsing gives a fresh object, so the change below doesn't reach the stored text, and a
    // second save sends the same play.
    const play = JSON.parse(record.currentCard) as SavedPlay
    // In the text, the second special number implies the first, so both flags are true. The
    // request names just the second.
    if (play.doppioOro) play.numeroSpeciale = false
    next({ giocata: { ...play, salva: true } })
  }

  // An answer that is no success stops here: `next` isn't called, and nothing is told from this
  // step.
  function passSuccess(answer: GameAnswer, next: Next<true>): void {
    if (isSuccess(answer)) next(true)
  }

  return {
    'REMOTE-FAVORITE-MODULE-Card': passingData(keepCurrent),
    'REMOTE-FAVORITE-MODULE-loadCardfavorite': passingData(keepList),
    'REMOTE-FAVORITE-MODULE-SaveRemoteCard': buildSave,
    'REMOTE-FAVORITE-MODULE-SavedCard': passSuccess,
    'REMOTE-FAVORITE-MODULE-deleteSavedCard': passSuccess,
  }
}

/**
 * The counts are exchanged before the blocks are built. For the immediate draw, a server's 3
 * multiples and 0 subscriptions become 3 subscriptions and 0 multiples, and `drawBlock` then
 * raises the 0 to 1.
 */
function remoteFavorite(slip: ListedSlip): RemoteFavorite {
  const draws = _inverterAbbonamentiMultiple_(slip.estrazioni)
  const play: SavedPlay = {
    numeri: ascending(slip.numeri),
    importo: slip.importoDieciEMarbo,
    estrazioni: {
      FREQUENTE: drawBlock(draws.FREQUENTE),
      MARBO: drawBlock(draws.MARBO),
      IMMEDIATA: drawBlock(draws.IMMEDIATA),
    },
    numeroSpeciale: Boolean(slip.importoNS),
    doppioOro: Boolean(slip.importoDO),
    numeroGong: slip.numeroGong,
  }
  const tokenGiocata = JSON.stringify(play)
  return { ...slip, numeri: play.numeri, deprecata: hasPartialExtra(draws), tokenGiocata }
}

/**
 * Builds the block anew to fix the order of its properties and to drop whatever else the server
 * sends, since either would change the token.
 */
function drawBlock(saved: SavedDraws[DrawType]): DrawBlock {
  return {
    selezionata: saved.selezionata,
    numeroMultiple: saved.numeroMultiple || 1,
    numeroAbbonamenti: saved.numeroAbbonamenti || 1,
    importoOvertime: saved.importoOvertime,
    importoGong: saved.importoGong,
  }
}

/**
 * EXTRA is looked at from the five-minute draw alone. If that draw is unselected or has no EXTRA,
 * the slip isn't deprecated, whatever the other draws hold.
 */
function hasPartialExtra({ FREQUENTE, MARBO, IMMEDIATA }: SavedDraws): boolean {
  if (!FREQUENTE.selezionata || !FREQUENTE.importoOvertime) return false
  return [MARBO, IMMEDIATA].some((draw) => draw.selezionata && !draw.importoOvertime)
}
