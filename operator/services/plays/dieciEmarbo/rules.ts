/*
 * Publishes the rules as a changeable document and judges plays by it. `serveRules` has to run
 * before a request reaches `rulesOf`, which looks the document up on each call.
 */
import { OK } from '../../../answers'
import { marboContestList } from '../../../draws/marboContests'
import type { Operator } from '../../../Operator'
import { isWithinLimits, readPlay, type TenMarboPlay } from '../../../plays/dieciEmarbo'
import {
  TEN_MARBO_RULES,
  type TenMarboRules,
} from '../../../resources/dieciEmarbo/dieciEmarboRules'

export const FOLDER = '/serviziFE/jsonrest/10emarbo'
const DOCUMENT = '10emarbo/postLogon.json'

/** The rules are a document: a change of it reaches the app and the operator's checks alike. */
export function serveRules(operator: Operator) {
  // Passed as a function, so the contest list takes its time from the operator's clock whenever
  // the document is built.
  operator.resources.addDocument(DOCUMENT, () => ({
    ...OK,
    ...TEN_MARBO_RULES,
    codiciConcorsi: { concorsi: marboContestList(operator.clock.now()) },
  }))
  operator.answer('GET', `${FOLDER}/postLogon.json`, () => rulesOf(operator))
}

export function rulesOf(operator: Operator): TenMarboRules {
  return operator.resources.document(DOCUMENT) as TenMarboRules
}

export function allowedPlay(operator: Operator, giocata: unknown): TenMarboPlay | undefined {
  const play = readPlay(giocata)
  // An unreadable play and one beyond the limits both end as undefined; callers can't tell them
  // apart.
  return play && isWithinLimits(play, rulesOf(operator)) ? play : undefined
}
