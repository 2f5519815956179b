import type { PlayMode } from '@/services/games/dorabella/giocata'

/** The "Tipologia" of a slip. */
export const MODE_LABELS = {
  CLASSICA: 'Giocata singola',
  PLURIMA: 'Giocata plurima',
  SISTEMA_INTEGRALE: 'Sistema integrale',
  SISTEMA_RIDOTTO: 'Sistema ridotto',
} as const satisfies Record<PlayMode, string>
