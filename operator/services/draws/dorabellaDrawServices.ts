/*
 * Tells which Dorabella draw is on show, when the next one starts, the numbers of a chosen draw
 * and the days of a month that have archived draws. The first two depend on the clock alone; the
 * others take a date from the request and refuse one that cannot be read. A chosen draw must exist
 * in that day's timetable, and its numbers are held back until their publication time.
 */
import { OK, WRONG_PARAMETERS } from '../../answers'
import { inRome, romeDay } from '../../clock'
import { dorabellaOpensAt } from '../../draws/dorabellaContests'
import {
  archivedDorabellaDraws,
  currentDorabellaDraw,
  DORABELLA_DRAW_MINUTES,
  DORABELLA_PUBLISHED_AFTER_MS,
  dorabellaDraw,
  drawsOfDay,
  nextDorabellaDraw,
} from '../../draws/dorabellaDraws'
import type { Operator } from '../../Operator'
import { monthOf } from './monthOf'

const FOLDER = '/serviziFE/jsonrest/daily'

/** The draw being shown, the next one, and the calendar of the archive. */
export function dorabellaDrawServices(operator: Operator) {
  const now = () => operator.clock.now()

  operator.answer('GET', `${FOLDER}/datiLoopVisoreMobile.json`, () => {
    const draw = currentDorabellaDraw(now())
    return {
      ...OK,
      timeStamp: now(),
      orarioInizioEstrazione: draw.startsAt,
      durataEstrazione: DORABELLA_DRAW_MINUTES,
      codDgConcorso: Number(inRome(draw.startsAt).toFormat('yyyyMMdd')),
      progGiornaliero: draw.numberOfDay,
    }
  })

  operator.answer('GET', `${FOLDER}/prossimaEstrazione.json`, () => ({
    ...OK,
    orarioInizioEstrazione: nextDorabellaDraw(now()).startsAt,
    orarioApertura: dorabellaOpensAt(now()),
  }))

  operator.answer('POST', `${FOLDER}/estrazionePuntuale.json`, ({ fields }) => {
    const day = romeDay(Number(fields.anno), Number(fields.mese), Number(fields.giorno))
    // A missing progGiornaliero becomes NaN, which equals no number of the day, so it ends as
    // wrong parameters, like an impossible date.
    const time =
      day &&
      drawsOfDay(day).find(({ numberOfDay }) => numberOfDay === Number(fields.progGiornaliero))
    if (!time) return WRONG_PARAMETERS
    // The request is valid, so it gets OK with a warning and no numbers. At the exact moment of
    // publication the numbers are told: drawSoon.test.ts sees the 13:00 draw withheld at 13:00:04
    // and shown at 13:00:05.
    if (now() < time.startsAt + DORABELLA_PUBLISHED_AFTER_MS) {
      return { ...OK, messaggio: 'WARNING_DATI_NON_TROVATI' }
    }
    const { numeri, numeriOvertime, progGiornaliero, dataEstrazione } = dorabellaDraw(time)
    return { ...OK, progGiornaliero, numeriEstratti: numeri, numeriOvertime, data: dataEstrazione }
  })

  operator.answer('POST', `${FOLDER}/calendarioMensile.json`, ({ fields }) => {
    const month = monthOf(fields)
    if (!month) return WRONG_PARAMETERS
    const dayCount = month.daysInMonth ?? 0
    // Anchored on the month's last day with as many days as the month has, for example the 31st
    // and 31, so that the span is the whole month.
    const draws = archivedDorabellaDraws(month.set({ day: dayCount }), dayCount, now())
    // A day has several draws; the Set keeps it once, at the place of its first appearance, and
    // the answer turns that order round.
    const days = new Set(draws.map(({ startsAt }) => inRome(startsAt).day))
    return { ...OK, giorni: [...days].reverse() }
  })
}
