/*
 * Answers two requests: the Dorabella draws of the days up to a date, and the printed bulletin of
 * one Marbo draw. Both check the date through romeDay and then look only among draws held by the
 * operator's clock. A bad request for the list gets an error answer, while the bulletin gives a
 * 404 page.
 */
import { html, OK, text, WRONG_PARAMETERS } from '../answers'
import { inRome, romeDay } from '../clock'
import {
  DORABELLA_DRAW_MINUTES,
  dorabellaDraw,
  heldDorabellaDraws,
  type DorabellaDrawTime,
} from '../draws/dorabellaDraws'
import { heldMarboDraws, marboDraw } from '../draws/marboDraws'
import type { Operator } from '../Operator'
import { marboBulletinHtml } from '../resources/marboBulletin'

const MOST_DAYS = 366

/** What the home screen asks for beside the countdowns: the last Dorabella draws, the bulletin. */
export function homeService(operator: Operator) {
  const now = () => operator.clock.now()

  operator.answer('POST', '/serviziFE/jsonrest/daily/ultimeEstrazioni.json', ({ fields }) => {
    const day = romeDay(Number(fields.anno), Number(fields.mese), Number(fields.giorno))
    const days = Number(fields.delta)
    // Written as a negated range so that NaN is refused too: without `delta` both comparisons are
    // false.
    if (!day || !(days >= 1 && days <= MOST_DAYS)) return WRONG_PARAMETERS
    const oldestFirst = heldDorabellaDraws(day, days, now()).reverse()
    // The draw on air stays in the list, but empty arrays spread after its content hide the
    // numbers.
    return {
      ...OK,
      concorsiEstratti: oldestFirst.map((time) => ({
        ...dorabellaDraw(time),
        ...(isBeingDrawn(time, now()) && { numeri: [], numeriOvertime: [] }),
      })),
    }
  })

  operator.answer('GET', '/gdl/estrazioni-e-vincite/stampaEstrazione.do', ({ query }) => {
    // Splits 20251202 into 2025, 12 and 02. Other text leaves the three undefined, so no date
    // comes out and the search below is skipped.
    const [, year, month, day] = /^(\d{4})(\d\d)(\d\d)$/.exec(query.data ?? '') ?? []
    const date = romeDay(Number(year), Number(month), Number(day))
    const drawAt =
      date &&
      heldMarboDraws(date.startOf('month'), now()).find((drawAt) => drawAt.hasSame(date, 'day'))
    return drawAt
      ? html(marboBulletinHtml(marboDraw(drawAt.toMillis())))
      : text('Nessuna estrazione in questa data', 404)
  })
}

/** The numbers of a draw come out once its live show has ended. */
function isBeingDrawn({ startsAt }: DorabellaDrawTime, now: number): boolean {
  return now < inRome(startsAt).plus({ minutes: DORABELLA_DRAW_MINUTES }).toMillis()
}
