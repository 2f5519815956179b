/* global document */
import { askPlayer, askService, query, send } from './partner.js'

async function putFavouritesFirst() {
  if (!(await askPlayer()).token) return
  const { preferiti = [] } = await askService('/scalfito/preferiti')
  const cards = preferiti.map((id) => document.querySelector(`[data-game="${id}"]`))
  document.querySelector('.slider__row').prepend(...cards)
}

await putFavouritesFirst()
if (!query.has('silent')) send({ type: 'LOADED' })
