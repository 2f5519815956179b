import { MONTHS, WEEKDAYS } from '../dates/calendarNames'
import { toDateTime, type Moment } from '../dates/dateTime'
import { formatterTimer } from './countdowns'

/** A draw day as the game services write it: YYYYMMDD, as a number or a text. */
export type DrawDate = number | string

/** DD/MM/YYYY */
export function dataConcorsoConvert(drawDate: DrawDate): string {
  const digits = String(drawDate)
  return `${digits.slice(6, 8)}/${digits.slice(4, 6)}/${digits.slice(0, 4)}`
}

/** The start of the draw day in the device's zone. */
export function dataConcorsoConvertToDataObject(drawDate: DrawDate): Date {
  const digits = String(drawDate)
  return new Date(
    Number(digits.slice(0, 4)),
    Number(digits.slice(4, 6)) - 1,
    Number(digits.slice(6, 8)),
  )
}

/** Reads "DD/MM/YYYY HH:mm:ss", with `yearFirst` "YYYY-MM-DD HH:mm:ss", in the device's zone. */
export function dataConvertToGMTDate(text: string, yearFirst = false): Date {
  const [date = '', time = ''] = text.split(' ')
  const fields = date.split(date.includes('/') ? '/' : '-').map(Number)
  const [year = NaN, month = NaN, day = NaN] = yearFirst ? fields : fields.reverse()
  const [hours = NaN, minutes = NaN, seconds = NaN] = time.split(':').map(Number)
  return new Date(year, month - 1, day, hours, minutes, seconds)
}

/** DD/MM/YYYY ore HH:mm in the device's zone. */
export function timeStampDateConverter(timeMs: number): string {
  return `${timeStampDateConverter2(timeMs)} ore ${deviceTime(new Date(timeMs))}`
}

/** DD/MM/YYYY in the device's zone. */
export function timeStampDateConverter2(timeMs: number): string {
  const date = new Date(timeMs)
  return `${formatterTimer(date.getDate())}/${formatterTimer(date.getMonth() + 1)}/${date.getFullYear()}`
}

/** D/M/YYYY ore HH:mm in the device's zone. */
export function timeStampDateConverter_old(timeMs: number): string {
  const date = new Date(timeMs)
  return `${date.getDate()}/${date.getMonth() + 1}/${date.getFullYear()} ore ${deviceTime(date)}`
}

function deviceTime(date: Date): string {
  return `${formatterTimer(date.getHours())}:${formatterTimer(date.getMinutes())}`
}

/** HH:mm in Rome. */
export function timeConverter_HHmm(moment: Moment): string {
  return toDateTime(moment).toFormat('HH:mm')
}

/** Moves the date itself, so that its fields read as the wall clock of UTC+1, summer and winter. */
export function timeZoneItalia(date: Date): Date {
  date.setMinutes(date.getMinutes() + date.getTimezoneOffset() + 60)
  return date
}

export function nomiGiorniSettimanaEmesi(date: Date) {
  return { giorno: WEEKDAYS[date.getDay()], mese: MONTHS[date.getMonth()] }
}

/** The name of a month, counted from 0. */
export function nomiMesi(monthIndex: number) {
  return MONTHS[monthIndex]
}
