/*
 * Sets a server time and a remote configuration in appState and reads the two streaming flags
 * after a direct update. The dates are chosen by weekday: 2 December 2025 is a Tuesday, day 2 of
 * the window, and the 3rd is a Wednesday, which the window leaves out.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { appState } from '@/appState'
import { toDateTime } from '@/core/dates/dateTime'
import { updateStreamingWindows } from './streamingWindows'

const WINDOW = { enabled: true, giorniSettimanali: [2, 4, 6] }

function configure(globalConfigurations: Record<string, unknown>) {
  appState.remoteConfig = { HOME_CONFIGURATIONS_CMS: { globalConfigurations } }
}

function at(moment: string) {
  appState.timeStampServer = toDateTime(moment)
  updateStreamingWindows()
  return appState
}

describe('live draw streams', () => {
  // A window that cannot be read leaves the flags alone, so without this reset a case could pass
  // on the result of another.
  beforeEach(() => {
    appState.marboStreamingActive = false
    appState.dieciEmarboStreamingActive = false
  })

  it.each([
    ['2025-12-02T19:45:30', false],
    ['2025-12-02T19:46:00', true],
    ['2025-12-02T21:14:59', true],
    ['2025-12-02T21:15:00', false],
    ['2025-12-03T20:00:00', false],
  ])('Marbo at %s: %s', (moment, isActive) => {
    configure({
      streamingMarboAttivazione: {
        ...WINDOW,
        fasciaOraria: { start: { hour: 19, minute: 45 }, end: { hour: 21, minute: 15 } },
      },
    })
    expect(at(moment).marboStreamingActive).toBe(isActive)
  })

  it.each([
    ['2025-12-02T19:00:00', false],
    ['2025-12-02T19:00:01', true],
    ['2025-12-02T19:49:59', true],
    ['2025-12-02T19:50:00', false],
  ])('10eMarbo at %s, from the built-in window: %s', (moment, isActive) => {
    configure({})
    expect(at(moment).dieciEmarboStreamingActive).toBe(isActive)
  })

  it('keeps its state while the stream is switched off', () => {
    appState.marboStreamingActive = true
    configure({ streamingMarboAttivazione: { ...WINDOW, enabled: false } })
    expect(at('2025-12-03T03:00').marboStreamingActive).toBe(true)
  })
})
