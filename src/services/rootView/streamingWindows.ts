/*
 * Decides from the server time and the remote configuration whether each of the two live streams
 * is on, and writes the answer to appState. Both updates read their window through the same check
 * and compare it in the same way, but differ in how they treat seconds. Without a usable window a
 * flag keeps its last value.
 */
import { appState } from '@/appState'
import type { DateTime } from '@/core/dates/dateTime'
import { dieciEmarboStream } from '@/core/draws/dieciEmarboStream'
import { findService } from '@/core/instanceServices'
import { isRecord } from '@/core/isRecord'

interface TimeOfDay {
  hour: number
  minute: number
}

interface StreamingWindow {
  enabled: boolean
  /** 0 Sunday to 6 Saturday. */
  giorniSettimanali: number[]
  fasciaOraria: { start: TimeOfDay; end: TimeOfDay }
}

/**
 * Gives undefined for a window that is switched off as well as for one without a day list or time
 * band, so callers treat these cases alike.
 */
function readWindow(value: unknown): (StreamingWindow & Record<string, unknown>) | undefined {
  if (!isRecord(value) || value.enabled !== true || !isRecord(value.fasciaOraria)) return undefined
  if (!Array.isArray(value.giorniSettimanali)) return undefined
  return value as unknown as StreamingWindow & Record<string, unknown>
}

/** Both bounds are excluded; what `seconds` leaves out of them counts as the moment's own. */
function isWithin(window: StreamingWindow, now: DateTime, seconds: { second?: number } = {}) {
  const { start, end } = window.fasciaOraria
  // The date's weekday runs from 1 for Monday to 7 for Sunday; the remainder turns 7 into 0 and
  // leaves the others.
  const isDay = window.giorniSettimanali.includes(now.weekday % 7)
  // Both bounds are set on the day of `now`, so start must come before end: a band from 23:00 to
  // 01:00 would match at no time.
  return isDay && now > now.set({ ...start, ...seconds }) && now < now.set({ ...end, ...seconds })
}

/** Follows from the server time whether the two live draw streams are on. */
export function updateStreamingWindows(): void {
  const now = appState.timeStampServer
  if (!now || !appState.remoteConfig) return
  updateMarboStreamingActive(now)
  update10eMarboStreamingActive(now)
}

function updateMarboStreamingActive(now: DateTime): void {
  const configured = appState.remoteConfig?.HOME_CONFIGURATIONS_CMS?.globalConfigurations
  const window = readWindow(configured?.streamingMarboAttivazione)
  if (window) appState.marboStreamingActive = isWithin(window, now)
}

function update10eMarboStreamingActive(now: DateTime): void {
  const stream = dieciEmarboStream(appState.remoteConfig)
  // Published before the window is checked, so readers of appState also get a stream that is
  // switched off.
  appState.streaming10eMarboAttivazione = stream

  const window = readWindow(stream)
  if (!window) return
  appState.dieciEmarboStreamingActive = isWithin(window, now, { second: 0 })
  const video = findService('DieciEMarboVideoService')
  // Outside the window the floating player is turned off on each update; coming back into the
  // window does not turn it on here.
  if (video && !appState.dieciEmarboStreamingActive) video.videoProps.floatingEnabled = false
}
