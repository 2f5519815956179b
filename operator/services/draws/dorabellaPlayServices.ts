/*
 * Lists what the logged-in player has bought for one Dorabella draw, chosen by its day and its
 * number within the day. Receipts are filtered by draw, and each match becomes one record that
 * joins the play, its combinations and its outcome. The combinations are laid out differently for
 * each kind of play, while the outcome depends on whether the draw has been published by now.
 */
import { OK } from '../../answers'
import { contestCode } from '../../draws/marboContests'
import type { Operator } from '../../Operator'
import {
  combinationPrizeCents,
  DORABELLA,
  drawPriceCents,
  type DorabellaPlay,
} from '../../plays/dorabella'
import type { PlayedDraw, PlayedReceipt } from '../../Slip'
import { cinquineOf, playRecord, systemNumbers } from '../plays/dorabella/playRecords'
import { playerOf } from '../plays/playerOf'
import { NOT_LOGGED } from '../plays/purchaseServices'
import { publishedOutcome } from './publishedOutcome'

/** What a player has bought for one Dorabella draw. */
export function dorabellaPlayServices(operator: Operator) {
  operator.answer('POST', '/serviziFE/jsonrest/daily/elencoGiocate.json', (request) => {
    const player = playerOf(operator, request)
    if (!player) return NOT_LOGGED
    const { data, progGiornaliero } = request.fields
    // Both sides are compared as text for the day, so the request may send 20260327 as a number or
    // as a string.
    const isAskedFor = ({ dayMs, numberOfDay }: PlayedDraw) =>
      contestCode(dayMs) === String(data) && numberOfDay === Number(progGiornaliero)
    // A receipt may cover several draws, of which just the one asked for is kept. Without a match
    // the list is empty and the answer is still OK.
    return {
      ...OK,
      giocate: operator.slips
        .receipts(player, DORABELLA)
        .flatMap((receipt) =>
          receipt.draws
            .filter(isAskedFor)
            .map((draw) => playOnDraw(receipt, draw, operator.clock.now())),
        ),
    }
  })
}

/** Its amounts are those of the one receipt, not of the whole slip. */
function playOnDraw({ id, slip }: PlayedReceipt<DorabellaPlay>, draw: PlayedDraw, now: number) {
  const { play, transactionId } = slip
  const { outcome, winCents } = publishedOutcome(draw, now)
  // Spreading false adds nothing, so the count of winning cinquine appears for an integral system
  // alone, and stays 0 until its win is published. Note the two dates: data is the day of
  // purchase, dataOraEstrazione the time of the draw.
  return {
    ...playRecord(play),
    ...combinationMembers(play, id),
    ...(play.tipoModalita === 'SISTEMA_INTEGRALE' && {
      numeroCinquineVincenti: outcome === 'VINCENTE' ? winningCount(play, draw) : 0,
    }),
    esito: outcome,
    importoVincitaNetto: winCents,
    importoAddebito: drawPriceCents(play.combinations),
    dataOraEstrazione: draw.heldAt,
    data: Number(contestCode(slip.boughtAt)),
    idTransazione: transactionId,
  }
}

/** Each kind of play tells its numbers in its own way. */
function combinationMembers(play: DorabellaPlay, scontrino: string) {
  const { tipoModalita, combinations } = play
  // Here the receipt's id is repeated in each combination; the other kinds carry it once, at the
  // top.
  if (tipoModalita === 'CLASSICA') return { combinazioni: singleCombination(play, scontrino) }
  const numeroCinquine = combinations.length
  const cinquine = cinquineOf(combinations)
  if (tipoModalita === 'PLURIMA') return { scontrino, numeroCinquine, cinquine }
  const system = {
    scontrino,
    numeroCinquine,
    radiciSistema: systemNumbers(play),
    // Of one combination, like `importoBase`: all of a system have the same.
    importoOvertime: combinations[0]?.rodazCents ?? 0,
  }
  // A reduced system lists its cinquine besides its roots; an integral one gives the roots and the
  // count.
  return tipoModalita === 'SISTEMA_RIDOTTO' ? { ...system, cinquine } : system
}

function singleCombination({ combinations }: DorabellaPlay, scontrino: string) {
  return combinations.map(({ numeri, stakeCents, rodazCents }, index) => ({
    combinazione: index + 1,
    numeri,
    importo: stakeCents,
    importoOvertime: rodazCents,
    scontrino,
  }))
}

/**
 * Counts combinations with a prize above zero, whatever its size. It does not check publication,
 * so the caller must do that first.
 */
function winningCount({ combinations }: DorabellaPlay, draw: PlayedDraw): number {
  return combinations.filter((combination) => combinationPrizeCents(combination, draw) > 0).length
}
