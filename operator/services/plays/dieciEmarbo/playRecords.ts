import { isInSpecialHours } from '../../../draws/frequentDraws'
import {
  DRAW_TYPES,
  drawPriceCents,
  priceCents,
  stakesOf,
  type DrawType,
  type PlayPart,
  type TenMarboPlay,
} from '../../../plays/dieciEmarbo'
import type { Draw } from '../../../plays/Game'
import type { TenMarboRules } from '../../../resources/dieciEmarbo/dieciEmarboRules'

/** The stakes of one draw, and the price of all. */
export function amountsOf(play: TenMarboPlay) {
  return {
    ...stakesOf(play),
    importoOvertimeBase: Math.max(...play.parts.map(({ extraCents }) => extraCents)),
    importoTotale: priceCents(play),
  }
}

export function partOf(play: TenMarboPlay, type: DrawType): PlayPart | undefined {
  return play.parts.find((part) => part.type === type)
}

/** `estrazioni` of a bought or saved play, where the count of immediate draws is `numeroMultiple`. */
export function drawBlocksOf(play: TenMarboPlay) {
  const blocks = DRAW_TYPES.map((type) => [type, drawBlock(play, type)])
  return Object.fromEntries(blocks) as Record<DrawType, ReturnType<typeof drawBlock>>
}

function drawBlock(play: TenMarboPlay, type: DrawType) {
  const part = partOf(play, type)
  const { subscriptions = 1, multiples = 1, extraCents = 0 } = part ?? {}
  return {
    selezionata: part !== undefined,
    numeroMultiple: type === 'IMMEDIATA' ? subscriptions : multiples,
    numeroAbbonamenti: type === 'IMMEDIATA' ? multiples : subscriptions,
    importoOvertime: extraCents,
    importoGong: part ? stakesOf(play).importoGong : 0,
  }
}

/** Whether a five-minute draw of the play falls into Varur Ezaz, at a price that admits it. */
export function joinsSpecialHours(
  play: TenMarboPlay,
  draws: Draw[],
  rules: TenMarboRules,
): boolean {
  const part = partOf(play, 'FREQUENTE')
  const lowestEuros = rules.concorsiSpeciali?.condizioneHH ?? Infinity
  return (
    part !== undefined &&
    drawPriceCents(play, part) >= 100 * lowestEuros &&
    draws.some(({ numberOfDay = 0 }) => isInSpecialHours(numberOfDay))
  )
}
