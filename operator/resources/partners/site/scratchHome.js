/* global document */
import { askPlayer, askService, query, send } from './partner.js'

async function putFavouritesFirst() {
  if (!(await askPlayer()).token) return
  const { preferiti = [] } = await askService('/scalfito/preferiti')
  const cards = preferiti.map((id) => document.querySelector(`[data-game="${id}"]`))
  const row = document.querySelector('.slider__row')
  row.prepend(...cards)
  row.scrollLeft = 0 // else the row stays where the ticket is that was the first
}

await putFavouritesFirst()
if (!query.has('silent')) send({ type: 'LOADED' })
