/*
 * Fills a browser with sample cards and a cart that is really booked. The page posts the device id
 * it finds in storage to its own path, and writes each entry of the answer to storage before it
 * moves on to the store. `bookSampleCards` makes the booking and builds such an answer, with one
 * text per storage key. Each value must be a string, as `localStorage` keeps nothing else.
 */
import { randomUUID } from 'node:crypto'
import type { Bookings } from './Bookings'
import { romeMinute } from './romeMinute'
import { SAMPLE_CARDS, SAMPLE_CART } from './sampleCards'
import { totalCents, writeWager } from './wagers'

/** Stands on the app's origin, and so can fill the app's storage. */
export const SAMPLE_CARDS_PAGE = `<!doctype html>
<html lang="it">
<meta charset="utf-8">
<title>Schedine di prova</title>
<link rel="icon" href="data:,">
<p>Preparo le schedine di prova…</p>
<script>
  const body = JSON.stringify({ deviceId: localStorage.getItem('ZEVODeviceID') })
  fetch(location.pathname, { method: 'POST', body })
    .then((answer) => answer.json())
    .then((storage) => {
      for (const [key, text] of Object.entries(storage)) localStorage.setItem(key, text)
      location.replace('/' + location.search + '#/store')
    })
    .catch((error) => (document.querySelector('p').textContent = error))
</script>
</html>`

/** Books the sample cart, and answers what the app would have stored for it, by storage key. */
export function bookSampleCards(bookings: Bookings, knownDeviceId: unknown) {
  const deviceId =
    typeof knownDeviceId === 'string' && knownDeviceId ? knownDeviceId : `ZEVO_${randomUUID()}`
  const wagers = SAMPLE_CART.map(({ booked }, position) => writeWager(booked, position))
  // Only the booking gets the id in capitals; the browser keeps its own spelling.
  const booking = bookings.create(deviceId.toUpperCase(), wagers)
  // `created` drops the milliseconds: 1764700200123 becomes 1764700200000.
  return {
    ZEVODeviceID: deviceId,
    ZEVOMyCards: cardList(SAMPLE_CARDS),
    ZEVOMyQrcodeCardsV2: cardList(SAMPLE_CART.map(({ saved }) => saved)),
    ZEVOMyCart: JSON.stringify({
      bookingId: booking.id,
      numeroSchedine: wagers.length,
      total: totalCents(wagers),
      created: booking.createdAt - (booking.createdAt % 1000),
      expired: romeMinute(booking.expiresAt),
    }),
  }
}

/**
 * The cards are encoded twice: the list is JSON whose items are themselves JSON texts.
 */
const cardList = (cards: readonly object[]) =>
  JSON.stringify(cards.map((card) => JSON.stringify(card)))
