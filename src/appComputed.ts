/*
 * Derives the values that screens read from ZEVO_STORE and appState, so they are worked out again
 * when the state behind them changes. The three five-minute countdown texts share one reading of
 * the seconds and differ only in format. schedulerContent is built on isLogged and HH10eMarbo, so
 * a change to what those two expose reaches it through them.
 */
import { computed } from 'vue'
import { appState } from '@/appState'
import { calendarText } from '@/core/dates/calendarText'
import { toDateTime } from '@/core/dates/dateTime'
import { secondsToLong } from '@/core/displayFilters'
import { isLoggedAnywhere, ZEVO_STORE } from '@/core/store'
import { secondTimeConverter } from '@/core/utils/countdowns'

/**
 * A plain function, so each computed that calls it tracks the store itself; a missing countdown
 * counts as 0 seconds.
 */
const fiveMinuteSeconds = () => ZEVO_STORE.COUNTDOWN_FREQUENTE.timeSecondCountDown ?? 0

export const countDownTime = computed(() => secondTimeConverter(fiveMinuteSeconds()))
export const countDownTimeDoubleMinDigit = computed(() =>
  secondTimeConverter(fiveMinuteSeconds(), true),
)
export const countDown10eMarboLong = computed(() => secondsToLong(fiveMinuteSeconds()))

/** The Dorabella line of the home cards; it holds markup of our own. */
export const countDownTime5eMarbo = computed(() => {
  const { state, txt, startExtrationDate, prossimaEstazione, timeStampServer } =
    ZEVO_STORE.NEXT_EXTRACTION_CINQUEEMARBO
  switch (state) {
    case 'TODAY':
      return `prossima estrazione<br> ${txt}`
    case 'TOMORROW':
      return `prossima estrazione<br>domani alle ${startExtrationDate?.toFormat('HH:mm') ?? ''}`
    case 'IN_PROGRESS': {
      // False and null mean different things here: false gives the fixed text, while null, or a
      // server time not yet known, falls back to the store's own text because calendarText needs
      // both values.
      if (prossimaEstazione === false) return 'Estrazione in corso'
      if (prossimaEstazione === null || !timeStampServer) return txt
      const next = calendarText(toDateTime(prossimaEstazione), timeStampServer)
      return `prossima estrazione <br> ${next.toLowerCase()}`
    }
    default:
      return txt
  }
})

export const HH10eMarbo = computed(() => {
  const { HHComing, happyHour, special } = ZEVO_STORE.COUNTDOWN_FREQUENTE
  return { isHHComing: HHComing, isHappyHour: happyHour, isSpecial: special }
})

export const isLogged = computed(() => isLoggedAnywhere(appState.client))

/** The login modal or the tutorial is open; the screens below take no touches. */
export const topLayerActive = computed(() => appState.isLoginOpen || appState.showTutorial)

/** What decides whether a configured banner, slide or section shows now. */
export const schedulerContent = computed(() => ({
  timestamp: appState.timeStampServer,
  isFirstLogged: appState.firstLogged,
  isLogged: isLogged.value,
  comingSoon10eMarbo: HH10eMarbo.value.isHHComing,
  timeToShow10eMarbo: HH10eMarbo.value.isHappyHour,
}))
