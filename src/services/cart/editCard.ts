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

/** The server time moves only with each poll, so two edits would get the same stamp. */
function newStamp(): number {
  const cards = [...service('LOCALCARDS'), ...service('QRCODECARDS')]
  const stamps = cards.map((text) => Number(parseCard(text)?.idEdit))
  let stamp = serverTimeStamp()
  while (stamps.includes(stamp)) stamp += 1
  return stamp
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

  const keys = CARD_SESSION_KEYS[card.tipo]
  // Another tab may be editing the same card.
  const stamped = members?.idEdit ? text : withEditStamp(text, newStamp())
  try {
    storeCards(
      list,
      service(list).map((other, index) => (index === position ? stamped : other)),
    )
    cleanSession()
    sessionStorage.setItem(keys.replay, stamped)
    sessionStorage.setItem(keys.edit, String(parseCard(stamped)?.idEdit))
  } catch (error) {
    return errorPopUp(error)
  }
  BUS.emit('OPEN-DEEP-LINK', sectionKeyOf(card))
}
