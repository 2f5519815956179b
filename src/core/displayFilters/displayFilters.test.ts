/*
 * Checks the filters that the index gathers: most through a table of inputs and expected results,
 * the rest in tests of their own because they take two arguments or are a pair of functions.
 * Moments are given in UTC and expected as Rome's clocks show them.
 */
import { expect, it } from 'vitest'
import * as displayFilters from './index'

/**
 * The keys must be names the index exports, so renaming a filter breaks the type check here. A
 * filter without rows is allowed.
 */
const cases: { [Name in keyof typeof displayFilters]?: [input: unknown, shown: unknown][] } = {
  toEuro: [
    [0, '0,00'],
    [5, '0,05'],
    [123456, '1.234,56'],
    [100000000, '1.000.000,00'],
  ],
  toEuroNoCent: [[1234.5, '1.235']],
  toEuroNoCentFormat: [[123400, '1.234']],
  formatEuroNoCent: [
    [5, '0,05'],
    [150, '1,5'],
    [123456, '1234,56'],
  ],
  toEuroFormatNoCent: [
    [100, '1'],
    [199, '1,99'],
    [150000, '1500'],
    [150050, '1.500,50'],
  ],
  toEuroWinNowGame: [
    [100_000_000, '1 MILIONE'],
    [150_000_000, '1,500 MILIONE'],
    [199_900_000, '1,999 MILIONE'],
    [199_999_999, '2 MILIONI'],
    [250_000_000, '2,500 MILIONI'],
    [123_450, '1.234,50 €'],
    [500_000, '5.000 €'],
  ],
  secondsToLong: [
    [0, 0],
    [1, '1 secondo'],
    [59, '59 secondi'],
    [60, '1 minuto '],
    [61, '1 minuto e 1 secondo'],
    [125, '2 minuti e 5 secondi'],
    [3600, ''],
  ],
  formatDateInYYYYMMDD: [[20240131, '31/01/2024']],
  formatDateYYYMMDD: [['2024-01-31', '31/01/2024']],
  timeStampDateHourMinutes2: [['202401310905', '09:05']],
  timeConverterDayDDMM: [[20240605, 'mercoledì 5/06']],
  timeConverterDayDDMM2: [['20240605', 'mercoledì 05/06/2024']],
  timeConverterMonth: [[20240605, 'giugno']],
  timeConverter_dddd_D_MMMM: [
    [20240131, 'mercoledì 31 gennaio'],
    ['20240131', 'mercoledì 31 gennaio'],
  ],
  timeConverter_D_MMMM_YYYY: [
    [20240331, '31 marzo 2024'],
    ['damaged', ''],
  ],
  // both changes of summer time, and an instant that is the next day in Rome
  timeStampDateHourMinutes: [
    [Date.parse('2024-03-31T01:00:00Z'), '03:00'],
    [Date.parse('2024-10-27T01:00:00Z'), '02:00'],
  ],
  timeStampDateddddDMMMM: [[new Date('2024-06-04T22:30:00Z'), 'mercoledì 5 giugno']],
  timeStamp_DMM: [['2024-06-04T22:30:00Z', '5/06']],
}

// One test for each row, so that a failure names the filter and its input.
it.each(
  Object.entries(cases).flatMap(([name, rows]) =>
    rows.map(([input, shown]) => ({ name: name as keyof typeof displayFilters, input, shown })),
  ),
)('$name shows $input as "$shown"', ({ name, input, shown }) => {
  // The filters take different types, so one common signature is forced on them; the compiler does
  // not check the rows' inputs.
  const filter = displayFilters[name] as (value: unknown) => unknown
  expect(filter(input)).toBe(shown)
})

// As a plain replacement string, "$&" would put the matched "%@" back in.
it('fills one value in, literally', () => {
  const { stringReplace, timeConverter_TS_DDMMYYYY_txt_HHmm } = displayFilters
  expect(stringReplace('%@ di %@', '$&')).toBe('$& di %@')
  expect(stringReplace('%@ di %@', '')).toBe('%@ di %@')
  const timeMs = Date.parse('2024-06-05T18:00:00Z')
  expect(timeConverter_TS_DDMMYYYY_txt_HHmm(timeMs, "dalle 'd'")).toBe("05/06/2024 dalle 'd' 20:00")
})

it('edits amounts as numbers', () => {
  const { read, write } = displayFilters.currencyDisplay
  expect(read(12.5)).toBe('$12.50')
  // Only digits and dots are kept: "$1,234.567" becomes 1234.567, then 1234.57. Empty text gives
  // 0, and so does "1.2.3", which is no number.
  expect(['$1,234.567', '', '1.2.3'].map(write)).toEqual([1234.57, 0, 0])
})
