/*
 * Reports a player's plays on five-minute draws, either for one draw or draw by draw for one
 * subscription. Both routes need a logged-in player and search that player's own receipts. The
 * outcome of a single draw is worked out first, and the outcome of a whole receipt is combined
 * from those, so the two views agree. A result that is not yet published at the operator's present
 * time shows as unknown.
 */
import { OK } from '../../answers'
import { inRome } from '../../clock'
import { isSpecialDraw } from '../../draws/frequentDraws'
import type { Operator } from '../../Operator'
import { DIECI_E_MARBO, stakesOf, type TenMarboPlay } from '../../plays/dieciEmarbo'
import { sum } from '../../plays/playValues'
import type { PlayedDraw, PlayedReceipt } from '../../Slip'
import { joinsSpecialHours, partOf } from '../plays/dieciEmarbo/playRecords'
import { rulesOf } from '../plays/dieciEmarbo/rules'
import { playerOf } from '../plays/playerOf'
import { NOT_LOGGED } from '../plays/purchaseServices'
import { publishedOutcome } from './publishedOutcome'

const FOLDER = '/serviziFE/jsonrest/10emarbo'
/**
 * For a logged-in player a search without a match is not a failure: it gets OK with this message.
 */
const NONE = { ...OK, messaggio: 'WARNING_DATI_NON_TROVATI' }

type FrequentReceipt = PlayedReceipt<TenMarboPlay>

/** What a player has bought for a five-minute draw, and how a subscription has done so far. */
export function frequentPlayServices(operator: Operator) {
  operator.answer('POST', `${FOLDER}/elencoGiocateFrequenti.json`, (request) => {
    const player = playerOf(operator, request)
    if (!player) return NOT_LOGGED
    const number = Number(request.fields.progressivoGiornaliero)
    // Reduced to the start of the Rome day, so a moment later in that day finds the same draws.
    const dayMs = inRome(Number(request.fields.dataRaccoltaFrequente)).startOf('day').toMillis()
    // A receipt counts if the draw is anywhere among its draws, so a subscription is also found by
    // one from its middle, and is then reported as a whole.
    const plays = operator.slips
      .receipts(player, DIECI_E_MARBO)
      .filter(({ draws }) =>
        draws.some((draw) => draw.dayMs === dayMs && draw.numberOfDay === number),
      )
    if (plays.length === 0) return NONE
    return {
      ...OK,
      messaggio: 'DATI_TROVATI',
      raccoltaFrequente: { progressivoGiornaliero: number, data: dayMs },
      giocateFrequenti: plays.map((receipt) => frequentPlay(operator, receipt)),
    }
  })

  operator.answer('GET', `${FOLDER}/giocateFrequentiAbbonamento/:id.json`, (request) => {
    const player = playerOf(operator, request)
    if (!player) return NOT_LOGGED
    // Searching the player's own receipts means that another player's id gives the same answer as
    // an unknown one. The type of the first draw stands for the receipt and keeps out plays tied
    // to the Marbo.
    const receipt = operator.slips
      .receipts(player, DIECI_E_MARBO)
      .find(({ id, draws }) => id === request.params.id && draws[0]?.type === 'FREQUENTE')
    if (!receipt) return NONE
    return {
      ...OK,
      giocateFrequentiAbbonamento: receipt.draws.map((draw) => ({
        progressivoGiornaliero: draw.numberOfDay,
        dataRaccolta: draw.dayMs,
        ...drawOutcome(operator, receipt, draw),
      })),
    }
  })
}

function frequentPlay(operator: Operator, receipt: FrequentReceipt) {
  const { id, draws, slip } = receipt
  const { play } = slip
  const { importoBase, importoNS, importoDO, importoGong } = stakesOf(play)
  const last = draws.at(-1)
  // The end of the day is 23:59:59.999, so a last draw held at 00:00 on the 28th is told as the
  // final millisecond of the 27th. For a draw held at 08:20 the minimum leaves its own time.
  const endOfLastDay = inRome(last?.dayMs ?? 0).endOf('day')
  return {
    scontrino: id,
    modalitaGiocata: 'FREQUENTE',
    numeriGiocati: play.numbers,
    numeroGong: play.gongNumber,
    ...playOutcome(operator, receipt),
    numeroRaccolteFrequenti: draws.length,
    progressivoGiornalieroInizio: draws[0]?.numberOfDay,
    // Draw 288 is held at midnight, but belongs to the day that ends then.
    dataEstrazioneFine: Math.min(last?.heldAt ?? 0, endOfLastDay.toMillis()),
    dataCreazione: slip.boughtAt,
    codContoGioco: slip.account.id,
    importoBase,
    importoNS,
    importoDO,
    importoGong,
    importoOvertime: partOf(play, 'FREQUENTE')?.extraCents ?? 0,
    // These two exclude each other, unlike the pair above.
    importoNumeroSpeciale: play.goldNumbers === 1 ? importoNS : 0,
    importoDoppioOro: importoDO,
  }
}

/** A subscription has no outcome before its last draw, and then that of all its draws. */
function playOutcome(operator: Operator, receipt: FrequentReceipt) {
  const outcomes = receipt.draws.map((draw) => drawOutcome(operator, receipt, draw))
  const words = outcomes.map(({ esitoGiocata }) => esitoGiocata)
  // One open draw hides what the others have won: after a win of 500, a loss and an unknown draw,
  // the receipt shows NON_NOTO and 0. If the third then loses, it shows VINCENTE and 500.
  if (words.includes('NON_NOTO')) {
    return { esitoGiocata: 'NON_NOTO', importoVincitaNetto: 0, vincitaCS: false }
  }
  // A single winning draw makes the receipt a winner, and losing draws add nothing to the sum.
  return {
    esitoGiocata: words.includes('VINCENTE') ? 'VINCENTE' : 'PERDENTE',
    importoVincitaNetto: sum(outcomes.map(({ importoVincitaNetto }) => importoVincitaNetto)),
    vincitaCS: outcomes.some(({ vincitaCS }) => vincitaCS),
  }
}

function drawOutcome(operator: Operator, { slip }: FrequentReceipt, draw: PlayedDraw) {
  const { outcome, winCents } = publishedOutcome(draw, operator.clock.now())
  // The special-hours mark needs three things: a published win, a draw within those hours, and a
  // play that takes part in them. The last is asked for this draw alone, not for the whole
  // receipt, so that draws of one subscription can differ.
  return {
    esitoGiocata: outcome,
    importoVincitaNetto: winCents,
    vincitaCS:
      outcome === 'VINCENTE' &&
      isSpecialDraw(draw.numberOfDay ?? 0) &&
      joinsSpecialHours(slip.play, [draw], rulesOf(operator)),
  }
}
