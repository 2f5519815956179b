import { CARD_SESSION_KEYS, parseCard } from '@/services/cart/savedCard'
import { isSystem, type CardKind } from '@/services/games/dorabella/giocata'

const DEEP_LINK_KEY = 'DEEPLINK_CINQUEEMARBO'

/** The kind that a waiting card, or else a deep link, asks for. The link is used up; the card stays. */
export function takeAskedKind(): CardKind | undefined {
  const link = parseCard(sessionStorage.getItem(DEEP_LINK_KEY))
  sessionStorage.removeItem(DEEP_LINK_KEY)
  const asking = parseCard(sessionStorage.getItem(CARD_SESSION_KEYS.CINQUEEMARBO.replay)) ?? link
  if (!asking) return undefined
  // A single play, "CLASSICA", is filled in as a PLURIMA slip.
  return isSystem(asking.tipoModalita) ? asking.tipoModalita : 'PLURIMA'
}
