import { afterEach, expect, it } from 'vitest'
import {
  dataConcorsoConvert,
  dataConcorsoConvertToDataObject,
  dataConvertToGMTDate,
  nomiGiorniSettimanaEmesi,
  timeConverter_HHmm,
  timeStampDateConverter,
  timeStampDateConverter_old,
  timeZoneItalia,
} from './dates'

const deviceZone = process.env.TZ
afterEach(() => {
  process.env.TZ = deviceZone
})

it('reads draw days and written times in the device zone', () => {
  expect(dataConcorsoConvert(20240131)).toBe('31/01/2024')
  expect(dataConcorsoConvertToDataObject('20240331')).toEqual(new Date(2024, 2, 31))
  const april = new Date(2024, 3, 15, 10, 30, 0)
  expect(dataConvertToGMTDate('15/04/2024 10:30:00')).toEqual(april)
  expect(dataConvertToGMTDate('2024-04-15 10:30:00', true)).toEqual(april)
  expect(nomiGiorniSettimanaEmesi(april)).toEqual({ giorno: 'Lunedì', mese: 'Aprile' })
})

it.each([
  ['2024-03-31T00:59:00Z', '31/03/2024 ore 01:59'],
  ['2024-03-31T01:00:00Z', '31/03/2024 ore 03:00'],
  ['2024-10-27T00:59:00Z', '27/10/2024 ore 02:59'],
  ['2024-10-27T01:00:00Z', '27/10/2024 ore 02:00'],
])('follows summer time: %s is %s', (instant, shown) => {
  const timeMs = Date.parse(instant)
  expect(timeStampDateConverter(timeMs)).toBe(shown)
  expect(timeConverter_HHmm(timeMs)).toBe(shown.slice(-5))
})

it('keeps Rome and the device apart on a phone abroad', () => {
  process.env.TZ = 'America/New_York'
  const timeMs = Date.parse('2024-07-05T22:30:00Z')
  expect(timeStampDateConverter_old(timeMs)).toBe('5/7/2024 ore 18:30')
  expect(timeConverter_HHmm(timeMs)).toBe('00:30')
  expect(timeZoneItalia(new Date(timeMs)).getHours()).toBe(23)
})
