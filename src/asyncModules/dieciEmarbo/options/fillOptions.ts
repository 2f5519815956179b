import type { DieciEMarboCard } from '@/services/cart/savedCard'
import { DRAW_TYPES, type DrawType } from '@/services/games/drawTypes'
import { emitGame } from '../engine/gameEvents'
import type { CountKind } from '../inputKeyboards/keypadRequests'
import { COUNT_KINDS, countKindsOf } from './choices/countKinds'

/** The choices that a card makes as the player would, tracking included. */
interface SlipControls {
  setGongNumber: (number: number) => void
  switchDraw: (type: DrawType) => void
  setCount: (kind: CountKind, count: number) => void
}

/** Gives the slip a card's options. The slip must be empty: most events switch, they don't set. */
export function fillOptions(card: DieciEMarboCard, controls: SlipControls): void {
  emitGame('viewEmit_10emarbo_ChangeAmount', card.importo ?? 0)
  if (card.numeroGong) controls.setGongNumber(card.numeroGong)

  // The card of a Vudeva Riv receipt has both flags.
  if (card.doppioOro) emitGame('viewEmit_10emarbo_ChangeSecondSpecialNumber')
  else if (card.numeroSpeciale) emitGame('viewEmit_10emarbo_ChangeSpecialNumber')

  let extraCents = 0
  for (const type of Object.keys(card.estrazioni).filter(isDrawType)) {
    const draw = card.estrazioni[type]
    if (!draw?.selezionata) continue
    controls.switchDraw(type)

    const countOf = (kind: CountKind) => draw[COUNT_KINDS[kind].cardField] ?? 1
    const kind = countKindsOf(type).find((one) => countOf(one) > 1)
    if (kind) controls.setCount(kind, countOf(kind))

    const { importoOvertime = 0 } = draw
    if (importoOvertime > 0) extraCents = importoOvertime
  }

  if (extraCents === 0) return
  emitGame('viewEmit_10emarbo_ChangeOvertimeSelected')
  emitGame('viewEmit_10emarbo_ChangeAmountOvertime', extraCents)
}

function isDrawType(key: string): key is DrawType {
  return DRAW_TYPES.some((type) => type === key)
}
