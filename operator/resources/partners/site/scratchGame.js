/* global document */
import { askPlayer, askService, query, REFUSALS, send, toEuro } from './partner.js'

const find = (selector) => document.querySelector(selector)
const ticket = find('#ticket')
const card = find('#card')
const play = find('#play')
const favourite = find('#favourite')
const windows = [...card.querySelectorAll('.front button')]

const gioco = Number(ticket.dataset.game)
const priceCents = Number(play.dataset.price)
/**
 * Without mode=playGame the game is a free trial: no play is asked of the service and the win is
 * made up here.
 */
const isForMoney = query.get('mode') === 'playGame'

/** What lies under the windows, and what the player has won. */
let amounts = []
let winCents = 0

if (!isForMoney) {
  play.textContent = 'Prova gratis'
  find('#login').hidden = false
}
// The app has taken the page out of full screen: the play may have cost something.
if (query.has('forceClose') && isForMoney) send({ action: 'updateSaldo' })

/**
 * Without a change, as on loading, this only reads the favourites and leaves a guest alone. With
 * one, a guest is sent to log in, and the app hears of the change after the button shows the
 * service's new list.
 */
async function showFavourite(change) {
  if (!(await askPlayer()).token) return change && send({ action: 'login' })
  const { preferiti = [] } = await askService('/scalfito/preferiti', change)
  favourite.setAttribute('aria-pressed', preferiti.includes(gioco))
  if (change) send({ action: 'favourite' })
}

/** Three equal amounts for a win; else no more than two of each. */
function hide(win) {
  // With a price of 100 and a win of 500, the others are 100, 200, 1000 and 2000, and the windows
  // hide 500, 100, 500, 200, 1000, 500. For a win of 0 all five amounts remain and give 100, 200,
  // 100, 500, 200, 1000, with no amount three times.
  const others = [1, 2, 5, 10, 20].map((times) => times * priceCents).filter((one) => one !== win)
  return win
    ? [win, others[0], win, others[1], others[2], win]
    : [others[0], others[1], others[0], others[2], others[1], others[3]]
}

async function begin() {
  find('#refusal').textContent = ''
  play.disabled = true
  const answer = isForMoney
    ? await askService('/scalfito/gioca', { gioco })
    : { esito: 'OK', vincita: 5 * priceCents }
  play.disabled = false
  if (answer.esito !== 'OK') {
    find('#refusal').textContent = REFUSALS[answer.messaggio]
    return
  }
  // Set before the windows open, since scratch compares the amounts with this win.
  winCents = answer.vincita
  amounts = hide(winCents)
  for (const window of windows) {
    window.disabled = false
    window.className = window.textContent = ''
    window.setAttribute('aria-label', 'Da grattare')
  }
  find('#outcome').textContent = ''
  showCard(true)
}

function showCard(isShown) {
  ticket.hidden = isShown
  card.hidden = !isShown
  find('#scratch').hidden = false
  find('#close').hidden = true
  send({ action: isShown ? 'fullscreenOpen' : 'fullscreenClose' })
}

function scratch(window) {
  window.disabled = true
  window.removeAttribute('aria-label')
  // The window's place in the list picks its amount. Whole euros lose their decimals: 500 cents
  // read "5 €", while 250 keep "2,50 €".
  window.textContent = toEuro(amounts[windows.indexOf(window)]).replace(',00', '')
  // The outcome waits for the last window, whichever way it is opened.
  if (windows.some((one) => !one.disabled)) return
  windows.forEach((one, index) => one.classList.toggle('matched', amounts[index] === winCents))
  const won = isForMoney ? `Hai vinto ${toEuro(winCents)}` : `Avresti vinto ${toEuro(winCents)}`
  find('#outcome').textContent = winCents ? won : 'Questa volta niente'
  find('#scratch').hidden = true
  find('#close').hidden = false
}

play.onclick = begin
favourite.onclick = () => showFavourite({ gioco })
// The filter makes its own list of closed windows first, so disabling them along the way skips
// none; the last one brings the outcome.
find('#scratch').onclick = () => windows.filter((one) => !one.disabled).forEach(scratch)
for (const window of windows) window.onclick = () => scratch(window)
find('#close').onclick = () => {
  showCard(false)
  if (isForMoney) send({ action: 'updateSaldo' })
}
void showFavourite()
