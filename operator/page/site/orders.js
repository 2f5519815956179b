/* global document */
/*
  Each form of the page is an order: its address, and its fields as the JSON body. A field marked
  "data-json" holds JSON, any other one text.
*/

const REFRESH_MS = 1000
const LONGEST_ANSWER = 240

/**
 * Looked up once, so the script has to run after the markup is parsed, as a module script does.
 */
const answer = document.querySelector('[role=status]')
const clock = document.querySelector('time')

const read = async (address) => (await fetch(address)).json()

/**
 * Builds the body from the fields that have something to say: empty ones and unticked boxes are
 * left out instead of being sent as empty. Matching :disabled also catches the inputs inside a
 * disabled fieldset, whose own disabled property is false.
 */
function bodyOf(form, button) {
  const fields = [...form.elements].filter(
    (field) =>
      field.name &&
      field.type !== 'submit' &&
      !field.matches(':disabled') &&
      (field.type === 'checkbox' ? field.checked : field.value !== ''),
  )
  // Submit buttons were filtered out above, so just the pressed one adds its value: "Play and
  // close" sends the code and "close": true, "Play" the code alone.
  if (button?.name) fields.push(button)
  return Object.fromEntries(
    fields.map(({ name, value, dataset }) => [name, 'json' in dataset ? JSON.parse(value) : value]),
  )
}

function show(isAccepted, title, details) {
  answer.classList.toggle('refused', !isAccepted)
  answer.querySelector('b').textContent = title
  answer.querySelector('code').textContent = details
}

async function send(form, button) {
  const label = button?.textContent ?? ''
  try {
    // The attribute gives the address as written, "/operator/clock", which is also what is shown;
    // form.action would give the full URL.
    const path = form.getAttribute('action')
    // A field with malformed JSON throws here, so the order is shown as failed and no request goes
    // out.
    const body = JSON.stringify(bodyOf(form, button))
    const headers = { 'content-type': 'application/json' }
    const response = await fetch(path, { method: 'POST', headers, body })
    const end = response.ok ? 'done' : 'refused'
    const text = await response.text()
    const shownText = text.length > LONGEST_ANSWER ? `${text.slice(0, LONGEST_ANSWER)}…` : text
    show(response.ok, `${label}: ${end}`, `POST ${path} ${body} → ${shownText}`)
    await refresh()
  } catch (error) {
    show(false, `${label}: failed`, String(error))
  }
}

document.addEventListener('submit', (event) => {
  event.preventDefault()
  void send(event.target, event.submitter)
})

// The click comes before the submit event that it causes, so the button carries the current time
// by the time bodyOf reads it.
document.querySelector('#true-time').addEventListener('click', ({ currentTarget }) => {
  currentTarget.value = Date.now()
})

/** Only the fields of the chosen kind are shown and sent. */
const kind = document.querySelector('[name=kind]')
function showFields() {
  for (const fields of kind.form.querySelectorAll('fieldset')) {
    // Hiding alone would still send the fields, and an invalid one among them could block the
    // form; disabling prevents both.
    fields.hidden = fields.disabled = fields.dataset.kind !== kind.value
  }
}
kind.addEventListener('change', showFields)
showFields()

/** The addresses that the app has asked for can be chosen. */
document.querySelector('[name=path]').addEventListener('focus', async () => {
  // Fetched at each focus, so recent requests are included; the Set offers a repeated address
  // once.
  const paths = new Set((await read('requests')).map(({ path }) => path))
  const options = [...paths]
    .filter((path) => !/\.(css|js|png|svg|wasm|woff2)$/.test(path))
    .sort()
    .map((path) => Object.assign(document.createElement('option'), { value: path }))
  document.querySelector('#paths').replaceChildren(...options)
})

/** Draws the rows of a list anew when they have changed: a button that is being pressed must stay. */
function keepList(id, fill) {
  const list = document.querySelector(id)
  // Kept in a variable because the first replaceChildren takes the template out of the list.
  const template = list.querySelector('template')
  let shown = ''
  return (rows) => {
    const text = JSON.stringify(rows)
    if (text === shown) return
    shown = text
    list.replaceChildren(
      ...rows.map((row) => {
        const item = template.content.cloneNode(true)
        fill(item, row)
        return item
      }),
    )
    // The element after the list is its text for "none", shown only while there are no rows.
    list.nextElementSibling.hidden = rows.length > 0
  }
}

const listBookings = keepList('#bookings', (item, { code, state, cards, total }) => {
  // The total is in cents: 150 is shown as 1,50 €.
  const euros = (total / 100).toLocaleString('it', { style: 'currency', currency: 'EUR' })
  const slips = cards.length === 1 ? '1 slip' : `${cards.length} slips`
  item.querySelector('code').textContent = code
  item.querySelector('small').textContent = `${slips}, ${euros}, ${state}`
  item.querySelector('[name=code]').value = code
  // A booking that is no longer open stays in the list, but without its buttons.
  item.querySelector('form').hidden = state !== 'open'
})

const listCaptchas = keepList('#captchas', (item, { letters }) => {
  item.querySelector('.letters').textContent = letters
})

/** What the app and the passing time change, too. */
async function refresh() {
  const [{ now }, bookings, captchas] = await Promise.all(
    ['clock', 'bookings', 'captchas'].map(read),
  )
  clock.textContent = new Date(now).toLocaleString('en-GB', {
    timeZone: 'Europe/Rome',
    dateStyle: 'full',
    timeStyle: 'medium',
  })
  listBookings(bookings.reverse())
  listCaptchas(captchas.reverse())
}

async function keepFresh() {
  try {
    // A page in the background asks for nothing, but the timer goes on and catches up once it is
    // visible.
    if (!document.hidden) await refresh()
  } catch {
    clock.textContent = 'the operator does not answer'
  }
  // Set only after the refresh has ended, so slow answers do not pile up, and after a failure too,
  // so the page recovers by itself.
  setTimeout(keepFresh, REFRESH_MS)
}
void keepFresh()
