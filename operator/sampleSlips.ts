/*
 * Rebuilds, for one sample account, the slips that its movements mention by ticket id. The
 * movement gives the time of purchase; a builder per id then chooses a play that wins or loses
 * after that time, so that slip, draw and movement agree. The builders for Marbo and 10eMarbo
 * leave price and receipts to the games' own modules. Wins are entered last, with the movement's
 * amount.
 */
import { inRome } from './clock'
import { dorabellaDraw, nextDorabellaDraw } from './draws/dorabellaDraws'
import { frequentDraw, nextFrequentDraw } from './draws/frequentDraws'
import { nextOpenMarboDrawAt } from './draws/marboContests'
import { marboDraw } from './draws/marboDraws'
import { DIECI_E_MARBO, type PlayPart, type TenMarboPlay } from './plays/dieciEmarbo'
import type { DorabellaPlay } from './plays/dorabella'
import { MARBO, type MarboPlay } from './plays/marbo'
import { readPlay as readMarboPlay } from './plays/marboReading'
import { MARBO_RULES } from './resources/marbo/marboRules'
import { newReceipt, newReceiptId, newTransactionId, type Player, type Slip } from './Slip'

/**
 * The builders leave out what `sampleSlips` adds itself: the player, the ids and the time of
 * purchase.
 */
type Sample<Play = unknown> = Omit<Slip<Play>, keyof Player | 'id' | 'transactionId' | 'boughtAt'>

/** A play is chosen to fit its draws. Where the history has a win, the last receipt made it. */
const SAMPLES: Record<string, (boughtAt: number) => Sample> = {
  'DRB-0412-7781': wonDorabella,
  'MRB-0911-2046': lostMarboPiu,
  '10E-1174-0228': wonImmediate,
  '10E-1201-0931': lostFrequent,
}

/**
 * The slips that the sample history of `giulia` names, with the times and wins of its movements.
 * A draw that wins nothing is left "NON_NOTO".
 */
export function sampleSlips(player: Player): Slip[] {
  if (player.account.username !== 'giulia') return []
  return Object.entries(SAMPLES).flatMap(([id, sampleAt]) => {
    const movements = player.account.movements().filter(({ ticketId }) => ticketId === id)
    // DRB-0412-7781 has two movements, a play and a win, so the order of `movements()` decides
    // which one dates the purchase. Without a movement no slip is made.
    const boughtAt = movements.at(-1)?.at
    if (boughtAt === undefined) return []
    const sample = sampleAt(boughtAt)
    const win = movements.find(({ type }) => type === 'VINCITA')
    const lastDraw = sample.receipts.at(-1)?.draws.at(-1)
    // The amount is copied from the movement, not computed from the play: 1,200 cents for
    // 10E-1174-0228, whatever its draw would pay.
    if (win && lastDraw) {
      lastDraw.outcome = 'VINCENTE'
      lastDraw.winCents = win.amountCents
    }
    return [{ ...player, ...sample, id, transactionId: newTransactionId(), boughtAt }]
  })
}

function wonDorabella(boughtAt: number): Sample<DorabellaPlay> {
  const time = nextDorabellaDraw(boughtAt)
  const { startsAt: heldAt, numberOfDay } = time
  const drawn = dorabellaDraw(time).numeri
  // Keeps all but one of the drawn numbers: 9, 20, 41, 60, 77 would lose the 9 and gain a 3. The
  // comparator is needed because `sort` alone compares numbers as text.
  const numeri = [...drawn.slice(1), ...numbersNotAmong(drawn, 1)].sort((one, other) => one - other)
  const combinations = [{ numeri, stakeCents: 150, rodazCents: 0 }]
  return {
    game: 'DORABELLA',
    play: {
      tipoModalita: 'CLASSICA',
      combinations,
      abbonamenti: 1,
      multiple: 1,
      tipoAbbonamento: 0,
    },
    priceCents: 150,
    subscriptions: 1,
    multiples: 1,
    receipts: [newReceipt([{ type: 'DORABELLA', heldAt, dayMs: dayOf(heldAt), numberOfDay }])],
  }
}

function lostMarboPiu(boughtAt: number): Sample<MarboPlay> {
  const heldAt = nextOpenMarboDrawAt(boughtAt)
  const drawn = marboDraw(heldAt).ruote.find(({ ruota }) => ruota === 'ROMA')?.numeriEstratti ?? []
  const giocata = {
    numeri: numbersNotAmong(drawn, 3),
    ruote: ['ROMA'],
    sorti: [
      { key: 'AMBO', value: 200 },
      { key: 'TERNO', value: 100 },
    ],
    giocataPromozionale: 'MARBO_PIU_3_EURO',
  }
  // If the reader refuses the sample, the throw below stops the whole list instead of leaving one
  // slip out.
  const play = readMarboPlay(giocata, MARBO_RULES)
  if (!play) throw new RangeError('sample slips: the rules of Marbo refuse the sample')
  return {
    ...MARBO.summary(play),
    game: 'MARBO',
    play,
    priceCents: MARBO.priceCents(play),
    receipts: MARBO.receipts(play, boughtAt).map(newReceipt),
  }
}

function wonImmediate(boughtAt: number): Sample {
  const sample = tenMarboSample(
    [11, 28, 74],
    100,
    { type: 'IMMEDIATA', subscriptions: 3 },
    boughtAt,
  )
  const { play, receipts } = sample
  for (const receipt of receipts) {
    // A function, since the prize depends on the receipt's id and must be computed anew for each
    // id tried.
    const wins = () =>
      receipt.draws.some((draw) => DIECI_E_MARBO.prizeCents(play, draw, receipt.id) > 0)
    // Draws new ids until the last receipt wins and the others lose. The number of tries has no
    // limit.
    while (wins() !== (receipt === receipts.at(-1))) receipt.id = newReceiptId()
  }
  return sample
}

function lostFrequent(boughtAt: number): Sample {
  const { dayMs, number } = nextFrequentDraw(boughtAt)
  const numbers = numbersNotAmong(frequentDraw(inRome(dayMs), number).numeri, 5)
  return tenMarboSample(numbers, 500, { type: 'FREQUENTE', subscriptions: 1 }, boughtAt)
}

function tenMarboSample(
  numbers: number[],
  stakeCents: number,
  part: Pick<PlayPart, 'type' | 'subscriptions'>,
  boughtAt: number,
): Sample<TenMarboPlay> {
  const parts = [{ ...part, multiples: 1, extraCents: 0 }]
  const play: TenMarboPlay = { numbers, stakeCents, goldNumbers: 0, gongNumber: null, parts }
  return {
    ...DIECI_E_MARBO.summary(play),
    game: 'DIECIEMARBO',
    play,
    priceCents: DIECI_E_MARBO.priceCents(play),
    receipts: DIECI_E_MARBO.receipts(play, boughtAt).map(newReceipt),
  }
}

/** Multiples of three, of which no draw has them all. */
function numbersNotAmong(drawn: number[], count: number): number[] {
  // The candidates run from 3 to 90. With 3, 9 and 14 drawn and a count of 3, the result is 6, 12,
  // 15; it is shorter than `count` when too few remain.
  const candidates = Array.from({ length: 30 }, (_, index) => 3 * (index + 1))
  return candidates.filter((number) => !drawn.includes(number)).slice(0, count)
}

function dayOf(momentMs: number): number {
  return inRome(momentMs).startOf('day').toMillis()
}
