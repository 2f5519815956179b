/*
 * Runs `sectionList` on one fixed home under different sales phases and compares the names that
 * come out, in order. The phase is worked out by the real `lotteryPhase` from the shared
 * configuration and server time, so both are set first.
 */
import { afterEach, expect, it } from 'vitest'
import { appState } from '@/appState'
import { lotteryPhase } from '@/components/shared/lotteryPhase'
import { toDateTime } from '@/core/dates/dateTime'
import { expectConsole } from '@/testing/expectConsole'
import { sectionList } from './sectionList'

afterEach(() => {
  appState.remoteConfig = appState.timeStampServer = null
})

const entry = (name: string, position: number, more = {}) => ({
  name,
  componentName: name,
  position,
  visible: true,
  ...more,
})

const phases = (val: string) => ({
  monthRange: [{ start: '2025-10-01T00:00:00', end: '2026-01-06T20:00:00', val }],
})

// On sale the banner's `position_fasi` of 0 puts it before 'first' at 1; otherwise its plain
// position 2 puts it between 1 and 3. The hidden entry never appears, though its position is 0.
it.each([
  ['in its place for the sale', phases('FASE2'), ['banner', 'first', 'second']],
  ['not at all after the sale', phases('FASE3'), ['first', 'second']],
  ['not at all without phases', undefined, ['first', 'second']],
  [
    'as configured when the phases are unreadable',
    { monthRange: 7 },
    ['first', 'banner', 'second'],
  ],
])('draws the lottery banner %s', (_, nivarraVisibility, expected) => {
  if (nivarraVisibility && nivarraVisibility.monthRange === 7) expectConsole('warn', /unreadable/)
  const home = {
    sortComponents: [
      entry('second', 3),
      entry('bannerNivarra', 2, { position_fasi: 0 }),
      entry('first', 1),
      entry('hidden', 0, { visible: false }),
    ],
    globalConfigurations: { nivarraVisibility },
  }

  appState.remoteConfig = { HOME_CONFIGURATIONS_CMS: home }
  appState.timeStampServer = toDateTime('2025-12-04T12:00:00')
  const sections = sectionList(home, lotteryPhase())
  // Shortens 'bannerNivarra' to the 'banner' of the expected lists.
  expect(sections.map(({ name }) => name.replace('Nivarra', ''))).toEqual(expected)
})
