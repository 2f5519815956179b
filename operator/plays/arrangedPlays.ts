/*
 * Builds plays whose outcome is fixed beforehand, by looking up the numbers of a draw and choosing
 * the played ones from inside or outside them. A winner takes drawn numbers, a loser takes too few
 * of them or none. The result holds only for the draw that was looked up, so a play must be
 * entered in that same draw. 10eMarbo and Dorabella plays are put together here directly, while
 * Marbo plays pass through the reader of its rules.
 */
import { marboDraw } from '../draws/marboDraws'
import { dorabellaDraw, type DorabellaDrawTime } from '../draws/dorabellaDraws'
import { frequentDraw } from '../draws/frequentDraws'
import { MARBO_RULES } from '../resources/marbo/marboRules'
import type { PlayPart, TenMarboPlay } from './dieciEmarbo'
import {
  developSystem,
  HIGHEST_NUMBER,
  RODAZ_CENTS,
  STAKE_CENTS,
  type DorabellaMode,
  type DorabellaPlay,
} from './dorabella'
import type { MarboPlay } from './marbo'
import { readPlay as readMarboPlay } from './marboReading'

/** A winner with all options, a loser with two hits, and a subscription of four that begins with a win. */
export function arrangedTenMarboPlays(draw: ReturnType<typeof frequentDraw>): TenMarboPlay[] {
  const { numeri, numeriOvertime, numeroGongEstratto = null } = draw
  const play = (numbers: unknown[], options: Partial<TenMarboPlay & PlayPart> = {}) => {
    const { goldNumbers = 0, gongNumber = null, subscriptions = 1, extraCents = 0 } = options
    const part: PlayPart = { type: 'FREQUENTE', subscriptions, multiples: 1, extraCents }
    return { numbers: sorted(numbers), stakeCents: 100, goldNumbers, gongNumber, parts: [part] }
  }
  // One draw of the first play costs 500 cents: 100 each for the base, the two gold options and
  // the gong number, and 100 for EXTRA.
  return [
    play([...numeri.slice(0, 3), ...numeriOvertime.slice(0, 3)], {
      goldNumbers: 2,
      gongNumber: numeroGongEstratto,
      extraCents: 100,
    }),
    play([...numeri.slice(3, 5), ...numbersNotIn(numeri, 90).slice(0, 3)]),
    play(numeri.slice(5, 7), { subscriptions: 4 }),
  ]
}

/** One play of each kind. Only the full system wins. */
export function arrangedDorabellaPlays(time: DorabellaDrawTime): DorabellaPlay[] {
  const { numeri, numeriOvertime } = dorabellaDraw(time)
  // Free of both draws, so these numbers add no hit, with or without Rodaz.
  const others = numbersNotIn([...numeri, ...numeriOvertime], HIGHEST_NUMBER)
  const play = (tipoModalita: DorabellaMode, lines: unknown[][], rodazLines = 0) => ({
    tipoModalita,
    combinations: lines.map((line, index) => ({
      numeri: sorted(line),
      stakeCents: STAKE_CENTS,
      rodazCents: index < rodazLines ? RODAZ_CENTS : 0,
    })),
    abbonamenti: 1,
    multiple: 1,
    tipoAbbonamento: 0 as const,
  })
  // Three drawn numbers among six give six combinations: three with 3 hits and three with 2, so 3
  // x 40 + 3 x 3 = 129 euros before Rodaz.
  const full = developSystem('SISTEMA_INTEGRALE', [...numeri.slice(0, 3), ...others.slice(0, 3)])
  const reduced = developSystem('SISTEMA_RIDOTTO', [numeri[0], ...others.slice(0, 6)].map(Number))
  return [
    play('CLASSICA', [[numeri[3], ...others.slice(0, 4)]]),
    play('PLURIMA', [[numeri[4], ...others.slice(4, 8)], others.slice(8, 13)], 1),
    play('SISTEMA_INTEGRALE', full, full.length),
    play('SISTEMA_RIDOTTO', reduced),
  ]
}

/** A winner and a loser on the wheel of Rome. */
export function arrangedMarboPlays(drawAt: number): MarboPlay[] {
  const drawn = marboDraw(drawAt).ruote.find(({ ruota }) => ruota === 'ROMA')?.numeriEstratti ?? []
  const sorti = [{ key: 'AMBO', value: 200 }]
  return [drawn.slice(0, 2), numbersNotIn(drawn, 90).slice(0, 2)].map((numeri) => {
    const play = readMarboPlay({ numeri, ruote: ['ROMA'], sorti }, MARBO_RULES)
    if (!play) throw new RangeError('arranged plays: the rules of Marbo refuse the play')
    return play
  })
}

function numbersNotIn(drawn: unknown[], highest: number): number[] {
  return Array.from({ length: highest }, (_, index) => index + 1).filter(
    (number) => !drawn.includes(number),
  )
}

/**
 * Without the comparison, sort would order numbers as text, with 10 before 9.
 */
const sorted = (numbers: unknown[]) => numbers.map(Number).sort((one, other) => one - other)
