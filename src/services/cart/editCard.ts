import { service } from '@/core/instanceServices'
import { BUS } from '@/core/events/viewBus'
import { storeCards, type CardList } from './cardLists'
import { errorPopUp } from './errorPopUp'
import { readCard } from './readCard'
import {
  CARD_SESSION_KEYS,
  cleanSession,
  parseCard,
  withEditStamp,
  withoutEditStamp,
  type CardType,
} from './savedCard'
import { serverTimeStamp } from './storedBooking'

const GAME_LINKS = { DIECIEMARBO: '10eMarbo', MARBO: 'Marbo', MARBOPIU: 'MarboPiu' } as const

/** The deep link that opens the game of a display card. */
export function sectionKeyOf(card: { tipo: CardType; tipoModalita?: string }): string {
  if (card.tipo !== 'CINQUEEMARBO') return GAME_LINKS[card.tipo]
  const { tipoModalita = 'CLASSICA' } = card
  if (tipoModalita === 'CLASSICA' || tipoModalita === 'PLURIMA') return 'plurimeDoraBELLA'
  return tipoModalita === 'SISTEMA_INTEGRALE'
    ? 'sistemiIntegraliDorabella'
    : 'sistemiRidottiDorabella'
}

/**
 * Stamps the entry at a stored position and opens its game with it. The game hands the edited card
 * back with that stamp, and it takes the entry's place.
 */
export function editCard(list: CardList, position: number): void {
  const text = service(list)[position] ?? ''
  const members = parseCard(text)
  const card = readCard(members)
  if (!card) return

  const stamp = serverTimeStamp()
  const keys = CARD_SESSION_KEYS[card.tipo]
  try {
    // The server time moves only with each poll, so two edits can get the same stamp.
    const otherList = list === 'LOCALCARDS' ? 'QRCODECARDS' : 'LOCALCARDS'
    storeCards(otherList, service(otherList).map(withoutEditStamp))
    const cards = service(list).map(withoutEditStamp)
    cards[position] = withEditStamp(text, stamp)
    storeCards(list, cards)

    cleanSession()
    sessionStorage.setItem(keys.replay, members?.idEdit ? text : withEditStamp(text, stamp))
    sessionStorage.setItem(keys.edit, String(stamp))
  } catch (error) {
    return errorPopUp(error)
  }
  BUS.emit('OPEN-DEEP-LINK', sectionKeyOf(card))
}
