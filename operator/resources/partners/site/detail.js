/* global document, location */
import { listen } from './partner.js'

/** The page has asked the app who plays, and shows what the owner may see. */
listen(async ({ user, data = user }) => {
  const headers = { 'content-type': 'application/json' }
  const response = await fetch(location.href, {
    method: 'POST',
    headers,
    body: JSON.stringify(data),
  })
  document.querySelector('#detail').innerHTML = await response.text()
})
