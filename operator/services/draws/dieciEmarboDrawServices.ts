/*
 * Serves the current five-minute draw, lists of recent ones, the archive by day and by month, and
 * the draws tied to the Marbo. Handlers turn the request's fields into a Rome day or month, answer
 * with the wrong-parameters reply if that fails, and leave it to the draw modules to say what may
 * be shown at the present moment. Nothing is stored here: the operator's clock decides what each
 * request sees.
 */
import { OK, WRONG_PARAMETERS } from '../../answers'
import { inRome, romeDay } from '../../clock'
import {
  frequentDraw,
  FREQUENT_DRAWS_PER_DAY,
  frequentNumbersOf,
  marboTiedDraw,
  SPECIAL_HOURS,
} from '../../draws/frequentDraws'
import {
  archivedFrequentNumbers,
  currentFrequentDraw,
  shownFrequentDraw,
} from '../../draws/frequentShow'
import { heldMarboDraws } from '../../draws/marboDraws'
import type { Operator } from '../../Operator'
import { monthOf } from './monthOf'

const FOLDER = '/serviziFE/jsonrest/10emarbo'

/** The five-minute draws, live and in the archive, and the draws tied to the Marbo. */
export function dieciEmarboDrawServices(operator: Operator) {
  // Read anew at each call, because the clock can be set while the service is running.
  const now = () => operator.clock.now()

  operator.answer('GET', `${FOLDER}/prossimaRaccoltaFrequenteV2.json`, () => {
    const draw = currentFrequentDraw(now())
    // A draw stays current for a while after its start, when the difference is negative; it is
    // then told as 0. Rounding up makes 0.4 seconds a 1, so 0 is not shown too early.
    return {
      ...OK,
      secondiProssimaRaccoltaFrequente: Math.max(0, Math.ceil((draw.startsAt - now()) / 1000)),
      dataRaccolta: draw.dayMs,
      progressivoGiornaliero: draw.number,
    }
  })

  operator.answer('POST', `${FOLDER}/raccolteFrequentiV2.json`, ({ fields }) => {
    const last = Number(fields.progressivoGiornaliero)
    const count = Number(fields.numeroRaccolte)
    const day = inRome(Number(fields.dataEstrazione)).startOf('day')
    // The ranges are tested for being met and then negated, so that NaN from a missing field fails
    // too. A count of at least 1 also matters below, since slice(-0) would return the whole list.
    if (!day.isValid || !(last >= 1 && last <= FREQUENT_DRAWS_PER_DAY) || !(count >= 1)) {
      return WRONG_PARAMETERS
    }
    // Filtering the day's real numbers, instead of counting back from the last, copes with a day
    // that lacks an hour.
    const numbers = frequentNumbersOf(day).filter((number) => number <= last)
    return {
      ...OK,
      // The latest first.
      raccolteFrequenti: numbers
        .slice(-count)
        .reverse()
        .map((number) => shownFrequentDraw(day, number, now())),
    }
  })

  operator.answer('GET', `${FOLDER}/get10eMarboHH.json`, () => ({
    ...OK,
    timeStampServer: now(),
    concorsiSpeciali: {
      HHAbilitato: true,
      HHOraInizio: SPECIAL_HOURS.from,
      HHOraFine: SPECIAL_HOURS.to,
    },
  }))

  operator.answer('POST', `${FOLDER}/estrazioniMensile.json`, ({ fields }) => {
    const month = monthOf(fields)
    if (!month) return WRONG_PARAMETERS
    return { ...OK, concorsiEstratti: heldMarboDraws(month, now()).map(marboTiedDraw) }
  })

  operator.answer('POST', `${FOLDER}/raccolteFrequentiGiornaliere.json`, ({ fields }) => {
    const day = romeDay(Number(fields.anno), Number(fields.mese), Number(fields.giorno))
    if (!day) return WRONG_PARAMETERS
    const numbers = archivedFrequentNumbers(day, now())
    return { ...OK, raccolte: numbers.map((number) => frequentDraw(day, number)) }
  })

  operator.answer('POST', `${FOLDER}/raccolteMese.json`, ({ fields }) => {
    const month = monthOf(fields)
    if (!month) return WRONG_PARAMETERS
    // Days without an archived draw, such as those still ahead, yield an empty list below and so
    // vanish from the answer.
    const days = Array.from({ length: month.daysInMonth ?? 0 }, (_, index) => index + 1)
    return {
      ...OK,
      giorniRaccolte: days.flatMap((giorno) => {
        const last = archivedFrequentNumbers(month.set({ day: giorno }), now()).at(-1)
        return last ? [{ giorno, progressivoGiornaliero: last }] : []
      }),
    }
  })
}
