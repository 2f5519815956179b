/** A play on its way to a card text. */
export interface GameCardEnvelope {
  /** A card's `tipo`, or the game as a receipt names it. */
  typeGame: 'DIECIEMARBO' | 'MARBO' | 'CINQUEEMARBO' | '10EMARBO' | 'MARBOPIU' | 'DORABELLA'
  origin:
    | 'confirm'
    | 'estrazioneFrequenteDetail'
    | 'estrazioneImmediataDetail'
    | 'estrazioneCinqueEmarbo'
    | 'verificaVincite'
  /** In the layout of its origin. */
  card: object
}

/** A play of any layout, read member by member. */
export type Play = Record<string, unknown>
