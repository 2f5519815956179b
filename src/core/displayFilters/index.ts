import * as amounts from './amounts'
import * as dates from './dates'
import * as texts from './texts'

export * from './amounts'
export * from './dates'
export * from './texts'

/** Every filter by its name, in the order of registration. */
export const displayFilters = {
  onlynumber: texts.onlynumber,
  formatDateInYYYYMMDD: dates.formatDateInYYYYMMDD,
  timeStampDateConverter: dates.timeStampDateConverter,
  timeStampDateConverter2: dates.timeStampDateConverter2,
  timeStampDateDDMMYYYY: dates.timeStampDateDDMMYYYY,
  formatDateYYYMMDD: dates.formatDateYYYMMDD,
  timeStampDateDDMM: dates.timeStampDateDDMM,
  timeStampDateHourMinutes: dates.timeStampDateHourMinutes,
  timeStampDateHourMinutes2: dates.timeStampDateHourMinutes2,
  timeConverterDayDDMM: dates.timeConverterDayDDMM,
  timeConverterDayDDMM2: dates.timeConverterDayDDMM2,
  timeConverterDayDDMMFull: dates.timeConverterDayDDMMFull,
  timeConverterDMM: dates.timeConverterDMM,
  timeConverterDDMM: dates.timeConverterDDMM,
  timeConverterDay: dates.timeConverterDay,
  timeConverterMonth: dates.timeConverterMonth,
  timeConverterDD: dates.timeConverterDD,
  timeConverter_dddd_D_MMMM_YYYY: dates.timeConverter_dddd_D_MMMM_YYYY,
  timeConverter_dddd_D_MMMM: dates.timeConverter_dddd_D_MMMM,
  timeConverter_D_MMMM_YYYY: dates.timeConverter_D_MMMM_YYYY,
  toEuro: amounts.toEuro,
  Euro: amounts.Euro,
  currencyDisplay: amounts.currencyDisplay,
  toEuroNoCent: amounts.toEuroNoCent,
  toEuroNoCentFormat: amounts.toEuroNoCentFormat,
  formatEuroNoCent: amounts.formatEuroNoCent,
  toEuroFormatNoCent: amounts.toEuroFormatNoCent,
  stringReplace: texts.stringReplace,
  secondsToLong: texts.secondsToLong,
  timeStampDateddddDMMMM: dates.timeStampDateddddDMMMM,
  timeConverter_TS_DDMMYYYY_txt_HHmm: dates.timeConverter_TS_DDMMYYYY_txt_HHmm,
  timeConverter_HHmm: dates.timeConverter_HHmm,
  timeStamp_dddd: dates.timeStamp_dddd,
  timeStamp_DMM: dates.timeStamp_DMM,
  timeStamp_DDMM: dates.timeStamp_DDMM,
  timeStamp_DD: dates.timeStamp_DD,
  timeStamp_MMMM: dates.timeStamp_MMMM,
  toEuroWinNowGame: amounts.toEuroWinNowGame,
}
