/* global document */
import { query, send } from './partner.js'

const register = document.querySelector('#register')

register.onclick = async () => {
  register.disabled = true
  // The page's whole query string becomes the JSON body; when a name is repeated, its last value
  // is kept.
  const body = JSON.stringify(Object.fromEntries(query))
  const headers = { 'content-type': 'application/json' }
  const response = await fetch('/nivarra/registra', { method: 'POST', headers, body })
  const { result } = await response.json()
  // Zero means registered and keeps the button disabled; another result enables it for a new try.
  register.disabled = result === 0
  document.querySelector('[role=status]').textContent =
    result === 0 ? 'Biglietto registrato' : 'Questo biglietto non può essere registrato'
  send({ type: 'submit', result })
}
