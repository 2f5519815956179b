/* global document */
import { send } from './partner.js'

const enlarge = document.querySelector('#enlarge')
enlarge.onclick = () => {
  // The class marks the small picture: when toggle adds it and returns true, the button offers to
  // enlarge and the app hears fullscreenClose.
  const isLarge = document.querySelector('main > div').classList.toggle('picture-card--wide')
  enlarge.textContent = isLarge ? 'Ingrandisci il biglietto' : 'Riduci il biglietto'
  send({ action: isLarge ? 'fullscreenClose' : 'fullscreenOpen' })
}
