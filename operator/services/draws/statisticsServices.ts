/*
 * Answers the rankings of late and frequent numbers for three games. Tables tie the name in an
 * address to a ranking function and to the numbers of a draw that count. The draws are gathered
 * from newest to oldest, the order that delays are counted in, and keptUntil holds them until
 * another draw moves its key. Each request then ranks the kept draws: answerRanked serves 10emarbo
 * and daily, while Marbo has its own loop because it ranks wheel by wheel.
 */
import { OK } from '../../answers'
import { inRome } from '../../clock'
import {
  archivedDorabellaDraws,
  currentDorabellaDraw,
  dorabellaDraw,
} from '../../draws/dorabellaDraws'
import { frequentDraw } from '../../draws/frequentDraws'
import { archivedFrequentNumbers, currentFrequentDraw } from '../../draws/frequentShow'
import { heldMarboDraws, lastMarboDrawAt, marboDraw, WHEELS } from '../../draws/marboDraws'
import { frequentNumbers, lateNumbers, type Drawn } from '../../draws/numberRankings'
import type { Operator } from '../../Operator'
import { HIGHEST_NUMBER as HIGHEST_OF_DORABELLA } from '../../plays/dorabella'

const HIGHEST = 90

/** Long enough for every number to have come out, even where a draw brings only one. */
const FREQUENT_DAYS = 7
/**
 * Seven years of months, the current one included.
 */
const MARBO_MONTHS = 84
const DORABELLA_DAYS = 365

/** By the name of its address: how a list ranks the numbers, and which ones of a draw it counts. */
type Lists<Draw> = Record<string, [rank: typeof lateNumbers, drawn: (draw: Draw) => Drawn]>

/**
 * Where a list joins several numbers of a draw, any one of them counts as the number having come:
 * for `congiunti`, 12 has come whether it was the first or the second gold number.
 */
const FREQUENT_LISTS: Lists<ReturnType<typeof frequentDraw>> = {
  ritardatariAssoluti: [lateNumbers, (draw) => [...draw.numeri, ...draw.numeriOvertime]],
  ritardatariTop10: [lateNumbers, (draw) => draw.numeri],
  frequentiTop10: [frequentNumbers, (draw) => draw.numeri],
  congiunti: [lateNumbers, (draw) => [draw.numeroSpecialeEstratto, draw.doppioOroEstratto]],
  oro: [lateNumbers, (draw) => [draw.numeroSpecialeEstratto]],
  ritardatariOvertime: [lateNumbers, (draw) => draw.numeriOvertime],
  ritardatariGong: [lateNumbers, (draw) => [draw.numeroGongEstratto]],
  frequentiGong: [frequentNumbers, (draw) => [draw.numeroGongEstratto]],
}

const DORABELLA_LISTS: Lists<ReturnType<typeof dorabellaDraw>> = {
  ritardatariAssoluti: [lateNumbers, (draw) => [...draw.numeri, ...draw.numeriOvertime]],
  ritardatari: [lateNumbers, (draw) => draw.numeri],
  frequenti: [frequentNumbers, (draw) => draw.numeri],
  ritardatariOvertime: [lateNumbers, (draw) => draw.numeriOvertime],
  frequentiOvertime: [frequentNumbers, (draw) => draw.numeriOvertime],
}

/** Of the five numbers of a wheel the last is the gold one. */
const MARBO_LISTS: Lists<Drawn> = {
  ritardatariAssoluti: [lateNumbers, (numbers) => numbers],
  ritardatariTopTen: [lateNumbers, (numbers) => numbers],
  frequenti: [frequentNumbers, (numbers) => numbers],
  ritardatariOro: [lateNumbers, (numbers) => numbers.slice(-1)],
  frequentiOro: [frequentNumbers, (numbers) => numbers.slice(-1)],
}

/** Late and frequent numbers, counted from the draws that the archives show. */
export function statisticsServices(operator: Operator) {
  const now = () => operator.clock.now()
  const today = () => inRome(now()).startOf('day')

  // The start of the current draw is the key, so requests during the same draw share one array.
  // `back` runs from 0, today, to 6, and each day's draw numbers are reversed, which puts the
  // newest draw first throughout.
  const frequentDraws = keptUntil(
    () => currentFrequentDraw(now()).startsAt,
    () =>
      Array.from({ length: FREQUENT_DAYS }, (_, back) => today().minus({ days: back })).flatMap(
        (day) =>
          archivedFrequentNumbers(day, now())
            .reverse()
            .map((number) => frequentDraw(day, number)),
      ),
  )
  // These draws already arrive newest first and need no reversing.
  const dorabellaDraws = keptUntil(
    () => currentDorabellaDraw(now()).startsAt,
    () => archivedDorabellaDraws(today(), DORABELLA_DAYS, now()).map(dorabellaDraw),
  )
  // Going back from the first of the month hands heldMarboDraws a month's first day, as its other
  // callers do. It lists a month oldest first, hence the reversal within each month.
  const marboDraws = keptUntil(
    () => lastMarboDrawAt(now()),
    () =>
      Array.from({ length: MARBO_MONTHS }, (_, back) =>
        today().startOf('month').minus({ months: back }),
      )
        .flatMap((month) => heldMarboDraws(month, now()).reverse())
        .map((drawAt) => marboDraw(drawAt.toMillis())),
  )

  function answerRanked<Draw>(
    folder: string,
    lists: Lists<Draw>,
    draws: () => Draw[],
    highest: number,
  ) {
    // The addresses are set up once, but `draws()` is called inside the handler, so each answer
    // follows the clock.
    for (const [name, [rank, drawn]] of Object.entries(lists)) {
      operator.answer('GET', `/serviziFE/jsonrest/${folder}/${name}.json`, () => {
        // Mapping gives the ranking a new outer list, so the kept array keeps its order.
        const ranked = rank(draws().map(drawn), highest)
        const numeri = ranked.map(([numero, numeroEstrazioni]) => ({ numero, numeroEstrazioni }))
        return { ...OK, numeri }
      })
    }
  }
  answerRanked('10emarbo', FREQUENT_LISTS, frequentDraws, HIGHEST)
  answerRanked('daily', DORABELLA_LISTS, dorabellaDraws, HIGHEST_OF_DORABELLA)

  for (const [name, [rank, drawn]] of Object.entries(MARBO_LISTS)) {
    operator.answer('GET', `/serviziFE/jsonrest/marbo/${name}.json`, () => {
      const wheels = WHEELS.map((ruota, index) => {
        // Wheels are matched by their position in WHEELS. A draw without that wheel stays in the
        // list as an empty one instead of failing.
        const ofWheel = marboDraws().map(({ ruote }) => drawn(ruote[index]?.numeriEstratti ?? []))
        // The pairs of number and draws go out as they are, whereas answerRanked turns them into
        // objects.
        return { ruota, numeri: rank(ofWheel, HIGHEST) }
      })
      // The ranking function itself picks the field's name: `ritardatariOro` answers under
      // `ritardatari`, `frequentiOro` under `frequenti`.
      const field = rank === lateNumbers ? 'ritardatari' : 'frequenti'
      return { ...OK, data: lastMarboDrawAt(now()), [field]: wheels }
    })
  }
}

/** Counts anew only when the moment has changed, which comes with another draw. */
function keptUntil<Result>(moment: () => number, count: () => Result): () => Result {
  // Empty until the first request, whose moment then differs from undefined and starts the first
  // count. Later callers get the very same result object, so they must not reorder or change it.
  let kept: { moment: number; result: Result } | undefined
  return () => {
    if (kept?.moment !== moment()) kept = { moment: moment(), result: count() }
    return kept.result
  }
}
