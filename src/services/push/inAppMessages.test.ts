/*
 * Follows one run of the in-app messages through consent, suspension, maintenance and withdrawal,
 * with the platform's calls recorded in order. The handler caught from onMessage then plays the
 * part of a tap.
 */
import { flushPromises } from '@vue/test-utils'
import { effectScope } from 'vue'
import { expect, it, vi } from 'vitest'
import { appState } from '@/appState'
import { BUS } from '@/core/events/viewBus'
import { platform } from '@/platform'
import type { MessageAction } from '@/platform/push'
import { startInAppMessages } from './inAppMessages'

it('needs consent, follows its withdrawal, and opens what a message leads to', async () => {
  const calls: unknown[] = []
  let tap: (message: MessageAction) => void = () => {}
  vi.spyOn(platform, 'onDevice', 'get').mockReturnValue(true)
  vi.spyOn(platform.inAppMessages, 'setEnabled').mockImplementation(async (isOn) => {
    calls.push(['enabled', isOn])
  })
  vi.spyOn(platform.inAppMessages, 'setSuppressed').mockImplementation(async (isOn) => {
    calls.push(['suppressed', isOn])
  })
  vi.spyOn(platform.inAppMessages, 'onMessage').mockImplementation(async (handler) => {
    tap = handler
  })
  Object.assign(appState, {
    oneTrustAnalyticsEnabled: null,
    forceUpdate: false,
    manutenzione: false,
  })
  const scope = effectScope()
  scope.run(startInAppMessages)
  BUS.emit('main:viewEmit:configurationsLoaded', {})

  // Consent is still null, so this suspension must leave no trace in the calls.
  BUS.emit('SUSPEND-IN-APP-MESSAGE', true)
  appState.oneTrustAnalyticsEnabled = true
  // The watcher runs after the current turn, so its call has to be awaited before the next step.
  await flushPromises()
  BUS.emit('SUSPEND-IN-APP-MESSAGE', true)
  appState.manutenzione = true
  // Ignored because of maintenance, although consent is given.
  BUS.emit('SUSPEND-IN-APP-MESSAGE', false)
  appState.manutenzione = false
  appState.oneTrustAnalyticsEnabled = false
  await flushPromises()
  // The first entry comes from the immediate watcher, which reads the null consent as false.
  expect(calls).toEqual([
    ['enabled', false],
    ['enabled', true],
    ['suppressed', true],
    ['enabled', false],
  ])

  const opened = vi.fn()
  BUS.on('OPEN-DEEP-LINK', opened)
  tap({ action: 'OPEN-SECTION', target: 'verify' })
  await flushPromises()
  BUS.off('OPEN-DEEP-LINK', opened)
  expect(opened).toHaveBeenCalledWith('verify', undefined)
  scope.stop()
})
