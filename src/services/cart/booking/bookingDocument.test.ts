/*
 * Checks the booking document from both ends: what the app writes is priced by the operator's own
 * reader and turned back into cards by the app. The fixtures add kinds of play to the shared
 * samples, and each is saved as JSON text first, because the converters take cards in that form.
 * Further cases pin the exact XML, the refusal of cards that cannot be booked and the comparison
 * of a cart with the wagers of a booking.
 */
import { expect, it } from 'vitest'
import { SAMPLE_CARDS, SAMPLE_CART } from '../../../../operator/bookings/sampleCards'
import { readWagers, totalCents } from '../../../../operator/bookings/wagers'
import { writeXml } from '@/core/http/writeXml'
import { getTotal, readDisplayCard } from '../displayCard'
import { convertCartJSon2XML } from './bookingDocument'
import { holdsCards } from './holdsCards'
import { convertXml2JSonSchedina } from './readBookedCard'

const ROW = { numeri: [1, 2, 3, 4, 5], overtimeSelezionato: false, importoOvertime: 0 }
const MARBO = {
  numeri: [7],
  ruote: ['BARI'],
  sorti: [{ key: 'ESTRATTO_DETERMINATO_2', value: 100 }],
  numeroOro: true,
  tipo: 'MARBO',
}
const VUDEVA_RIV = {
  numeri: [7],
  importo: 100,
  estrazioni: { MARBO: { selezionata: true, numeroAbbonamenti: 2 } },
  numeroSpeciale: false,
  doppioOro: true,
  tipo: 'DIECIEMARBO',
}
const CLASSICA = {
  multiple: 1,
  abbonamenti: 2,
  giocate: [{ combinazione: 1, importo: 100, ...ROW }],
  tipoAbbonamento: 0,
  tipo: 'CINQUEEMARBO',
}
const PLURIMA = {
  tipoModalita: 'PLURIMA',
  cinquine: [{ posizione: 1, ...ROW }],
  importo: 100,
  tipo: 'CINQUEEMARBO',
}

const texts = (cards: readonly object[]) => cards.map((card) => JSON.stringify(card))
/**
 * Works for one card only: the greedy match takes everything up to the last closing wager tag, and
 * atob undoes the base64 around the play.
 */
const xmlOf = (card: object) =>
  atob(/">(.*)<\/wager>/.exec(convertCartJSon2XML(texts([card])))![1]!)

it('has every kind of card priced by the operator as the app shows it, and reads it back', () => {
  const cards = texts([...SAMPLE_CARDS, MARBO, VUDEVA_RIV, CLASSICA, PLURIMA])
  const { wagers = [], problem } = readWagers(convertCartJSon2XML(cards))

  expect(problem).toBeUndefined()
  expect(wagers.map(({ id }) => id)).toEqual(cards.map((_, position) => String(position)))
  // Both sides count on their own, the operator from the XML and the app from the saved cards, so
  // a price that only one of them changes fails here.
  expect(totalCents(wagers)).toBe(getTotal(cards))
  // `saved` is written anew when a card is read back, so only its being a text is checked, while
  // the other fields must equal the displayed card.
  expect(wagers.map(({ text }) => convertXml2JSonSchedina(atob(text)))).toEqual(
    cards.map((text) => ({ ...readDisplayCard(text), saved: expect.any(String) as string })),
  )
  expect(getTotal([])).toBeNull()
})

it('writes the fields in the order of the schema, and no name that a card brings along', () => {
  // If keys of the card became tag names, this one would write an importo element of its own.
  // Neither it nor idEdit may appear below.
  const giocate = [{ ...CLASSICA.giocate[0], 'a><importo>1</importo': 1 }]
  // One row of 100 over 2 abbonamenti gives the importo of 200, with importoBase left at 100. The
  // card has no tipoModalita, yet CLASSICA is written.
  expect(xmlOf({ ...CLASSICA, giocate, idEdit: 5 })).toBe(
    '<tipologia>DORA_BELLA</tipologia><importo>200</importo><importoBase>100</importoBase>' +
      `<combinazioni>${ROW.numeri.map((number) => `<numeri>${number}</numeri>`).join('')}` +
      '<importo>100</importo><combinazione>1</combinazione>' +
      '<overtimeSelezionato>false</overtimeSelezionato><importoOvertime>0</importoOvertime>' +
      '</combinazioni><abbonamenti>2</abbonamenti><multiple>1</multiple>' +
      '<tipoAbbonamento>0</tipoAbbonamento><tipoModalita>CLASSICA</tipoModalita>',
  )
  expect(convertCartJSon2XML(texts([MARBO]))).toMatch(
    /^<booking><wager id="0" game="MARBO" price="100" format="xml">[\w+/=]+<\/wager><\/booking>$/,
  )
})

it('charges three stakes for Vudeva Riv, also on a card that has both flags', () => {
  // Three stakes of 100 make 300, and 2 abbonamenti double that to 600.
  expect(xmlOf({ ...VUDEVA_RIV, numeroSpeciale: true })).toBe(
    '<tipologia>DIECI_E_MARBO</tipologia><importo>600</importo><numeri>7</numeri><estrazioni>' +
      '<MARBO><selezionata>true</selezionata><numeroAbbonamenti>2</numeroAbbonamenti></MARBO>' +
      '</estrazioni><importoNS>100</importoNS><importoDO>100</importoDO>' +
      '<importoDieciEMarbo>100</importoDieciEMarbo><numeroGong></numeroGong>',
  )
})

it.each([
  ['an unknown game', { ...MARBO, tipo: 'TOMBOLA' }],
  ['an unknown mode', { ...PLURIMA, tipoModalita: 'ALTRA' }],
  ['a total of 0', { ...MARBO, ruote: [] }],
  ['two combinations', { ...CLASSICA, giocate: [...CLASSICA.giocate, ...CLASSICA.giocate] }],
])('writes no document at all with a card of %s', (_, card) => {
  // The good card comes first, so the bad one is at position 1, and the throw shows that no
  // document with only the good card is returned.
  expect(() => convertCartJSon2XML(texts([MARBO, card]))).toThrow('card 1 cannot be booked')
})

it.each(['', '<tipologia>MARBO', '<tipologia>TOMBOLA</tipologia>'])(
  'reads no card back from "%s"',
  (xml) => {
    // Empty, cut off or unknown input gives undefined instead of an exception.
    expect(convertXml2JSonSchedina(xml)).toBeUndefined()
  },
)

it('knows its cards in wagers of another order and spacing, and tells other plays from them', () => {
  // Turns round the top-level fields only; nested records keep their order.
  const reversed = (play: object) => Object.fromEntries(Object.entries(play).reverse())
  const wagers = SAMPLE_CART.map(({ booked }) => ({
    isPlayed: false,
    text: btoa(writeXml(reversed(booked)).replaceAll('><', '>\n  <')),
  })).reverse()
  const cards = SAMPLE_CART.map(({ saved }) => JSON.stringify(saved))
  // Changes just the first number of the first card, so a single differing number must be enough
  // to tell two plays apart.
  const withOtherNumber = cards[0]!.replace(/"numeri":\[\d+/, '"numeri":[89')

  expect(holdsCards(wagers, cards)).toBe(true)
  // One card fewer than the wagers is no match either: the cart must account for the whole
  // booking.
  expect(holdsCards(wagers, cards.slice(1))).toBe(false)
  expect(holdsCards(wagers, [withOtherNumber, ...cards.slice(1)])).toBe(false)
})
