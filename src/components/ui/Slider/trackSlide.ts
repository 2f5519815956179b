/*
 * Turns a tapped slide into tracking events on the bus. An action decides the set of fields;
 * without one the kind of card does, and top-win and news cards also report under a fixed key of
 * their own.
 */
import { BUS } from '@/core/events/viewBus'
import type { CardType } from './cardKinds'
import type { SliderItem } from './sliderItem'

const UNNAMED_PRODUCT = 'prodotto-assente'

/** Reports a tap; the position is that of the first slide in view, counted from 1. */
export function trackSlide(
  item: SliderItem,
  cardType: CardType,
  position: number,
  trackId: string | undefined,
): void {
  const fields = item.action ? actionFields(item, position) : cardFields(item, cardType, position)
  if (!item.action && cardType === 'topWinCard') BUS.emit('APP-TRACKING', 'HOME:TOP_WINS', fields)
  if (!item.action && cardType === 'newsCard') BUS.emit('APP-TRACKING', 'NEWS_INFO:NEWS', fields)
  // Comes in addition to the fixed keys, so a news card without an action but with a trackId is
  // reported twice. For other cards without an action the fields are undefined.
  if (trackId) BUS.emit('APP-TRACKING', trackId, fields)
}

function actionFields(item: SliderItem, position: number) {
  return {
    prodotto: inOneWord(item.trackingId || item.product),
    posizione_banner: position,
    nome_gioco: inOneWord(item.gameName),
    file_immagine: fileName(item.url),
    url_banner: item.action?.target,
  }
}

function cardFields(item: SliderItem, cardType: CardType, position: number) {
  const fields = { prodotto: item.trackingId || UNNAMED_PRODUCT, posizione_banner: position }
  if (cardType === 'topWinCard') return fields
  if (cardType !== 'newsCard') return undefined
  return { ...fields, file_immagine: fileName(item.image), url_banner: item.cardurl || '' }
}

function inOneWord(text = ''): string {
  // A missing text becomes '', and "Gran Pavese" becomes "gran-pavese".
  return text.replace(/\s/g, '-').toLowerCase()
}

function fileName(address = ''): string {
  // Without a slash lastIndexOf gives -1, so the slice starts at 0 and keeps the whole text.
  return address.slice(address.lastIndexOf('/') + 1)
}
