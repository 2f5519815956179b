/* global document, location, scrollTo */
import { listen, query, send } from './partner.js'

const find = (selector) => document.querySelector(selector)
const cards = [...document.querySelectorAll('[data-shop]')]
const filters = [...document.querySelectorAll('[data-filter]')]
const place = find('#place')
const locate = find('#locate')
const saved = find('#shop [role=status]')

/**
 * The empty service stands for no filter and shows every shop. The list item around the card is
 * hidden, not the card, so the choice survives when sortByDistance moves the items.
 */
function showOnly(service) {
  for (const filter of filters)
    filter.setAttribute('aria-pressed', filter.dataset.filter === service)
  for (const card of cards) {
    card.parentElement.hidden =
      !card.dataset.services.split(' ').includes(service) && service !== ''
  }
}

function askPosition() {
  place.textContent = 'Cerco i più vicini a te…'
  locate.hidden = true
  send({ type: 'MAP.GETGEOLOCATION', params: {} })
}

/** On a flat map, which is good enough for a walk. */
function distanceText(from, { latitudine, longitudine }) {
  // A degree of longitude shrinks with the cosine of the latitude: at 60 degrees it spans half of
  // what it does at the equator.
  const narrowing = Math.cos((from.latitude * Math.PI) / 180)
  const degrees = Math.hypot(latitudine - from.latitude, (longitudine - from.longitude) * narrowing)
  // One degree along a meridian is about 111.2 km.
  const km = degrees * 111.2
  // Metres are rounded to tens: 0.234 km gives "230 m". From 1 km on there is at most one decimal,
  // and from 10 km none, so 3.27 reads "3,3 km" and 12.4 reads "12 km".
  if (km < 1) return `${Math.round(km * 100) * 10} m`
  return `${km.toLocaleString('it-IT', { maximumFractionDigits: km < 10 ? 1 : 0 })} km`
}

async function sortByDistance(position) {
  const variables = { latitudine: position.latitude, longitudine: position.longitude }
  const headers = { 'content-type': 'application/json' }
  const body = JSON.stringify({ variables })
  const { data } = await (await fetch('/slgraph', { method: 'POST', headers, body })).json()
  for (const shop of data.list.pdvs) {
    const card = cards.find(({ dataset }) => dataset.shop === String(shop.id_ps))
    card.querySelector('i').textContent = distanceText(position, shop)
    // Appending an item already in the page moves it, so the shops end up in the order of the
    // service's answer; nothing is sorted here.
    find('#shops ul').append(card.parentElement)
  }
  place.textContent = 'I più vicini a te'
}

/** Not a step of the browser's history: that one is the app's. */
function showShop(card) {
  // Without a card the list returns and the detail is hidden, which is how the back button and
  // APP.BACK use it.
  find('#shops').hidden = Boolean(card)
  find('#shop').hidden = !card
  if (card) {
    find('#shop h1').textContent = card.querySelector('b').textContent
    find('#shop h1 + p').textContent = card.querySelector('span').textContent
    saved.textContent = ''
  }
  scrollTo(0, 0)
}

for (const filter of filters) filter.onclick = () => showOnly(filter.dataset.filter)
for (const card of cards) card.onclick = () => showShop(card)
locate.onclick = askPosition
find('#back').onclick = () => showShop()

// The app sends both bare texts and objects. A text has no type, so it falls through the later
// tests.
listen((message) => {
  if (message === 'QRCODE_SAVED') saved.textContent = 'La schedina è nel carrello'
  if (message === 'QRCODE_FULL') saved.textContent = 'Il carrello è pieno'
  if (message.type === 'APP.BACK') showShop()
  if (message.type === 'MAP.GEOOK') void sortByDistance(message.params)
  if (message.type === 'MAP.GEOKO') {
    place.textContent = 'Non sappiamo dove sei: ecco tutti i punti vendita.'
    locate.hidden = false
  }
})

showOnly(query.get('filters') ?? '')
/**
 * "#/detail/123" splits into "#" and "123". Without that part asked is undefined, no card matches
 * and the list is shown.
 */
const [, asked] = location.hash.split('/detail/')
showShop(cards.find(({ dataset }) => dataset.shop === asked))
// Asked last, when the listener that takes the app's answer is already in place.
askPosition()
