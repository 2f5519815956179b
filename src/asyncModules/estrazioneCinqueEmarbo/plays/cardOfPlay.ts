import type { SavedCard } from '@/services/cart/savedCard'
import { buildEndConvertToStrCard } from '@/services/games/cards/buildEndConvertToStrCard'
import type { DorabellaPlay } from './dorabellaPlays'
import { kindOf } from './playKinds'

/** The play as a card, to keep or to play again; null for a kind that this app does not know. */
export function cardOfPlay(play: DorabellaPlay): SavedCard | null {
  const kind = kindOf(play)
  if (!kind) return null
  return buildEndConvertToStrCard({
    typeGame: 'CINQUEEMARBO',
    origin: 'estrazioneCinqueEmarbo',
    card: {
      tipoModalita: play.tipoModalita,
      multiple: play.numeroMultiple,
      abbonamenti: play.numeroAbbonamenti,
      ...kind.card(play),
    },
  })
}
