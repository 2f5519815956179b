/*
 * Answers what a play would cost and which draws it would enter, then checks at purchase that
 * those draws are still the open ones. Both steps read the play through `allowedPlay` and take the
 * open draws from `openDraws`, so the values sent out by the first can be compared exactly by the
 * second. Nothing is stored between them: the request carries the draws back.
 */
import { OK } from '../../../answers'
import { nextFrequentDraw } from '../../../draws/frequentDraws'
import { contestCode, isMarboClosed, nextOpenMarboDrawAt } from '../../../draws/marboContests'
import type { Operator } from '../../../Operator'
import type { OperatorRequest } from '../../../OperatorRequest'
import {
  drawsOf,
  stakesOf,
  type DrawType,
  type PlayPart,
  type TenMarboPlay,
} from '../../../plays/dieciEmarbo'
import type { Order } from '../purchaseServices'
import { amountsOf, joinsSpecialHours, partOf } from './playRecords'
import { allowedPlay, rulesOf } from './rules'

const INVALID = { messaggio: 'SCHEDINA_NON_VALIDA' }
/**
 * `giocate` follows this order whatever the order of the play's parts; types that were not played
 * are dropped.
 */
const LISTED_ORDER: DrawType[] = ['IMMEDIATA', 'FREQUENTE', 'MARBO']

/** Prices a play and names the draws that it would take part in. */
export function prevalidate(operator: Operator, { fields }: OperatorRequest) {
  const now = operator.clock.now()
  const play = allowedPlay(operator, fields.giocata)
  if (!play) return { ...OK, ...INVALID }
  if (partOf(play, 'MARBO') && isMarboClosed(now)) {
    return { ...OK, messaggio: 'WARNING_GIOCO_CHIUSO' }
  }
  const { estrazioni, proposta } = fields.giocata as {
    estrazioni: { FREQUENTE?: object }
    proposta?: unknown
  }
  // Each part counts its draws from the same `now`, so the flags and the records below describe
  // one moment.
  const draws = play.parts.flatMap((part) => drawsOf(part, now))
  const partecipaHH = joinsSpecialHours(play, draws, rulesOf(operator))
  return {
    ...OK,
    ...amountsOf(play),
    ...openDraws(now),
    estrazioni: { ...estrazioni, FREQUENTE: { ...estrazioni.FREQUENTE, partecipaHH } },
    proposta,
    giocate: LISTED_ORDER.flatMap((type) => partOf(play, type) ?? []).map((part) =>
      partRecord(play, part, now),
    ),
  }
}

/** A purchase names the draws of its pre-validation; those of the selected types must be open still. */
export function readOrder(operator: Operator, { fields }: OperatorRequest): Order<TenMarboPlay> {
  const play = allowedPlay(operator, fields.giocata)
  if (!play) return { refusal: INVALID }
  const { codiceConcorso, raccoltaFrequenteCorrente: open } = openDraws(operator.clock.now())
  const named = fields.raccoltaFrequenteCorrente as Partial<typeof open> | null | undefined
  // Day and number must both match, as the number alone comes back every day. A missing or null
  // object counts as no longer open.
  const isFrequentOpen =
    named?.data === open.data && named.progressivoGiornaliero === open.progressivoGiornaliero
  if (partOf(play, 'FREQUENTE') && !isFrequentOpen) {
    return { closed: 'RACCOLTA_FREQUENTE_TRASCORSA' }
  }
  // Compared as text, so a code sent as a number matches too.
  if (partOf(play, 'MARBO') && String(fields.codiceConcorso) !== codiceConcorso) {
    return { closed: 'CONCORSO_TRASCORSO' }
  }
  return { play }
}

function openDraws(now: number) {
  const { dayMs, number } = nextFrequentDraw(now)
  return {
    codiceConcorso: contestCode(nextOpenMarboDrawAt(now)),
    raccoltaFrequenteCorrente: { data: dayMs, progressivoGiornaliero: number },
  }
}

function partRecord(play: TenMarboPlay, part: PlayPart, now: number) {
  const { importoBase, importoNS, importoDO } = stakesOf(play)
  // One code per draw of the part; the first and the last become `concorsoIniziale` and
  // `concorsoFinale`.
  const days = drawsOf(part, now).map(({ dayMs }) => contestCode(dayMs))
  return {
    tipoGiocata: part.type,
    numeri: play.numbers,
    importo: importoBase,
    importoNS,
    importoDO,
    numeroGong: play.gongNumber,
    numeroAbbonamenti: part.subscriptions,
    numeroMultiple: part.multiples,
    raccoltaFrequenteIniziale: openDraws(now).raccoltaFrequenteCorrente,
    concorsoIniziale: days[0],
    concorsoFinale: days.at(-1),
  }
}
