/* global document */
import { askTickets, pictureOf } from './lotteryTicket.js'
import { query, send } from './partner.js'

const receipt = document.querySelector('#receipt')
const picture = receipt.querySelector('button')

/** The rest of the page gives way while the ticket has the screen. */
let isLarge = false
// The flag flips before anything reads it, so one press hides the headings, the facts and the
// page's buttons and the next brings them back. The ticket's own button sits outside those
// selectors unless it is a direct child of main.
picture.onclick = () => {
  isLarge = !isLarge
  for (const part of document.querySelectorAll('h1, dl, main > button')) part.hidden = isLarge
  send({ stato: isLarge ? 'fullscreenOpen' : 'fullscreenClose' })
}

function show({ lotteryCode, purchaseTimestamp, transactionId, esito }) {
  const facts = {
    Biglietto: lotteryCode,
    Esito: esito,
    Acquistato: new Date(purchaseTimestamp).toLocaleDateString('it-IT'),
    Transazione: transactionId,
  }
  for (const [name, value] of Object.entries(facts)) {
    const [term, fact] = ['dt', 'dd'].map((kind) => document.createElement(kind))
    term.textContent = name
    fact.textContent = value
    receipt.querySelector('dl').append(term, fact)
  }
  receipt.hidden = false
}

// A guest's undefined becomes an empty list, so no ticket matches, #guest is shown and the receipt
// stays hidden.
askTickets().then((tickets = []) => {
  const ticket = tickets.find(({ token }) => token === query.get('Token'))
  document.querySelector('#guest').hidden = Boolean(ticket)
  if (!ticket) return
  picture.firstChild.src = pictureOf(ticket)
  show(ticket)
  // Sent once the facts are in place.
  send({ action: 'updateSaldo' }) // the ticket has just been paid, or has won
})
