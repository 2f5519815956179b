import type { ReceiptGame } from '@/services/verification/receipt/receiptAnswer'

export interface ReceiptFrame {
  title: string
  /** Gives everything inside the colours of the game. */
  theme?: string
}

const TEN_MARBO: ReceiptFrame = { title: 'Estrazione 10eMarbo', theme: 'is-10emarbo' }

const FRAMES: Record<ReceiptGame, ReceiptFrame> = {
  MARBO: { title: 'Estrazione Marbo', theme: 'is-marbo' },
  MARBOPIU: { title: 'Estrazione Marbo Più', theme: 'is-marbo' },
  '10EMARBO': TEN_MARBO,
  '10EMARBO_MULTIBET': TEN_MARBO,
  DORABELLA: { title: 'Estrazione Dorabella', theme: 'is-dorabella' },
}

/** A receipt of a game that we don't know has an outcome all the same. */
export const UNKNOWN_GAME: ReceiptFrame = { title: 'Estrazione' }

export function frameOf(tipo: string): ReceiptFrame {
  return Object.hasOwn(FRAMES, tipo) ? FRAMES[tipo as ReceiptGame] : UNKNOWN_GAME
}
