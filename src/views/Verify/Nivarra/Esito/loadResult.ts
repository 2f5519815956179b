/*
 * Fetches the verdict on a ticket and the operator's texts side by side, then joins them into one
 * outcome. The caller gets either texts with the ticket's values filled in, plus a result if one
 * was asked for, or a list of problems, but not both. A result without texts counts as a failure.
 */
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { fetchDocument } from '@/core/http/fetchDocument'
import { postJson } from '@/core/http/post'
import { vvKDV } from '../checkSettings'
import type { NivarraTicket } from '../lotteryTicket'
import { NO_ANSWER, NO_SERVICE, type Problem } from '../showProblem'
import { fillTicket, readTexts, type NivarraCheckTexts } from './checkTexts'
import { readResult, type NivarraResult } from './nivarraResult'

interface ResultQuestion {
  ticket: NivarraTicket
  asksResult?: boolean
  /** Stands in for the service's answer. */
  localResult?: object
}

type LoadedResult = { result?: NivarraResult; texts: NivarraCheckTexts } | { problems: Problem[] }

/** Asks at once for what the service says of the ticket and for the texts that tell it. */
export async function loadResult(question: ResultQuestion): Promise<LoadedResult> {
  const { asksResult, localResult, ticket } = question
  // With allSettled one failure does not hide the other, so two can be reported together. The
  // ticket is spread last over a local result, so its serie and numero match the ticket in
  // readResult.
  const [judged, written] = await Promise.allSettled([
    asksResult ? (localResult ? { ...localResult, ...ticket } : askService(ticket)) : undefined,
    fetchDocument(ZEVO_CONFIGURATIONS.verificaVinciteKdvConfiguration),
  ])
  const result = judged.status === 'fulfilled' ? readResult(judged.value, ticket) : undefined
  const texts = written.status === 'fulfilled' ? readTexts(written.value) : undefined

  const problems: Problem[] = []
  // An answer that came but is no record gives NO_ANSWER; a rejected request gives NO_SERVICE.
  if (asksResult && !result) {
    const text = judged.status === 'fulfilled' ? NO_ANSWER : NO_SERVICE
    problems.push({ name: 'nivarra-result', text })
  }
  if (!texts) {
    const isEmpty = written.status === 'fulfilled'
    const text = isEmpty ? 'Errore risposta servizio CMS.' : 'Servizio CMS non raggiungibile.'
    problems.push({ name: 'nivarra-texts', text })
  }
  if (!texts || problems.length) return { problems }
  return { result, texts: fillTicket(texts, ticket) }
}

function askService({ serie, numero }: NivarraTicket): Promise<unknown> {
  return postJson(vvKDV().esito?.url ?? '', { serie, numero })
}
