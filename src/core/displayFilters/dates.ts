/*
 * Turns draw days and moments into texts for display. Two small factories each fix a format and
 * return the filter: one reads the digits of a draw day, the other passes a moment through
 * `toDateTime`. A format needed for both kinds of input therefore has a filter from each.
 */
import { DateTime, toDateTime, type Moment } from '../dates/dateTime'
import type { DrawDate } from '../utils/dates'

export {
  dataConcorsoConvert as formatDateInYYYYMMDD,
  timeConverter_HHmm,
  timeStampDateConverter,
  timeStampDateConverter2,
} from '../utils/dates'

/**
 * `String` lets the day come as a number or as text: 20240605 with 'cccc d/MM' gives "mercoledì
 * 5/06".
 */
const drawDateAs = (format: string) => (drawDate: DrawDate) =>
  DateTime.fromFormat(String(drawDate), 'yyyyMMdd').toFormat(format)

const momentAs = (format: string) => (moment: Moment) => toDateTime(moment).toFormat(format)

export const timeConverterDayDDMM = drawDateAs('cccc d/MM')
export const timeConverterDayDDMM2 = drawDateAs('cccc dd/MM/yyyy')
export const timeConverterDayDDMMFull = drawDateAs('cccc dd/MM')
export const timeConverterDMM = drawDateAs('d/MM')
export const timeConverterDDMM = drawDateAs('dd/MM')
export const timeConverterDay = drawDateAs('cccc')
export const timeConverterMonth = drawDateAs('LLLL')
export const timeConverterDD = drawDateAs('dd')
export const timeConverter_dddd_D_MMMM_YYYY = drawDateAs('cccc d LLLL yyyy')
export const timeConverter_dddd_D_MMMM = drawDateAs('cccc d LLLL')
export const timeConverter_D_MMMM_YYYY = drawDateAs('d LLLL yyyy')

export const timeStampDateDDMMYYYY = momentAs('dd/MM/yyyy')
export const timeStampDateDDMM = momentAs('dd/MM')
export const timeStampDateHourMinutes = momentAs('HH:mm')
export const timeStampDateddddDMMMM = momentAs('cccc d LLLL')
export const timeStamp_dddd = momentAs('cccc')
export const timeStamp_DMM = momentAs('d/MM')
export const timeStamp_DDMM = momentAs('dd/MM')
export const timeStamp_DD = momentAs('dd')
export const timeStamp_MMMM = momentAs('LLLL')

export function timeConverter_TS_DDMMYYYY_txt_HHmm(moment: Moment, word: string): string {
  // The word stays outside the formats, where its letters and quotes would be read as pattern
  // signs.
  return `${timeStampDateDDMMYYYY(moment)} ${word} ${timeStampDateHourMinutes(moment)}`
}

/** YYYY-MM-DD gives DD/MM/YYYY */
export function formatDateYYYMMDD(date: string): string {
  return timeStampDateDDMMYYYY(date)
}

/** YYYYMMDDHHmm gives HH:mm */
export function timeStampDateHourMinutes2(digits: string): string {
  // Cut by position, with no change of time zone: in 202401310905 places 8 and 9 give 09, places
  // 10 and 11 give 05.
  return `${digits.slice(8, 10)}:${digits.slice(10, 12)}`
}
