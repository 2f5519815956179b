/*
 * Mounts the box over a booking kept in local storage and checks which view names it tracks and
 * which parts it draws. The names gather in one list that the tests share, emptied before each
 * test and again before each step. A booking has to be stored before the box is mounted, or before
 * the event that makes it read the storage again.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it } from 'vitest'
import { appState } from '@/appState'
import { toDateTime } from '@/core/dates/dateTime'
import { BUS } from '@/core/events/viewBus'
import { card } from '@/services/cart/testing'
import { stubService } from '@/testing/stubService'
import type { BookingBoxSettings } from './bookingBoxSettings'
import BoxGiocateInPuntoVendita from './BoxGiocateInPuntoVendita.vue'

enableAutoUnmount(afterEach)

/**
 * The expiry is written day first: 5 December at 10:00, which is 24 hours after the server time
 * set in beforeEach.
 */
const BOOKING = { bookingId: 'B1001', total: 100, expired: '05/12/2025 10:00' }
const PICTURES = { iconSrc: '/icon.svg', imgSrc: '/picture.svg' }

let tracked: unknown[] = []
const track = (_key: string, fields?: Record<string, unknown>) => tracked.push(fields?.name)
const store = (booking: object) => localStorage.setItem('ZEVOMyCart', JSON.stringify(booking))
const setServerTime = (time: string) => (appState.timeStampServer = toDateTime(Date.parse(time)))

function mountBox(settings?: BookingBoxSettings) {
  const remoteConfig = {
    HOME_CONFIGURATIONS_CMS: { sortComponents: [], BoxGiocateInPuntoVendita: settings },
  }
  return mount(BoxGiocateInPuntoVendita, {
    props: { remoteConfig, sectionConfigKey: 'HOME_CONFIGURATIONS_CMS' },
  })
}

beforeEach(() => {
  tracked = []
  localStorage.clear()
  stubService('QRCODECARDS', [card(7)])
  setServerTime('2025-12-04T10:00+01:00')
  BUS.on('APP-TRACKING', track)
  // Vitest runs the returned function after the test, so listeners do not pile up on the shared
  // bus.
  return () => BUS.off('APP-TRACKING', track)
})

it('tracks each answer of the service once, and anything else only when it changes the box', async () => {
  // Returns just what this step has tracked. The flush is needed because an answer is counted in
  // the next tick and not while the event is being emitted.
  async function trackedAfter(step: () => unknown) {
    tracked = []
    step()
    await flushPromises()
    return tracked
  }
  const [empty, booked] = [['view-gioca-subito'], ['view-mostra-schedine']]

  store({ total: 100 })
  expect(await trackedAfter(() => mountBox({}))).toEqual(empty)
  store(BOOKING)
  // The answer raises the count and the booking changes as well, yet a single name is expected:
  // both have to reach the watcher in the same update.
  expect(await trackedAfter(() => BUS.emit('RESPONSE_ADD_QRCODE_CARD'))).toEqual(booked)
  // Nothing changes in the box here; the counted answer alone brings the second report.
  expect(await trackedAfter(() => BUS.emit('TRANSFERT-CART-CHCKED'))).toEqual(booked)
  expect(await trackedAfter(() => BUS.emit('UPDATE-CART'))).toEqual([])
  // At the very minute of its expiry, 10:00, the booking still counts; at 10:01 it is gone and the
  // box reports the empty view.
  expect(await trackedAfter(() => setServerTime('2025-12-05T10:00+01:00'))).toEqual([])
  expect(await trackedAfter(() => setServerTime('2025-12-05T10:01+01:00'))).toEqual(empty)
})

it.each<[string, object, BookingBoxSettings | undefined, string[]]>([
  ['no settings', BOOKING, undefined, []],
  [
    'a booking',
    BOOKING,
    { valorized: PICTURES },
    ['/icon.svg', 'H2', 'Mostra schedine', '/picture.svg'],
  ],
  [
    'a booking and all switched off',
    BOOKING,
    {
      valorized: {
        ...PICTURES,
        disableIcon: true,
        disableText: true,
        disableCTA: true,
        disableImage: true,
      },
    },
    [],
  ],
  ['no booking', {}, { empty: PICTURES }, ['/icon.svg', 'H2', 'Gioca subito', '/picture.svg']],
  [
    'no booking and all switched off',
    {},
    { empty: { ...PICTURES, diableIcon: true, disableText: true, disableImage: true } },
    ['Gioca subito'],
  ],
])('draws its parts with %s', (_, booking, settings, parts) => {
  store(booking)
  // Reduces each part to one string, in document order: a picture to its src, a button to its text
  // and a heading to its tag name, hence the H2 in the rows above.
  const drawn = mountBox(settings)
    .findAll('img, h2, .btn')
    .map(
      (part) =>
        part.attributes('src') ?? (part.classes('btn') ? part.text() : part.element.tagName),
    )
  expect(drawn).toEqual(parts)
})
