/*
 * Sends the cart core the events that screens send, answers its requests one by one, and compares
 * the cart, the stored booking, the emitted events and the message box. The first table crosses
 * what starts the work with what the lookup says about the booking, and the second checks that a
 * failure at any listed step leaves cart and booking as they were. The later groups cover lost
 * answers, edits, full storage, overlapping requests, other tabs and lookups that hang. Since the
 * core works asynchronously, a test has to settle or answer before it looks at a result.
 */
import { describe, expect, it, onTestFinished, vi } from 'vitest'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { BUS } from '@/core/events/viewBus'
import { convertCartJSon2XML } from './booking/bookingDocument'
import { readCartTransfertConfig } from './cartTransfertConfig'
import { editCard } from './editCard'
import { withoutEditStamp } from './savedCard'
import { requestBookingCheck } from './storedBooking'
import {
  accepted,
  booked,
  BOOKING,
  card,
  FAILURE,
  fillStorage,
  holding,
  NOW,
  refused,
  settle,
  STAMP,
  startCart,
} from './testing'

const [A, B, C, NEW] = [card(1), card(2), card(3), card(9)]
/**
 * Numbers 10 to 19, so none of these equals A, B, C or NEW, and the list is exactly as long as a
 * cart may be.
 */
const TEN = Array.from({ length: 10 }, (_, at) => card(10 + at))
/**
 * One minute before NOW, while BOOKING itself expires in the minute of NOW and still counts.
 */
const LAPSED_BOOKING = { ...BOOKING, expired: '03/05/2026 09:59' }
const OLD_BOOKING = { ...BOOKING, expired: '02/04/2026 09:59' }

const OPEN = holding(A, B, C)
/**
 * Some states share an answer: open and lapsed differ only in the expiry that is stored here, as
 * do expired and forgotten. One wager in state F is enough for a booking to count as played,
 * though the other is still N.
 */
const LOOKUPS = {
  open: OPEN,
  lapsed: OPEN,
  played: booked('B1', 'N', 'F'),
  closed: refused(200),
  expired: refused(201),
  forgotten: refused(201),
}
/**
 * A state without an entry gives undefined, and startBooked then falls back to BOOKING.
 */
const BOOKINGS: Partial<Record<keyof typeof LOOKUPS, typeof BOOKING>> = {
  lapsed: LAPSED_BOOKING,
  forgotten: OLD_BOOKING,
}
/**
 * The new id differs from B1, so an outcome shows whether the old booking was kept or another one
 * made.
 */
const CREATED = booked('B2', 'N')

const save = (text = NEW) => BUS.emit('SAVE_QRCODE_CARD', text)
const remove = (position = 0) => BUS.emit('REMOVE_CARD_CART', position)
const checkSilently = () => BUS.emit(PUBLIC_EVENTS_ZEVO.CLIENT_VIEW.viewEmit_CheckVersionAppEnd)
const TRIGGERS = {
  save,
  remove,
  'last removal': remove,
  'silent check': checkSilently,
  'screen check': requestBookingCheck,
}
type Trigger = keyof typeof TRIGGERS

const saved = (bookingId: string) => [
  'RESPONSE_ADD_QRCODE_CARD',
  { status: true, errorDescription: '', bookingId },
]
const DONE = ['RESPONSE-QRCODE-CARD', 'QRCODE_SAVED']
const UPDATED = ['UPDATE-CART']
const CHECKED = ['TRANSFERT-CART-CHCKED']

function startBooked(trigger: Trigger, booking = BOOKING) {
  // The last removal is the same event as any other removal. Only the single card in the cart
  // makes it the last.
  const before = trigger === 'last removal' ? [A] : [A, B, C]
  const core = startCart({ cart: before, booking })
  // The event is out when this returns, but no request is: the core first loads its booking code
  // asynchronously. A test can therefore still change the storage before the work begins.
  TRIGGERS[trigger]()
  return { ...core, before }
}

const FIRST = { calls: ['create'], cart: [NEW], id: 'B2', events: [saved('B2'), DONE] }
/** The sale of the others is told on the next screen with a code. */
const FIRST_AFTER_SALE = { ...FIRST, notify: true }
/**
 * New cards go to the front of the cart.
 */
const ADDED = { ...FIRST, cart: [NEW, A, B, C] }
const REMOVED = { ...ADDED, cart: [B, C], events: [saved('B2'), UPDATED, DONE] }
const RENEWED = { ...ADDED, cart: [A, B, C], events: [UPDATED] }
/**
 * Spread after another outcome to replace its `calls`: a lapsed booking is cancelled before a new
 * one is created.
 */
const LAPSED = { calls: ['cancel', 'create'] }
const EMPTIED = { calls: [], cart: [], events: [UPDATED] }
const CANCELLED = { ...EMPTIED, calls: ['cancel'] }
/**
 * The sale is announced before the cart is reported as changed, and `notify` stays set so that a
 * screen can tell the player later.
 */
const TRANSFERRED = { ...EMPTIED, events: [CHECKED, UPDATED], notify: true }
const UNTOUCHED = { calls: [], cart: [A, B, C], id: 'B1', events: [] }

interface Outcome {
  /** After the lookup. */
  calls: string[]
  cart: string[]
  /**
   * Left out when no booking remains. `toEqual` treats a missing key like undefined, so the
   * omission is still checked.
   */
  id?: string
  events: unknown[][]
  notify?: boolean
}

// prettier-ignore
it.each<[Trigger, keyof typeof LOOKUPS, Outcome]>([
  ['save', 'open', { calls: ['update'], cart: [NEW, A, B, C], id: 'B1', events: [saved('B1'), DONE] }],
  ['save', 'lapsed', { ...ADDED, ...LAPSED }],
  ['save', 'played', FIRST_AFTER_SALE],
  ['save', 'closed', FIRST_AFTER_SALE],
  ['save', 'expired', ADDED],
  ['save', 'forgotten', FIRST],
  ['remove', 'open', { calls: ['update'], cart: [B, C], id: 'B1', events: [['RESPONSE_ADD_QRCODE_CARD'], UPDATED, DONE] }],
  ['remove', 'lapsed', { ...REMOVED, ...LAPSED }],
  ['remove', 'played', TRANSFERRED],
  ['remove', 'closed', TRANSFERRED],
  ['remove', 'expired', REMOVED],
  ['last removal', 'open', CANCELLED],
  ['last removal', 'lapsed', CANCELLED],
  ['last removal', 'played', TRANSFERRED],
  ['last removal', 'closed', TRANSFERRED],
  ['last removal', 'expired', EMPTIED],
  ['silent check', 'lapsed', UNTOUCHED],
  ['silent check', 'played', UNTOUCHED],
  ['silent check', 'closed', TRANSFERRED],
  ['silent check', 'expired', RENEWED],
  ['silent check', 'forgotten', EMPTIED],
  ['screen check', 'open', { ...UNTOUCHED, events: [CHECKED] }],
  ['screen check', 'lapsed', { ...RENEWED, ...LAPSED }],
  ['screen check', 'played', TRANSFERRED],
  ['screen check', 'closed', TRANSFERRED],
  ['screen check', 'expired', RENEWED],
  ['screen check', 'forgotten', EMPTIED],
])('%s finds the booking %s, and covers the screen to the end', async (trigger, state, outcome) => {
  const core = startBooked(trigger, BOOKINGS[state])
  // These follow the lookup. A creation must return the new id, while for an update or a cancel
  // any accepted document will do, here OPEN.
  const answers = outcome.calls.map((name) => (name === 'create' ? CREATED : OPEN))
  for (const answer of [LOOKUPS[state], ...answers]) {
    await settle()
    // Checked before each answer, so the cover has to last from the lookup to the final request
    // without a gap. A silent check must never show it.
    expect(core.box()).toBe(trigger === 'silent check' ? '' : 'cover')
    await core.answer(answer)
  }

  expect({
    calls: core.calls.slice(1).map(({ name }) => name),
    cart: core.cart(),
    id: core.bookingId(),
    events: core.events,
    notify: readCartTransfertConfig()?.notify,
  }).toEqual(outcome)
  expect(core.box()).toBe('')
  // Only the silent check leaves a lapsed booking in storage. B1 is then still stored, but its
  // code must not be shown.
  const isShown = !(state === 'lapsed' && outcome.id === 'B1')
  expect(core.shownBooking()?.bookingId).toBe(isShown ? outcome.id : undefined)
})

const UPDATE_REFUSED = [
  'RESPONSE_ADD_QRCODE_CARD',
  { status: false, errorDescription: 'NO', bookingId: '' },
]

// After a refused update or cancel the core looks the booking up once more, which is why those
// rows end with a second OPEN. It says that no shop has played the booking, so the refusal stands
// and the old state is kept.
it.each<[Trigger, string, (string | null)[], unknown[][], typeof BOOKING?]>([
  ['save', 'a lookup without answer', [null], []],
  ['save', 'a lookup refused with another code', [refused(100)], []],
  ['save', 'an unreadable lookup', ['{"esito":"KO"}'], []],
  ['save', 'a lookup without wagers', [accepted()], []],
  ['save', 'a refused update', [OPEN, refused(100), OPEN], [UPDATE_REFUSED]],
  ['save', 'a refused new booking', [LOOKUPS.played, refused(100)], []],
  ['save', 'a new booking without id', [LOOKUPS.played, booked('', 'N')], []],
  ['save', 'a refused cancel', [OPEN, refused(100), OPEN], [], LAPSED_BOOKING],
  ['remove', 'a refused update', [OPEN, refused(100), OPEN], [['RESPONSE_ADD_QRCODE_CARD']]],
  ['last removal', 'a refused cancel', [OPEN, refused(100), OPEN], []],
  ['screen check', 'a failed lookup', [null], [['CART-ERROR']]],
  [
    'screen check',
    'a refused cancel',
    [OPEN, refused(100), OPEN],
    [['CART-ERROR']],
    LAPSED_BOOKING,
  ],
  ['silent check', 'a failed lookup', [null], []],
])('%s loses nothing to %s', async (trigger, _, answers, events, booking = BOOKING) => {
  const core = startBooked(trigger, booking)
  await core.answer(...answers)

  // This holds even where the lookup has found B1 played: neither the sale nor the new card is
  // stored until the new booking has been accepted.
  expect([core.cart(), core.events]).toEqual([core.before, events])
  expect(localStorage.getItem('ZEVOMyCart')).toBe(JSON.stringify(booking))
  expect(core.box().includes(FAILURE)).toBe(trigger !== 'silent check')
})

it.each<[Trigger, string[], string[], boolean?]>([
  ['save', [LOOKUPS.played, CREATED], [NEW], true],
  ['remove', [LOOKUPS.played], [], true],
  ['last removal', [LOOKUPS.closed], [], true],
])(
  '%s is refused because a shop has just played the booking',
  async (trigger, answers, cart, notify) => {
    const core = startBooked(trigger)
    // The lookup says open, the change is refused, and the second lookup reveals the sale. The
    // save then goes on to book NEW alone, while the removals have nothing left to do and end with
    // an empty cart.
    await core.answer(OPEN, refused(100), ...answers)
    expect([core.cart(), core.box(), readCartTransfertConfig()?.notify]).toEqual([cart, '', notify])
  },
)

it('leaves the notice of a sale due when a screen has the next booking looked up', async () => {
  const { answer } = startBooked('save')
  await answer(LOOKUPS.played, CREATED)
  // This lookup finds B2 open. It must not clear the notice about B1, which the player has not
  // seen yet.
  requestBookingCheck({ isSilent: true })
  await answer(holding(NEW))
  expect(readCartTransfertConfig()?.notify).toBe(true)
})

describe('a change whose answer is lost', () => {
  it.each<[Trigger, string[], string[], string | undefined]>([
    ['save', [holding(NEW, A, B, C), accepted()], [NEW, A, B, C], 'B1'],
    ['save', [OPEN, accepted()], [NEW, A, B, C], 'B1'],
    ['remove', [holding(B, C), accepted()], [B, C], 'B1'],
    ['last removal', [refused(201)], [], undefined],
  ])('is looked up and ended: %s', async (trigger, answers, cart, id) => {
    const core = startBooked(trigger)
    // The null cuts off the answer to the change, so a new lookup has to tell what became of it.
    // With a booking still open, the cards are sent once more whether the lookup shows the old
    // ones or the new ones. A 201 after the last removal means that the booking is gone, and the
    // cart is emptied without another request.
    await core.answer(OPEN, null, ...answers)
    expect([core.cart(), core.shownBooking()?.bookingId, core.box()]).toEqual([cart, id, ''])
  })

  it.each<Trigger>(['save', 'remove', 'last removal'])(
    'shows no code while nobody knows what it stands for: %s',
    async (trigger) => {
      const core = startBooked(trigger)
      await core.answer(OPEN, null, null)
      // The cart keeps its old cards, but the service may hold the changed ones. B1 is therefore
      // hidden although the cart looks untouched.
      expect([core.cart(), core.shownBooking()]).toEqual([core.before, undefined])
      expect(core.box()).toContain(FAILURE)
    },
  )

  it('is not sold twice when a shop has played it before the second try', async () => {
    const { answer, calls, events } = startBooked('save')
    await answer(OPEN, null, null)
    save()
    await answer(holding(NEW, A, B, C).replaceAll('<wager', '<wager state="F"'))
    // The four calls are the lookup, the lost update, the lookup after it and the lookup of the
    // second try. No creation follows, because the played booking already contained NEW, and the
    // save is reported as done under B1.
    expect([calls.length, events.at(-2)]).toEqual([4, saved('B1')])
  })
})

it('speaks to the service as it expects, and keeps the dates of the creation', async () => {
  const { answer, calls, shownBooking } = startCart()
  save(A)
  await answer(CREATED)
  appState.timeStampServer = NOW.plus({ hours: 1 })
  save(B)
  // With a booking stored, the second save needs two answers, one for the lookup and one for the
  // update. The clock has moved on an hour, yet `created` must keep the stamp of the first save.
  await answer(CREATED, accepted())
  const expired = '04/05/2026 10:00'
  const booking = { bookingId: 'B2', numeroSchedine: 2, total: 200, created: STAMP, expired }
  expect(shownBooking()).toEqual(booking)

  // One second past the expiry of 04/05/2026 10:00. No event is sent here: the code must vanish
  // because the clock has moved.
  appState.timeStampServer = NOW.plus({ days: 1, seconds: 1 })
  expect(shownBooking()).toBeUndefined()
  requestBookingCheck()
  await answer(CREATED, accepted(), CREATED)

  const device = 'deviceId=ZEVO_ABC'
  const lookup = `?${device}&appId=TL&bookingId=B2&action=searchCust`
  const creation = (...cards: string[]) =>
    `${device}&appId=TL&${document(...cards)}&userData=SO%3DAPP`
  // The form writes a space as a plus sign, where encodeURIComponent writes %20.
  const document = (...cards: string[]) =>
    `booking=${encodeURIComponent(convertCartJSon2XML(cards)).replaceAll('%20', '+')}`
  // The texts are compared whole, so the order of the parameters and the leading ampersand of the
  // cancel count as well.
  expect(calls.map(({ text }) => text)).toEqual([
    creation(A),
    lookup,
    `${device}&bookingId=B2&appId=TL&${document(B, A)}&userData=SO%3DAPP&action=update`,
    lookup,
    `&bookingId=B2&${document(B, A)}&appId=TL&${device}&userData=SO%3DAPP&action=cancel`,
    creation(B, A),
  ])
})

describe('a card on its way to the cart', () => {
  it('replaces the edited one in a full cart, also at the second try', async () => {
    const { answer, cart } = startCart({ cart: TEN, booking: BOOKING })
    // The edit stamp is read anew at each try. If the refused update had cleared it, the second
    // save would be an eleventh card and be turned away.
    const saveEdit = () => save(card(9, { idEdit: sessionStorage.getItem('EDIT_MARBO_CARD_ID') }))
    editCard('QRCODECARDS', 9)
    saveEdit()
    await answer(OPEN, refused(100), OPEN)
    saveEdit()
    await answer(OPEN, OPEN)

    // NEW takes the place of the card at position 9 but stands at the front, so the cart still
    // holds ten. The stored text equals NEW exactly, without its `idEdit`.
    expect(cart()).toEqual([NEW, ...TEN.slice(0, 9)])
    expect(sessionStorage.getItem('EDIT_MARBO_CARD_ID')).toBeNull()
  })

  it('still finds the card that it replaces when that was being booked as the edit began', async () => {
    const { answer, cart } = startCart({ cart: [A, A] })
    requestBookingCheck({ isSilent: true })
    await settle()
    // The creation is still waiting for its answer here. The edit mark must outlive the work that
    // finishes afterwards, and exactly one of the two equal cards may be replaced.
    editCard('QRCODECARDS', 1)
    await answer(CREATED)
    save(card(9, { idEdit: sessionStorage.getItem('EDIT_MARBO_CARD_ID') }))
    await answer(OPEN, accepted())
    expect(cart().map(withoutEditStamp)).toEqual([NEW, A])
  })

  // An `idEdit` that matches no card in the cart does not block the save: the card is added and
  // the stamp dropped. Entries that cannot be read disappear with the next successful save.
  it.each([
    ['an edited favourite as a new card', [A], card(9, { idEdit: '5000' }), [NEW, A]],
    ['the same play a second time', [A], A, [A, A]],
    ['the place of entries that cannot be read', ['{"nume', '{}', A], NEW, [NEW, A]],
  ])('takes %s', async (_, before, sent, after) => {
    const { answer, cart } = startCart({ cart: before, booking: BOOKING })
    save(sent)
    await answer(OPEN, OPEN)
    expect(cart()).toEqual(after)
  })

  // An edit whose source is not in the cart counts as a new card, so a full cart refuses it too.
  // Only the full cart is reported as an event; the other two show just the message.
  it.each([
    ['the eleventh', TEN, NEW, 'limite di 10 schedine', [['RESPONSE-QRCODE-CARD', 'QRCODE_FULL']]],
    [
      'an edit without a source',
      TEN,
      card(9, { idEdit: 1 }),
      'limite di 10',
      [['RESPONSE-QRCODE-CARD', 'QRCODE_FULL']],
    ],
    ['one that costs nothing', [A], card(9, { ruote: [] }), FAILURE, []],
    ['one of an unknown game', [A], card(9, { tipo: 'TOMBOLA' }), FAILURE, []],
  ])('is refused before any request: %s', async (_, before, sent, message, answers) => {
    const { cart, calls, events, box } = startCart({ cart: before, booking: BOOKING })
    save(sent)
    await settle()
    expect([cart(), calls, events]).toEqual([before, [], answers])
    expect(box()).toContain(message)
  })

  it('is booked once when the renewal was refused and the player tries again', async () => {
    const { answer, cart, bookingId } = startBooked('save', LAPSED_BOOKING)
    // The cancel succeeds and the creation is refused, so the old booking is gone while the cards
    // stay. The next save finds no booking and needs a single request, without a lookup.
    await answer(OPEN, OPEN, refused(100))
    expect([cart(), bookingId()]).toEqual([[A, B, C], undefined])

    save()
    await answer(CREATED)
    expect([cart(), bookingId()]).toEqual([[NEW, A, B, C], 'B2'])
  })

  // If the booking cannot be written, B1 and its three cards both stay as they were and still
  // match. If the cards cannot be written, the service has already taken four while the cart shows
  // three, so the code has to go.
  it.each([
    ['ZEVOMyCart', [LOOKUPS.played, CREATED], 'B1'],
    ['ZEVOMyQrcodeCardsV2', [OPEN, OPEN], undefined],
  ])('leaves no code that stands for other cards when %s is full', async (key, answers, id) => {
    const { answer, cart, before, events, box, shownBooking } = startBooked('save')
    // Only now, because startBooked itself writes these keys. The work that it has started has not
    // stored anything yet.
    fillStorage(key)
    await answer(...answers)

    expect([cart(), shownBooking()?.bookingId]).toEqual([before, id])
    expect(events).not.toContainEqual(DONE)
    expect(box()).toContain(FAILURE)
  })
})

it('removes an unbooked last card without a call, whatever damaged entries lie beside it', async () => {
  // A stored booking without an id counts as none, so no cancel is sent. The position includes the
  // damaged entry, which makes A number 1.
  const { cart, calls, events, box } = startCart({ cart: ['{"nume', A], booking: { total: 1 } })
  remove(1)
  await settle()
  expect([cart(), calls, events, box()]).toEqual([[], [], [UPDATED], ''])
})

describe('a cart whose code is wrong or missing', () => {
  it('is sent again, and shows no code until the service has taken it', async () => {
    const { answer, calls, cart, events, box, shownBooking } = startBooked('screen check')
    await answer(holding(B, C), null)
    expect([shownBooking(), events.at(-1)]).toEqual([undefined, ['CART-ERROR']])
    expect(box()).toContain(FAILURE)

    requestBookingCheck()
    await answer(holding(B, C), accepted())
    // The calls are lookup, lost update, lookup and update, so index 3 is the repeated update. It
    // must carry all three cards of the cart, not the two that the service reported.
    expect(new URLSearchParams(calls[3]?.text).get('booking')).toBe(convertCartJSon2XML([A, B, C]))
    expect([cart(), shownBooking(), calls.length]).toEqual([[A, B, C], BOOKING, 4])
  })

  it('is sent again though a lookup has found it: another lost change may have followed', async () => {
    const { answer, calls, shownBooking } = startBooked('screen check')
    await answer(holding(B, C), null)
    requestBookingCheck()
    await answer(OPEN)
    // The lookup matches the cart, but the code stays hidden until the repeated update has been
    // accepted.
    expect(shownBooking()).toBeUndefined()
    await answer(accepted())
    expect([shownBooking(), calls.length]).toEqual([BOOKING, 4])
  })

  it.each([
    ['never had one', undefined, [CREATED], 'B2'],
    ['has a damaged one', { total: 300 }, [CREATED], 'B2'],
    ['has one that has lapsed', LAPSED_BOOKING, [OPEN, OPEN, CREATED], 'B2'],
  ])('is booked for the screen when it %s', async (_, booking, answers, id) => {
    const { answer, cart, events, shownBooking } = startCart({ cart: ['{"nume', A, B], booking })
    BUS.emit('BOOK-CART')
    await answer(...answers)
    // The damaged entry is dropped before booking, which leaves two cards of 100 each.
    expect([cart(), shownBooking()]).toMatchObject([[A, B], { bookingId: id, total: 200 }])
    expect(events.at(-1)).toEqual(UPDATED)
  })
})

describe('requests that overlap', () => {
  it('books a double tap once, and a second card after the first', async () => {
    const { answer, cart, calls } = startCart()
    for (const text of [A, A, B]) save(text)
    // Ignored, because a removal does nothing while a save is pending: its position could mean
    // another card by then.
    remove()
    // One creation for A, then a lookup and an update for B. The second tap on A sends nothing.
    await answer(CREATED, CREATED, CREATED)
    expect([cart(), calls.length]).toEqual([[B, A], 3])
  })

  it('joins the checks of a screen and its notice, the cancel included', async () => {
    const { answer, calls, events } = startBooked('screen check', LAPSED_BOOKING)
    requestBookingCheck()
    await answer(OPEN)
    // The lookup is answered but the cancel is still open, so this request joins the running
    // check. A check of its own would show up as a second `searchCust`.
    requestBookingCheck({ isSilent: true })
    await answer(OPEN, CREATED)
    expect(calls.map(({ name }) => name)).toEqual(['searchCust', 'cancel', 'create'])
    expect(events).toEqual([UPDATED])
  })

  it('lets no change wait for a lookup, whose late answer then says nothing of the new cart', async () => {
    const { answer, calls, cart, bookingId, box } = startBooked('silent check')
    await settle()
    save()
    await answer(LOOKUPS.closed, CREATED)
    // The first lookup asked about B1 and answers only after the save has stored B2. Acting on it
    // would empty the new cart.
    await calls[0]?.reply(LOOKUPS.closed)
    expect([cart(), bookingId(), box()]).toEqual([[NEW], 'B2', ''])
  })

  it("begins from another tab's cart, and shows it", async () => {
    const { answer, cart, shownBooking } = startCart()
    localStorage.setItem('ZEVOMyQrcodeCardsV2', JSON.stringify([A, B, C]))
    save()
    // Written after the save was sent, yet the save must still see it: cart and booking are read
    // when its turn begins, not when the event arrives.
    localStorage.setItem('ZEVOMyCart', JSON.stringify(BOOKING))
    await answer(OPEN, accepted())
    expect(cart()).toEqual([NEW, A, B, C])

    localStorage.setItem('ZEVOMyQrcodeCardsV2', JSON.stringify([A, B, C]))
    localStorage.setItem('ZEVOMyCart', JSON.stringify(BOOKING))
    // Browsers send this event only to the other tabs, so the test dispatches it itself. The key
    // names just the booking, and the core reloads the lists as well.
    window.dispatchEvent(new StorageEvent('storage', { key: 'ZEVOMyCart' }))
    await settle()
    expect([cart(), shownBooking()]).toEqual([[A, B, C], BOOKING])
  })
})

describe('a lookup that hangs', () => {
  it.each([
    ['has stayed open', OPEN, [A, B, C], 'B1'],
    ['has been played', LOOKUPS.played, [], undefined],
    ['has run out', LOOKUPS.expired, [A, B, C], 'B2'],
  ])('leaves a tap the stored code, and counts when the booking %s', async (_, late, left, id) => {
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
    const { answer, calls, cart, events, box, shownBooking } = startCart({
      cart: [A, B, C],
      booking: BOOKING,
    })
    requestBookingCheck({ isSilent: true })
    await settle()
    // A silent check has no time limit and shows nothing, however long it hangs.
    vi.advanceTimersByTime(10_000)
    expect(box()).toBe('')

    requestBookingCheck()
    await settle()
    // The player joins the lookup that already hangs, but the four seconds count from the tap: the
    // cover is still there at 3,999 ms and gives way to the message one millisecond later.
    vi.advanceTimersByTime(3_999)
    await settle()
    expect([box(), events]).toEqual(['cover', []])
    vi.advanceTimersByTime(1)
    await settle()
    expect([events, shownBooking()]).toEqual([[['CART-ERROR']], BOOKING])
    expect([calls.length, box()]).toEqual([1, expect.stringContaining(FAILURE)])

    // The player's wait is over, but the request is not dropped. Its late answer still empties the
    // cart, renews the booking or leaves both alone.
    await answer(late)
    if (id === 'B2') await answer(CREATED)
    expect([cart(), shownBooking()?.bookingId]).toEqual([left, id])
  })

  it('tells nobody of its failure when no player has tapped for it', async () => {
    const { answer, cart, box } = startCart({ cart: [A, B, C], booking: BOOKING })
    requestBookingCheck({ isSilent: true })
    await answer(null)
    expect([cart(), box()]).toEqual([[A, B, C], ''])
  })
})

it('checks silently at once on the mobile site, and on the way home from the cards', async () => {
  const { channel } = ZEVO_CONFIGURATIONS
  onTestFinished(() => void Object.assign(ZEVO_CONFIGURATIONS, { channel }))
  // Set before the start, because the core reads the channel once, when it is mounted.
  Object.assign(ZEVO_CONFIGURATIONS, { channel: 'MSITE' })
  const { answer, calls } = startCart({ cart: [A], booking: BOOKING })
  await answer(OPEN)

  for (const section of ['marbo', 'home', 'myCards', 'home'] as const) {
    // Checked before each move, so only the last one, from `myCards` to `home`, may send the
    // second lookup. Coming home from `marbo` sends none.
    expect(calls).toHaveLength(1)
    appState.currentContext = section
    await settle()
  }
  expect(calls).toHaveLength(2)
  await answer(OPEN)
})

it('loads the booking code only when it is needed, and loses nothing when it does not come', async () => {
  const load = vi.fn(() => Promise.reject(new Error('offline')))
  // The core imports this module only on demand, so a mock registered now still takes effect.
  vi.doMock('./booking/cart', load)
  onTestFinished(() => vi.doUnmock('./booking/cart'))
  const { cart, events, box } = startCart({ cart: [A] })
  // No booking is stored, so the silent check returns before it loads anything.
  checkSilently()
  await settle()
  expect(load).not.toHaveBeenCalled()

  save()
  await vi.waitFor(() => expect(box()).toContain(FAILURE))
  expect([cart(), events]).toEqual([[A], []])
})
