/*
 * Turns a bought slip into three answers: its detail, a page of its single combinations, and its
 * receipts. All three start from contestsOf, which regroups the receipts, each with its own draws,
 * into contests that hold wheels. The combinations then multiply those wheels by the groups of the
 * play and work out an outcome for each one.
 */
import { contestCode } from '../../../draws/marboContests'
import type { OperatorRequest } from '../../../OperatorRequest'
import { goldBets, groupPrizeCents, stakeCents, type MarboPlay } from '../../../plays/marbo'
import { recordOf } from '../../../recordOf'
import { WHEEL_PROMOTION } from '../../../resources/marbo/marboContents'
import type { Outcome, PlayedDraw, Slip } from '../../../Slip'
import { pageOf } from '../pageOf'
import { hasSymbols } from './symbols'

type MarboSlip = Slip<MarboPlay>

export function slipDetail(slip: MarboSlip) {
  const { play } = slip
  const contests = contestsOf(slip)
  // The draws that fell on the wheel of their month. A wheel is marked below as soon as one of its
  // draws is among them, even if its other draws, in other months, are not.
  const symbolDraws = contests
    .flatMap(({ wheels }) => wheels)
    .filter(({ draw }) => hasSymbols(draw))
  return {
    tipoGioco: 'MARBO',
    giocatePromozionali: play.giocataPromozionale ? [play.giocataPromozionale] : [],
    numeri: play.groups.flat(),
    ruote: play.ruote.map((ruota) => ({
      ruota,
      dedadudozi: symbolDraws.some(({ draw }) => draw.wheel === ruota),
    })),
    poste: play.sorti,
    posteOro: goldBets(play),
    numeroOro: play.numeroOro,
    abbonamenti: play.abbonamenti,
    multiple: play.multiple,
    importoBase: stakeCents(play.sorti),
    concorsoFinale: contests.at(-1)?.codiceConcorso,
  }
}

/** The asked page of the combinations, ordered by draw, group and wheel. */
export function slipCombinations(slip: MarboSlip, { fields }: OperatorRequest) {
  const { play } = slip
  // One row for each draw, group and wheel: 2 draws, 3 groups and 2 wheels give 12 rows. The full
  // count goes into `records` before pageOf cuts the list.
  const combinations = contestsOf(slip).flatMap(({ codiceConcorso, wheels }) =>
    play.groups.flatMap((group) => wheels.map(({ draw }) => ({ codiceConcorso, group, draw }))),
  )
  return {
    paginazione: { ...recordOf(fields.paginazione), records: combinations.length },
    giocate: pageOf(combinations, fields.paginazione).map(({ codiceConcorso, group, draw }) => ({
      codiceConcorso,
      ruota: draw.wheel,
      stato: 'EMESSA',
      esito: outcomeOf(play, group, draw),
      sorti: play.sorti,
      sortiOro: goldBets(play),
      giocataPromozionaleRuota: hasSymbols(draw) ? WHEEL_PROMOTION.name : null,
    })),
  }
}

export function slipReceipts(slip: MarboSlip) {
  return {
    concorsi: contestsOf(slip).map(({ codiceConcorso, wheels }) => ({
      codiceConcorso,
      ruote: wheels.map(({ draw, receiptIds }) => ({
        nomeRuota: draw.wheel,
        scontrini: receiptIds.map((scontrino) => ({ scontrino })),
      })),
    })),
  }
}

function outcomeOf(play: MarboPlay, group: number[], draw: PlayedDraw): Outcome {
  // An outcome other than a win holds for each group alike. A winning draw says only that
  // something on the slip won, so the prize of this one group decides.
  if (draw.outcome !== 'VINCENTE') return draw.outcome
  return groupPrizeCents(play, group, draw) > 0 ? 'VINCENTE' : 'PERDENTE'
}

/** The receipts by draw and wheel. Those of a multiple share both. */
function contestsOf({ receipts }: MarboSlip) {
  // Keyed by draw time in order of first appearance, which is also the order of the answers;
  // slipDetail takes the last entry as the final contest. Receipts A and B for the same draw and
  // wheel give one entry with the ids A and B.
  const contests = new Map<number, { draw: PlayedDraw; receiptIds: string[] }[]>()
  for (const { id, draws } of receipts) {
    for (const draw of draws) {
      const wheels = contests.get(draw.heldAt) ?? []
      const known = wheels.find((one) => one.draw.wheel === draw.wheel)
      if (known) known.receiptIds.push(id)
      else contests.set(draw.heldAt, [...wheels, { draw, receiptIds: [id] }])
    }
  }
  return [...contests].map(([heldAt, wheels]) => ({ codiceConcorso: contestCode(heldAt), wheels }))
}
