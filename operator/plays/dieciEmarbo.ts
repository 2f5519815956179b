/*
 * Turns an unchecked `giocata` into a 10eMarbo play, prices it, lays out its draws on receipts and
 * works out what each receipt wins. `readPlay` comes first and refuses what has no meaning as a
 * play; `isWithinLimits` then holds the result against the rules of sale, and the other functions
 * rely on the shape that `readPlay` gives. Price and prize both go draw by draw, with the options
 * common to all parts and EXTRA belonging to one part. Drawn numbers are not kept here but asked
 * for again from the draw's type, day and number, or from the receipt id.
 */
import { inRome } from '../clock'
import {
  frequentDraw,
  marboTiedDraw,
  nextFrequentDraw,
  tenNumbersDraw,
} from '../draws/frequentDraws'
import { openMarboDraws } from '../draws/marboContests'
import { prizeTables } from '../draws/tenNumbersPrizes'
import { recordOf } from '../recordOf'
import {
  GONG_MULTIPLIER,
  type DrawTypeLimits,
  type LimitTable,
  type TenMarboRules,
} from '../resources/dieciEmarbo/dieciEmarboRules'
import type { Draw, Game } from './Game'
import { areNumbers, isWhole, sum } from './playValues'

/**
 * `readPlay` filters this list, so its order is also the order of a play's parts and receipts.
 */
export const DRAW_TYPES = ['FREQUENTE', 'MARBO', 'IMMEDIATA'] as const
export type DrawType = (typeof DRAW_TYPES)[number]

export interface TenMarboPlay {
  /**
   * One to ten different numbers from 1 to 90, ascending.
   */
  numbers: number[]
  /**
   * The base price of one draw; each gold option and the gong number cost the same amount again.
   */
  stakeCents: number
  /** 1 with Zevoro Rez, 2 with Vudeva Riv. */
  goldNumbers: 0 | 1 | 2
  gongNumber: number | null
  /** The selected draw types, each once. */
  parts: PlayPart[]
}

/**
 * At most one of the two counts is above 1, and immediate draws have 1 multiple.
 */
export interface PlayPart {
  type: DrawType
  subscriptions: number
  multiples: number
  extraCents: number
}

export const DIECI_E_MARBO: Game<TenMarboPlay> = {
  name: 'DIECIEMARBO',
  title: '10eMarbo',
  idPrefix: '10E',
  priceCents,
  // Counts of 1 are left out, so parts with 3 and 1 subscriptions are summed up as 3, not 4.
  summary: ({ parts }) => ({
    subscriptions: sum(parts.map((part) => part.subscriptions).filter((count) => count > 1)),
    multiples: sum(parts.map((part) => part.multiples).filter((count) => count > 1)),
  }),
  receipts: ({ parts }, now) => parts.flatMap((part) => receiptsOf(part, now)),
  prizeCents,
}

/** Reads a `giocata`; undefined when it is no play at all. Its limits are `isWithinLimits`'s. */
export function readPlay(giocata: unknown): TenMarboPlay | undefined {
  const { numeri, importo, numeroSpeciale, doppioOro, numeroGong, estrazioni } = recordOf(giocata)
  const gongNumber = numeroGong ?? null
  // A block that is not selected is never read, so wrong counts in it do not spoil the play.
  const parts = DRAW_TYPES.filter((type) => recordOf(recordOf(estrazioni)[type]).selezionata).map(
    (type) => readPart(type, recordOf(estrazioni)[type]),
  )
  if (!areNumbers(numeri, 10, 90) || !isWhole(importo, 1)) return undefined
  if (gongNumber !== null && !isWhole(gongNumber, 1, 90)) return undefined
  // `every` holds for an empty list, hence the separate check that something is selected. One
  // unreadable part refuses the whole play.
  if (parts.length === 0 || !parts.every((part) => part !== undefined)) return undefined
  if (numeroSpeciale && doppioOro) return undefined // Vudeva Riv includes Zevoro Rez
  const goldNumbers = doppioOro ? 2 : numeroSpeciale ? 1 : 0
  const numbers = numeri.toSorted((one, other) => one - other)
  return { numbers, stakeCents: importo, goldNumbers, gongNumber, parts }
}

function readPart(type: DrawType, block: unknown): PlayPart | undefined {
  const { numeroAbbonamenti = 1, numeroMultiple = 1, importoOvertime = 0 } = recordOf(block)
  if (!isWhole(numeroAbbonamenti, 1) || !isWhole(numeroMultiple, 1)) return undefined
  if (!isWhole(importoOvertime, 0)) return undefined
  // This also lets the maximum below lose nothing: for an immediate draw one of the counts is 1 by
  // then.
  if (numeroAbbonamenti > 1 && numeroMultiple > 1) return undefined
  // Immediate draws have no multiples, and their count arrives under either name.
  const counts =
    type === 'IMMEDIATA'
      ? { subscriptions: Math.max(numeroAbbonamenti, numeroMultiple), multiples: 1 }
      : { subscriptions: numeroAbbonamenti, multiples: numeroMultiple }
  return { type, ...counts, extraCents: importoOvertime }
}

/**
 * One part beyond its limits refuses the whole play, as does a draw type for which the rules have
 * no entry.
 */
export function isWithinLimits(play: TenMarboPlay, rules: TenMarboRules): boolean {
  if (play.goldNumbers === 1 && !rules.numeroSpecialeAbilitato) return false
  if (play.goldNumbers === 2 && !rules.doppioOroAbilitato) return false
  return play.parts.every((part) => {
    const limits = rules.parametriGiocoPerTipoGiocata[part.type]
    return (
      limits?.giocoAbilitato &&
      (play.gongNumber === null || limits.gongAbilitato) &&
      part.subscriptions <= limits.massimoNumeroAbbonamenti &&
      part.multiples <= limits.massimoNumeroMultiple &&
      isStakeAllowed(play, limits) &&
      (part.extraCents === 0 || isExtraAllowed(play, part.extraCents, limits))
    )
  })
}

function isStakeAllowed(play: TenMarboPlay, limits: DrawTypeLimits): boolean {
  // The count of gold numbers is the index; the gong number makes a difference only at 0.
  const table = [
    play.gongNumber === null
      ? limits.massimoImportoPostaPerNumeroPronostici
      : limits.massimoImportoPostaPerNumeroPronosticiConGong,
    limits.massimoImportoPostaPerNumeroPronosticiConNumeroSpeciale,
    limits.massimoImportoPostaPerNumeroPronosticiConDoppioOro,
  ][play.goldNumbers]
  // With a step of 0 the remainder would be NaN and no stake would pass.
  const stepCents = Math.max(1, limits.risoluzioneImportoPosta)
  return (
    play.stakeCents % stepCents === 0 &&
    play.stakeCents >= limits.minimoImportoPosta &&
    play.stakeCents <= limitCents(table, play)
  )
}

function isExtraAllowed(play: TenMarboPlay, extraCents: number, limits: DrawTypeLimits): boolean {
  return (
    limits.overtimeAbilitato &&
    extraCents >= limits.minimoImportoOvertime &&
    extraCents <= play.stakeCents &&
    extraCents <= limitCents(limits.massimoImportoPostaPerNumeroPronosticiConOvertime, play)
  )
}

/**
 * Without a row for this count of numbers the limit is 200 euros. A row with the value 0 still
 * counts as a limit.
 */
function limitCents(table: LimitTable | undefined, { numbers }: TenMarboPlay): number {
  return table?.find(({ key }) => Number(key) === numbers.length)?.value ?? 20_000
}

export function priceCents(play: TenMarboPlay): number {
  return sum(
    play.parts.map((part) => drawPriceCents(play, part) * part.subscriptions * part.multiples),
  )
}

export function drawPriceCents(play: TenMarboPlay, { extraCents }: PlayPart): number {
  return sum(Object.values(stakesOf(play))) + extraCents
}

/** What one draw costs without EXTRA, option by option. */
export function stakesOf({ stakeCents, goldNumbers, gongNumber }: TenMarboPlay) {
  // Two gold numbers pay for both options, so a stake of 100 comes to 300 before the gong number.
  return {
    importoBase: stakeCents,
    importoNS: goldNumbers >= 1 ? stakeCents : 0,
    importoDO: goldNumbers === 2 ? stakeCents : 0,
    importoGong: gongNumber === null ? 0 : stakeCents,
  }
}

/** The draws of one part when it is bought at that moment, first to last. */
export function drawsOf({ type, subscriptions }: PlayPart, now: number): Draw[] {
  const onItsDay = (heldAt: number) => ({
    type,
    heldAt,
    dayMs: inRome(heldAt).startOf('day').toMillis(),
  })
  if (type === 'MARBO') return openMarboDraws(now, subscriptions).map(onItsDay)
  if (type === 'IMMEDIATA') return Array.from({ length: subscriptions }, () => onItsDay(now))
  // Each search starts from the draw found before it, which leads past midnight and clock changes.
  // The day comes with the draw, because the one at midnight would otherwise fall on the next day.
  let heldAt = now
  return Array.from({ length: subscriptions }, () => {
    const { startsAt, dayMs, number } = nextFrequentDraw(heldAt)
    heldAt = startsAt
    return { type, heldAt, dayMs, numberOfDay: number }
  })
}

/**
 * A five-minute subscription shares one receipt; other draws get one each. Multiples repeat the
 * receipt, so one Marbo draw with 3 multiples gives three receipts that share the same array.
 */
function receiptsOf(part: PlayPart, now: number): Draw[][] {
  const draws = drawsOf(part, now)
  const receipts = part.type === 'FREQUENTE' ? [draws] : draws.map((draw) => [draw])
  return receipts.flatMap((receipt) => Array.from({ length: part.multiples }, () => receipt))
}

/** What leaves the urn. An immediate draw is made for its receipt alone. */
export function drawnNumbers({ type, dayMs, numberOfDay = 0 }: Draw, receiptId: string) {
  // The day must be `dayMs`, not that of `heldAt`, or the draw at midnight would be looked up
  // under the wrong date.
  if (type === 'FREQUENTE') return frequentDraw(inRome(dayMs), numberOfDay)
  if (type === 'MARBO') return marboTiedDraw(inRome(dayMs))
  return tenNumbersDraw(`immediate ${receiptId}`)
}

const DRAW_PRIZES = prizeTables(20)
const EXTRA_PRIZES = prizeTables(15)

/**
 * Gold hits double only the prize for the draw's numbers; the gong prize is added after that, and
 * EXTRA pays on its own stake. Rounding to whole cents happens once, on the total.
 */
export function prizeCents(play: TenMarboPlay, draw: Draw, receiptId: string): number {
  const { numbers, stakeCents, goldNumbers, gongNumber, parts } = play
  const drawn = drawnNumbers(draw, receiptId)
  const hitsAmong = (others: number[]) => others.filter((one) => numbers.includes(one)).length
  // 0 stands for a gold number that is absent, as it can never be among the played ones.
  const gold = [drawn.numeroSpecialeEstratto ?? 0, drawn.doppioOroEstratto ?? 0]
  // No gold hit gives 1, one gives 2, two give 4.
  const goldFactor = 2 ** hitsAmong(gold.slice(0, goldNumbers))
  const drawPrize = DRAW_PRIZES[numbers.length - 1]?.[hitsAmong(drawn.numeri)] ?? 0
  const extraHits = hitsAmong(drawn.numeriOvertime.map(Number))
  const extraPrize = EXTRA_PRIZES[numbers.length - 1]?.[extraHits] ?? 0
  // Each type occurs once in a play, so the first match is the part that this draw belongs to.
  const extraCents = parts.find(({ type }) => type === draw.type)?.extraCents ?? 0
  const gongPrize = gongNumber === drawn.numeroGongEstratto ? GONG_MULTIPLIER : 0
  return Math.round((drawPrize * goldFactor + gongPrize) * stakeCents + extraPrize * extraCents)
}
