/*
 * Answers four requests about Marbo draws, all by the operator's clock. The draw times come from
 * marboDraws, and marboDraw turns such a time into the content of a draw. The two monthly lists
 * take their month from monthOf and share heldMarboDraws, so the calendar names the days of the
 * draws that the archive lists.
 */
import { OK, WRONG_PARAMETERS } from '../../answers'
import { inRome } from '../../clock'
import { heldMarboDraws, lastMarboDrawAt, marboDraw, nextMarboDrawAt } from '../../draws/marboDraws'
import type { Operator } from '../../Operator'
import { monthOf } from './monthOf'

const FOLDER = '/serviziFE/jsonrest/marbo'

/** The next draw, the last one and the archive. */
export function marboDrawServices(operator: Operator) {
  const now = () => operator.clock.now()

  operator.answer('GET', `${FOLDER}/prossimaEstrazione.json`, () => {
    const drawAt = nextMarboDrawAt(now())
    // Calendar days in Rome decide, not the hours between: at 23:00 a draw at 20:00 tomorrow is
    // only 21 hours off, yet is announced by weekday and date.
    const isToday = inRome(drawAt).hasSame(inRome(now()), 'day')
    return {
      ...OK,
      primaRiga: isToday ? 'stasera' : inRome(drawAt).toFormat('cccc d LLLL'),
      secondaRiga: inRome(drawAt).toFormat("'alle' HH:mm"),
      data: drawAt,
    }
  })

  operator.answer('GET', `${FOLDER}/ultimaEstrazione.json`, () => ({
    ...OK,
    ...marboDraw(lastMarboDrawAt(now())),
  }))

  operator.answer('POST', `${FOLDER}/estrazioniMensile.json`, ({ fields }) => {
    const month = monthOf(fields)
    if (!month) return WRONG_PARAMETERS
    const draws = heldMarboDraws(month, now())
    return { ...OK, concorsiEstratti: draws.map((drawAt) => marboDraw(drawAt.toMillis())) }
  })

  operator.answer('POST', `${FOLDER}/calendarioMensile.json`, ({ fields }) => {
    const month = monthOf(fields)
    if (!month) return WRONG_PARAMETERS
    return { ...OK, giorni: heldMarboDraws(month, now()).map((drawAt) => drawAt.day) }
  })
}
