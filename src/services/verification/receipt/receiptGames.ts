import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { isSwitchedOff } from '@/services/navigation/isSwitchedOff'
import type { GameKey, ReceiptVerifyResponse } from './receiptAnswer'

export interface ReceiptGameChoice {
  id: 'dieciEmarbo' | '5eMarbo' | 'marbo'
  label: string
  /** What the bar-code service calls the game. */
  tipoModalita: 'DIECI_MARBO' | 'DORABELLA' | 'MARBO'
  key: GameKey
}

/** A bar code does not tell its game: the player chooses, in this order. */
export const RECEIPT_GAMES: readonly ReceiptGameChoice[] = [
  { id: 'dieciEmarbo', label: '10eMarbo', tipoModalita: 'DIECI_MARBO', key: '10EMARBO' },
  { id: '5eMarbo', label: 'Dorabella', tipoModalita: 'DORABELLA', key: 'DORABELLA' },
  { id: 'marbo', label: 'Marbo', tipoModalita: 'MARBO', key: 'MARBO' },
]

/** Shorter codes are certainly incomplete. */
export const SHORTEST_RECEIPT_CODE = 14

/** The group of an answer's `tipo` in the message file, the banners and the promotions. */
export function gameKeyOf(tipo: string): string {
  return tipo === '10EMARBO_MULTIBET' ? '10EMARBO' : tipo
}

/** The operator can switch off the verification of a single game. */
export function isGameDisabled(
  gameKey: string,
  deepLinksMap: RemoteConfiguration['deepLinksMap'],
): boolean {
  return isSwitchedOff(deepLinksMap?.scansionaRicevuta?.[`disabled_${gameKey}`])
}

type ReplayDeepLink = 'Marbo' | 'MarboPiu' | '10eMarbo' | 'Dorabella'

/** Where "GIOCA DI NUOVO" leads; nowhere for a game that we don't know. */
export function replayDeepLink(answer: ReceiptVerifyResponse): ReplayDeepLink | undefined {
  switch (answer.tipo as string) {
    case 'MARBO':
      return answer.MARBO?.tipoGiocataPromozionale ? 'MarboPiu' : 'Marbo'
    case 'MARBOPIU':
      return 'MarboPiu'
    case '10EMARBO':
    case '10EMARBO_MULTIBET':
      return '10eMarbo'
    case 'DORABELLA':
    case 'CINQUEEMARBO':
      return 'Dorabella'
  }
}
