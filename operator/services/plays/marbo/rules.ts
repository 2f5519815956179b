/*
 * Builds the game's rules as one resource document and reads a player's bet against it. serveRules
 * registers a builder that joins the fixed rules with the wheels and contests worked out from the
 * clock, and answers GET requests with the result. allowedPlay hands the same document to
 * readPlay, so it relies on serveRules having added it.
 */
import { OK } from '../../../answers'
import { inRome } from '../../../clock'
import { marboContestList, nextOpenMarboDrawAt } from '../../../draws/marboContests'
import type { Operator } from '../../../Operator'
import type { MarboPlay } from '../../../plays/marbo'
import { readPlay } from '../../../plays/marboReading'
import { MARBO_RULES, type MarboRules } from '../../../resources/marbo/marboRules'
import { wheelOfMonth } from './symbols'

export const FOLDER = '/serviziFE/jsonrest/marbo'
const DOCUMENT = 'marbo/postLogon.json'

/** The rules are a document: a change of it reaches the app and the operator's checks alike. */
export function serveRules(operator: Operator) {
  operator.resources.addDocument(DOCUMENT, () => {
    const now = operator.clock.now()
    const drawAt = inRome(nextOpenMarboDrawAt(now))
    // Counts on from the month of the next open draw and runs over the end of the year: a November
    // draw gives 11, 12, 1 and so on up to 10.
    const months = Array.from({ length: 12 }, (_, months) => drawAt.plus({ months }).month)
    return {
      ...OK,
      ...MARBO_RULES,
      ruotaDedadudoziInPromozione: wheelOfMonth(drawAt.month),
      promozioniSimboliRuota: months.map((mese) => ({ mese, ruota: wheelOfMonth(mese) })),
      concorsi: marboContestList(now),
    }
  })
  operator.answer('GET', `${FOLDER}/postLogon.json`, () => operator.resources.document(DOCUMENT))
}

export function allowedPlay(operator: Operator, giocata: unknown): MarboPlay | undefined {
  return readPlay(giocata, operator.resources.document(DOCUMENT) as MarboRules)
}
