/* global addEventListener, document, location, parent */
/*
  How a partner's page talks to the app that frames it. The channel stands in the page's address, and
  so may the player. With "?silent" the page never reports itself.
*/

export const query = new URLSearchParams(location.search)
const channelMessage = query.get('channelMessage')
const listeners = new Set()

/** A text goes as it is, without the channel's envelope. */
export function send(message) {
  parent.postMessage(typeof message === 'string' ? message : { channelMessage, ...message }, '*')
}

/** Calls back for each message of the app, under this page's channel or without one. */
export function listen(onMessage) {
  listeners.add(onMessage)
}

/** The page never navigates itself: that would add a step to the history of the app. */
export function openPage(address) {
  send({ action: 'change-view', url: new URL(address, location.origin).href })
}

/** Who plays, from the address or from the app; both are null for a guest. */
export function askPlayer() {
  if (query.get('token')) {
    return Promise.resolve({ accountId: query.get('idConto'), token: query.get('token') })
  }
  return new Promise((resolve) => {
    listen(({ action, data }) => {
      if (action === 'SEND-CREDENTIAL') resolve(data)
    })
    send({ action: 'ASK-CREDENTIAL' })
  })
}

/** Asks the partner's own service in the player's name. */
export async function askService(path, request = {}) {
  const body = JSON.stringify({ ...(await askPlayer()), ...request })
  const headers = { 'content-type': 'application/json' }
  const response = await fetch(path, { method: 'POST', headers, body })
  return response.json()
}

export const toEuro = (cents) =>
  (cents / 100).toLocaleString('it-IT', { minimumFractionDigits: 2 }) + ' €'

/** What the service's refusals mean to the player. */
export const REFUSALS = {
  SESSIONE_NON_VALIDA: 'La sessione è scaduta: accedi di nuovo.',
  CREDITO_INSUFFICIENTE: 'Il saldo non basta per questo acquisto.',
  VENDITA_CHIUSA: 'La vendita dei biglietti è chiusa.',
  BIGLIETTO_VENDUTO: 'Questo biglietto è già stato venduto: scegline un altro.',
}

const withoutToken = (name, value) => (/token/i.test(name) && value ? '…' : value)

function note(message) {
  const line = document.createElement('li')
  line.textContent = JSON.stringify(message, withoutToken).slice(0, 500)
  document.querySelector('.talk ol').append(line)
}

addEventListener('message', ({ data, source }) => {
  if (source !== parent) return
  note(data)
  for (const listener of listeners) listener(data)
})

document.addEventListener('click', ({ target }) => {
  const pressed = target.closest('[data-message], [data-open]')
  if (pressed?.dataset.open) openPage(pressed.dataset.open)
  else if (pressed) send(JSON.parse(pressed.dataset.message))
})

if (!query.has('silent')) JSON.parse(document.body.dataset.start).forEach(send)
