/* global addEventListener, document, parent */
/* What the info pages say to the app that frames them, and what they do with its answers. */

const send = (message) => parent.postMessage(message, '*')

/** A button that asks the app for something. */
function button(label, message) {
  const element = document.createElement('button')
  element.textContent = label
  // Kept as JSON in the attribute that the buttons written by infoPages.ts also carry, so the one
  // click listener below serves both.
  element.dataset.message = JSON.stringify(message)
  return element
}

const answers = {
  populateFooter({ footerConfig: { content } }) {
    const { firstMicrocopy, action, secondMicrocopy, secondAction, thirdMicrocopy = '' } = content
    document
      .querySelector('footer span')
      .replaceChildren(
        firstMicrocopy,
        button(action.target, { type: 'openUrl', url: `https://${action.target}` }),
        `${secondMicrocopy} `,
        button('questa pagina', { type: 'openInternal', link: secondAction.target }),
        thirdMicrocopy,
      )
  },

  populatePromoRetailersList({ promoRetailers, scadenzaPromo }) {
    // The list arrives as JSON text; a missing or empty one counts as no promotions.
    const promotions = JSON.parse(promoRetailers || '[]')
    const rows = promotions.map(({ logo, bonusUrl, bonus }) => {
      const picture = Object.assign(document.createElement('img'), { src: logo, alt: '' })
      const text = document.createElement('span')
      text.textContent = bonus.descrizione
      const row = document.createElement('li')
      row.append(picture, text, button('Registrati', { type: 'openUrl', url: bonusUrl }))
      return row
    })
    const list = document.querySelector('[data-promotions]')
    list.replaceChildren(...rows)
    // Without promotions the page gets no heading either.
    if (!rows.length) return
    const heading = document.createElement('h2')
    heading.textContent = scadenzaPromo ? `I bonus fino al ${scadenzaPromo}` : 'I bonus'
    list.before(heading)
  },
}

addEventListener('message', ({ data, source }) => {
  // Listens to the framing window alone; a type without a handler is passed over.
  if (source === parent) answers[data?.type]?.(data)
})
document.addEventListener('click', ({ target }) => {
  // The click may land on an element inside the button, so its ancestors are searched too.
  const pressed = target.closest('[data-message]')
  if (pressed) send(JSON.parse(pressed.dataset.message))
})

// Sent last, once the listeners for the answers are in place. The page's own markup decides which
// further requests follow.
send({ type: 'iframeLoaded' })
if (document.querySelector('[data-from-app]')) send({ type: 'footerLoaded' })
if (document.querySelector('[data-promotions]')) send({ type: 'promo_retailers' })
