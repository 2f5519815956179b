// @vitest-environment node
import { XMLParser } from 'fast-xml-parser'
import { describe, expect, it } from 'vitest'
import { toAnswer } from '../answers'
import { Operator } from '../Operator'
import type { OperatorRequest } from '../OperatorRequest'
import { toXml } from '../toXml'
import { bookingService } from './bookingService'

const TOTEM = '/serviziFE/Booking/services/rest/totem'

interface BookingElement {
  id: string
  expirationDate: string
  wager: { price: string; state: string }[]
}
interface Response {
  result: { code: string; description: string }
  booking?: BookingElement[]
}

/**
 * Attributes are kept and get no prefix, so that an id reads as `booking.id`. Their values stay
 * strings, hence '800' and not 800 below.
 */
const parser = new XMLParser({
  ignoreAttributes: false,
  attributeNamePrefix: '',
  // A single `booking` or `wager` would otherwise be parsed as an object, and `[0]` would find
  // nothing.
  isArray: (name) => name === 'booking' || name === 'wager',
})

/**
 * Makes a fresh operator with a fixed clock and returns short calls for the device (`add`,
 * `change`, `lookUp`, `history`) and for the operator's orders (`order`, `play`). They go straight
 * to the registered handlers, with no HTTP between.
 */
function start() {
  const operator = new Operator([bookingService])
  operator.clock.set('2025-12-04T10:00:20')
  const ask = (method: string, path: string, values: object) => {
    // The same values stand as fields and as query, so one helper serves GET and POST. The cast
    // hides that the request has no other parts.
    const request = { fields: values, query: values } as OperatorRequest
    // Nothing is awaited here, so the handlers must answer synchronously.
    return String(toAnswer(operator.site.find(method, path)?.handler(request)).body)
  }
  const call = (method: string, name: string, values: object) => {
    const answer = ask(method, `${TOTEM}/${name}`, { deviceId: 'PHONE', ...values })
    return (parser.parse(answer) as { response: Response }).response
  }
  const order = (method: string, name: string, fields = {}) =>
    JSON.parse(ask(method, `/operator/${name}`, fields)) as Record<string, string>
  const add = (booking: string) => call('POST', 'addBooking', { booking })
  return {
    operator,
    order,
    add,
    book: () => add(documentOf([MARBO, 100])).booking![0]!.id,
    change: (bookingId: string, action: string, booking = documentOf([MARBO, 100], [MARBO, 100])) =>
      call('POST', 'updateBooking', { bookingId, action, booking }),
    lookUp: (bookingId: string, deviceId = 'PHONE') =>
      call('GET', 'searchBooking', { bookingId, deviceId, action: 'searchCust' }),
    history: () => call('GET', 'searchBooking', { action: 'searchAll' }),
    play: (id: string, close = false) => order('POST', 'terminal', { code: `PRNMRB${id}`, close }),
  }
}

type Card = { tipologia: string } & Record<string, unknown>

/**
 * Wagers are numbered from 0. `importo` stands before the card's own fields, so a card can
 * contradict the price that its wager states.
 */
function documentOf(...wagers: [card: Card, price: number][]) {
  const wager = wagers.map(([card, price], id) => ({
    _id: id,
    _game: card.tipologia,
    _price: price,
    _format: 'xml',
    '#text': btoa(toXml({ importo: price, ...card })),
  }))
  return toXml({ booking: { wager } })
}

const MARBO = {
  tipologia: 'MARBO',
  numeri: [5, 17],
  ruote: 'BARI',
  poste: { key: 'AMBO', value: 100 },
}
/**
 * Costs 800: three frequent draws at 100 plus 100 overtime make 600, two immediate ones make 200.
 * The five Marbo draws aren't selected and cost nothing.
 */
const DIECI_E_MARBO = {
  tipologia: 'DIECI_E_MARBO',
  numeri: [7, 12],
  estrazioni: {
    FREQUENTE: { selezionata: true, numeroAbbonamenti: 3, importoOvertime: 100 },
    MARBO: { selezionata: false, numeroAbbonamenti: 5 },
    IMMEDIATA: { selezionata: true, numeroMultiple: 2 },
  },
  importoNS: 0,
  importoDO: 0,
  importoDieciEMarbo: 100,
  numeroGong: '',
}
const DORABELLA = { tipologia: 'DORA_BELLA', importoBase: 100 }
const PLAIN = { numeri: [1, 2, 3, 4, 5], overtimeSelezionato: false }
const RODAZ = { ...PLAIN, overtimeSelezionato: true, importoOvertime: 100 }
const SEVEN = [1, 2, 3, 4, 5, 6, 7]

// Prices are in cents. In the Marbo case the doubled 100 and the single 50 make 250; times 2
// wheels, 3 subscriptions and 2 multiples that is 3000. The full system of seven numbers holds 21
// fives, so it costs 2100, though the card claims 6.
describe('prices', () => {
  it.each<[string, Card, number]>([
    ['10eMarbo on two kinds of draw', DIECI_E_MARBO, 800],
    ['10eMarbo with Zevoro Rez', { ...DIECI_E_MARBO, importoNS: 100 }, 1300],
    ['10eMarbo with Vudeva Riv', { ...DIECI_E_MARBO, importoNS: 100, importoDO: 100 }, 1800],
    [
      'Marbo with Zevoro Rez, which leaves a positional bet single',
      {
        ...MARBO,
        ruote: ['BARI', 'TUTTE'],
        poste: [MARBO.poste, { key: 'ESTRATTO_DETERMINATO_3', value: 50 }],
        numeroOro: true,
        numeroAbbonamenti: 3,
        numeroMultiple: 2,
      },
      3000,
    ],
    [
      'one Dorabella combination',
      {
        ...DORABELLA,
        tipoModalita: 'CLASSICA',
        importoBase: 200,
        combinazioni: { ...RODAZ, importo: 100 },
        abbonamenti: 3,
        multiple: 2,
      },
      1200,
    ],
    ['several of them', { ...DORABELLA, tipoModalita: 'PLURIMA', cinquine: [PLAIN, RODAZ] }, 300],
    [
      'a full system, whatever count it claims',
      { ...DORABELLA, tipoModalita: 'SISTEMA_INTEGRALE', numeri: SEVEN, numeroCinquine: 6 },
      2100,
    ],
    [
      'a reduced system with Rodaz',
      { ...DORABELLA, ...RODAZ, tipoModalita: 'SISTEMA_RIDOTTO', numeri: SEVEN },
      600,
    ],
  ])('takes %s at its price and at no other', (_, card, cents) => {
    // The wager and its card both name 100 cents too little, so only the computed price can reveal
    // it. The first wager is right, which is why the refusal names wager 1.
    const { add } = start()
    expect(add(documentOf([MARBO, 100], [card, cents - 100]))).toEqual({
      result: { code: '100', description: `wager 1 costs ${cents}` },
    })
    expect(add(documentOf([card, cents])).result).toEqual({ code: '0', description: 'OK' })
  })

  // 'constructor' is a name that plain objects inherit, so a bare lookup in an object would find
  // something for it.
  it.each([
    ['no wagers', '<booking/>'],
    ['no XML', '<booking><wager'],
    ['a card that is none', '<booking><wager id="0" game="MARBO" price="0">?</wager></booking>'],
    ['an unknown game', documentOf([{ ...MARBO, tipologia: 'constructor' }, 100])],
    ['an unknown mode', documentOf([{ ...DORABELLA, tipoModalita: 'DOPPIA' }, 0])],
    ['another amount in the card', documentOf([{ ...MARBO, importo: 50 }, 100])],
  ])('refuses %s, in a new booking and in an update', (_, document) => {
    const { add, book, change, order } = start()
    expect(add(document).result.code).toBe('100')
    expect(change(book(), 'update', document).result.code).toBe('100')
    // Just the booking made by `book` is left, at its first price: neither refusal changed
    // anything.
    expect(order('GET', 'bookings')).toMatchObject([{ total: 100 }])
  })
})

it('keeps a booking for a day, finds it for an hour more, and only for its device', () => {
  const { operator, book, change, lookUp, play } = start()
  const id = book()
  expect(lookUp(id, 'OTHER').result.code).toBe('201')

  operator.clock.set('2025-12-05T09:59')
  // One minute before the end an update still works, but it doesn't move the expiry.
  expect(change(id, 'update').booking).toMatchObject([
    {
      id,
      expirationDate: '05/12/2025 10:00',
      dateInsert: '04/12/2025 10:00',
      dateUpdate: '05/12/2025 09:59',
      wager: [{ state: 'N' }, { state: 'N' }],
    },
  ])

  // Booked at 10:00:20, yet expired at 10:00:01 the next day, since the expiry is cut to the
  // minute.
  operator.clock.set('2025-12-05T10:00:01')
  expect(play(id)).toEqual({ problem: 'the booking is expired' })
  expect(change(id, 'update').result.code).toBe('100')
  expect(lookUp(id).result.description).toBe('OK')

  operator.clock.set('2025-12-05T11:01')
  expect(lookUp(id).result.code).toBe('201')
})

it('plays a booking once, and keeps it in the history though it is cancelled', () => {
  const { book, change, history, lookUp, order, play } = start()
  expect(history().result.code).toBe('100')
  const [played, closed, dropped] = [book(), book(), book()] as [string, string, string]

  // As if typed by hand: without the prefix, in small letters and after a space.
  const typed = { code: ` ${played.toLowerCase()}` }
  expect(order('POST', 'terminal', typed)).toMatchObject({ total: 100, cards: [MARBO] })
  expect(play(played)).toEqual({ problem: 'the booking is played' })
  expect(change(played, 'update').result.code).toBe('100')
  // Playing moves the expiry to 61 days after the booking and the state from N to F.
  expect(lookUp(played).booking).toMatchObject([
    { expirationDate: '03/02/2026 10:00', wager: [{ state: 'F' }] },
  ])

  play(closed, true)
  expect(lookUp(closed).result.code).toBe('200')

  for (const id of [played, dropped]) {
    expect([change(id, 'cancel'), change(id, 'cancel'), lookUp(id)]).toMatchObject(
      ['0', '100', '201'].map((code) => ({ result: { code } })),
    )
  }
  expect(play(dropped)).toEqual({ problem: 'the booking is cancelled' })
  // The played booking stays though it was cancelled; the one cancelled unplayed is gone.
  expect(history().booking?.map(({ id }) => id)).toEqual([played, closed])
})

it('knows no booking from before a reset, and gives its id to no other', () => {
  const { operator, book, lookUp } = start()
  const before = book()
  operator.reset()
  // Were ids to start over, an id remembered from before the reset would open another booking.
  expect(book()).not.toBe(before)
  expect(lookUp(before).result.code).toBe('201')
})

it('books the sample cart for the device that asks, as the app names it', () => {
  const { order, lookUp } = start()
  const storage = order('POST', 'sample-cards', { deviceId: 'ZEVO_abc' })
  // The cart is a JSON string inside the JSON answer, hence the second parse.
  const { bookingId, total } = JSON.parse(storage.ZEVOMyCart!) as Record<string, string>
  // The order names the device partly in small letters, the lookup in capitals; both must reach
  // the same booking.
  const prices = lookUp(bookingId!, 'ZEVO_ABC').booking?.[0]?.wager.map(({ price }) => price)
  expect([total, prices]).toEqual([3200, ['800', '1200', '1200']])
})
