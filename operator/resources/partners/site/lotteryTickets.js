/* global document */
import { askTickets, pictureOf, receiptAddress } from './lotteryTicket.js'
import { openPage } from './partner.js'

function cardOf(ticket) {
  const card = document.createElement('button')
  const picture = Object.assign(document.createElement('img'), { src: pictureOf(ticket), alt: '' })
  const code = Object.assign(document.createElement('b'), { textContent: ticket.lotteryCode })
  card.className = 'picture-card picture-card--wide'
  card.append(picture, code)
  card.onclick = async () => openPage(await receiptAddress(ticket))
  return card
}

// Undefined stands for a guest and an empty list for a player without tickets, and each has its
// own notice. For a guest the length is undefined, not 0, so #none stays hidden and only #guest
// shows.
askTickets().then((tickets) => {
  document.querySelector('#guest').hidden = Boolean(tickets)
  document.querySelector('#none').hidden = tickets?.length !== 0
  document.querySelector('.shelf').append(...(tickets ?? []).map(cardOf))
})
