import type { PlayMode } from '@/services/games/dorabella/giocata'
import { MODE_LABELS } from '../shared/modeLabels'

/** What both results say first about their slip. */
export function modeFacts(mode: PlayMode) {
  return { 'Tipo di gioco': 'DoraBELLA', Tipologia: MODE_LABELS[mode] }
}
