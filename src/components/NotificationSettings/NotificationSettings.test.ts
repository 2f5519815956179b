/*
 * These tests mount the notification settings and read each row as a switch, found by its visible
 * name. The rows depend on different sources: the system's push permission, a value in local
 * storage, and two services that may not exist. Each test changes one source or taps a row, and
 * then checks the state that assistive technology would be told.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { reactive } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { BUS } from '@/core/events/viewBus'
import { platform } from '@/platform'
import { AppDialog } from '@/services/AppDialog'
import { stubService } from '@/testing/stubService'
import NotificationSettings from './NotificationSettings.vue'

/**
 * The helpers below read this variable at each call, so they follow a test that mounts a second
 * time. Every test has to assign it, since the cleanup unmounts whatever it holds.
 */
let view: ReturnType<typeof open>
const open = () => mount(NotificationSettings)
const setting = (name: string) =>
  view.findAll('[role=switch]').find((one) => one.find('.setting__name').text() === name)!
const stateOf = (name: string) => setting(name).attributes('aria-checked')

beforeEach(() => {
  // `onDevice` is a getter, which is why the spy needs the third argument.
  vi.spyOn(platform, 'onDevice', 'get').mockReturnValue(true)
  vi.spyOn(platform.push, 'isPermitted').mockResolvedValue(true)
})
afterEach(() => view.unmount())

it('follows the permission that the player changes in the system', async () => {
  const openSystem = vi.spyOn(platform.push, 'openNotificationSettings').mockResolvedValue()
  view = open()
  await flushPromises()
  // The tap only opens the system's settings. The row stays on, because the permission itself has
  // not changed yet.
  await setting('Comunicazioni').trigger('click')
  expect(openSystem).toHaveBeenCalledOnce()
  expect(stateOf('Comunicazioni')).toBe('true')

  // Holds for one reading only; after it the permission would read true again. Coming back into
  // view is what makes the row read it.
  vi.mocked(platform.push.isPermitted).mockResolvedValueOnce(false)
  BUS.emit('VISIBILITY-CHANGE', true)
  await flushPromises()
  expect(stateOf('Comunicazioni')).toBe('false')

  // A reading that fails leaves the last known state, false, and not the true that the setup would
  // give.
  vi.mocked(platform.push.isPermitted).mockRejectedValueOnce(new Error('no plugin'))
  BUS.emit('VISIBILITY-CHANGE', true)
  await flushPromises()
  expect(stateOf('Comunicazioni')).toBe('false')
})

it('keeps the sounds off until the player turns them on', async () => {
  const tracked: unknown[] = []
  BUS.on('TRACKING-ADOBE-EVENT-INTERACTION', (event) => tracked.push(event))
  view = open()
  // Nothing is stored yet, and that counts as off. The tap both stores the choice as text and
  // reports it.
  expect(stateOf('Verifica Vincite')).toBe('false')
  await setting('Verifica Vincite').trigger('click')
  expect(stateOf('Verifica Vincite')).toBe('true')
  expect(localStorage.getItem('VVAudioStatus')).toBe('true')
  expect(tracked).toEqual([
    {
      interactionType: 'audio esito VV',
      interactionName: 'attiva audio esito VV:impostazioni',
    },
  ])
})

it('shows the settings of the services that exist, and follows them', async () => {
  view = open()
  // Without the two services only Comunicazioni and Verifica Vincite are left.
  expect(view.findAll('[role=switch]')).toHaveLength(2)
  view.unmount()

  // It has to be reactive, or the switch would not notice that the service has changed its status.
  const model = reactive({ pushNotification: { status: false } })
  const changeOnlineTicketsNotifications = () => {
    model.pushNotification.status = !model.pushNotification.status
  }
  stubService('OnlineTicketsService', { model, changeOnlineTicketsNotifications })
  const state = reactive({
    showBiometricSettings: true,
    userPreference: { enable: undefined as boolean | undefined },
  })
  const toggleBiometric = vi.fn()
  stubService('BiometricAuthService', { state, toggleBiometric })
  // Mounted only now, with both services in place, so that their rows appear.
  view = open()
  expect(stateOf('Notifiche estrazioni')).toBe('false')
  await setting('Notifiche estrazioni').trigger('click')
  expect(stateOf('Notifiche estrazioni')).toBe('true')

  // An undefined preference is neither on nor off, hence `mixed`. The tap only calls the service,
  // which is a stub here, so the test sets the preference itself to see the row follow.
  expect(stateOf('Riconoscimento biometrico')).toBe('mixed')
  await setting('Riconoscimento biometrico').trigger('click')
  expect(toggleBiometric).toHaveBeenCalledOnce()
  state.userPreference.enable = true
  await flushPromises()
  expect(stateOf('Riconoscimento biometrico')).toBe('true')
})

it('tells about the device when the biometric row is held', async () => {
  vi.useFakeTimers()
  const state = {
    showBiometricSettings: true,
    userPreference: {},
    device: {},
    technicalTracking: null,
  }
  stubService('BiometricAuthService', { state })
  const dialogs = stubService('AppDialog', new AppDialog())
  view = open()
  const row = setting('Riconoscimento biometrico')

  await row.trigger('touchstart')
  // Just short of the 2500 that open the dialog. Letting go has to cancel the wait: the next 2400
  // would otherwise carry it past that point.
  vi.advanceTimersByTime(2400)
  await row.trigger('touchend')
  vi.advanceTimersByTime(2400)
  expect(dialogs.model).toEqual([])

  await row.trigger('touchstart')
  vi.advanceTimersByTime(2500)
  // The gaps in the stubbed state show as they are filled in: null is printed as a word, and the
  // empty device yields `disabled` and the two NA texts.
  expect(dialogs.model[0]?.description).toBe(
    'Biometric:<br>technicalTracking Status: null<br>device feature: disabled<br>device model: Device Model NA<br>SO version: SO Version NA',
  )
})
