/* global document */
import { listen, send } from './partner.js'

const MOST_NUMBERS = 10
const TO_APP = 'IFRAME_WRAPPER:APPtoWRAPPER:'
const TO_PAGE = 'IFRAME_WRAPPER:WRAPPERtoAPP:'

const find = (selector) => document.querySelector(selector)
const numbers = [...document.querySelectorAll('.number')]
const sounds = [...document.querySelectorAll('[data-sound]')]
const draw = find('#draw')
const outcome = find('#outcome')

/**
 * The choice is kept in `aria-pressed`; the classes colour it and change with a draw, while the
 * choice stays.
 */
const isChosen = (number) => number.getAttribute('aria-pressed') === 'true'
const chosen = () => numbers.filter(isChosen)

/** Up to ten; the lights of the last draw go out. */
function choose(wanted) {
  for (const number of numbers) {
    const isWanted = wanted.includes(number)
    number.className = isWanted ? 'number number--chosen' : 'number'
    number.setAttribute('aria-pressed', isWanted)
  }
  draw.disabled = wanted.length === 0
  outcome.textContent = wanted.length ? '' : `Scegli da 1 a ${MOST_NUMBERS} numeri`
}

function drawNumbers() {
  const mine = chosen()
  choose(mine)
  // Each button is paired with a random key and sorted by it in a new array, so `numbers` keeps
  // its order and the 20 drawn are distinct.
  const shuffled = numbers
    .map((number) => [Math.random(), number])
    .sort(([one], [other]) => one - other)
    .map(([, number]) => number)
  const drawn = shuffled.slice(0, 20)
  // First the whole choice counts as missed, then the drawn ones among it are lit again: with 5
  // chosen and 2 of them drawn, 2 end as chosen, 3 as missed and 18 others as drawn.
  for (const number of mine) number.classList.replace('number--chosen', 'number--missed')
  for (const number of drawn) {
    number.className = isChosen(number) ? 'number number--chosen' : 'number number--drawn'
  }
  const count = drawn.filter(isChosen).length
  outcome.textContent = `Ne hai accesi ${count} su ${mine.length}`
}

function showSound(isOn) {
  for (const sound of sounds)
    sound.setAttribute('aria-pressed', (sound.dataset.sound === 'on') === isOn)
}

function showPlayer(isLogged) {
  find('#login').hidden = isLogged
  find('#player').hidden = !isLogged
}

for (const number of numbers) {
  number.onclick = () => {
    // The clicked number is left out before counting: with ten chosen an eleventh is ignored,
    // while a click on one of the ten still takes it away.
    const others = chosen().filter((one) => one !== number)
    if (others.length < MOST_NUMBERS) choose(isChosen(number) ? others : [...others, number])
  }
}
draw.onclick = drawNumbers
find('#login').onclick = () => send({ type: `${TO_APP}getLoginData` })
for (const sound of sounds) {
  sound.onclick = () => {
    if (sound.getAttribute('aria-pressed') === 'true') return
    const isOn = sound.dataset.sound === 'on'
    showSound(isOn)
    send({ type: `${TO_APP}statusAudio`, data: { state: isOn } })
  }
}

listen(({ type, data }) => {
  if (type === `${TO_PAGE}init`) {
    showPlayer(data.logged)
    showSound(data.audio)
    // The card may be missing, which leaves the board empty; otherwise its `numeri` replace the
    // choice made so far.
    const { numeri = [] } = data.card ?? {}
    choose(numbers.filter(({ textContent }) => numeri.includes(Number(textContent))))
  }
  if (type === `${TO_PAGE}userLoginData`) showPlayer(data.logged)
  if (type === `${TO_PAGE}statusAudio`) showSound(data.state)
  // `keepalive` lets the request finish even if the page is gone by then.
  if (type === `${TO_PAGE}EXIT`) void fetch('uscita', { method: 'POST', keepalive: true })
})

// The state until `init` arrives: nothing chosen, drawing disabled, and sound shown as on without
// a message to the app.
choose([])
showSound(true)
