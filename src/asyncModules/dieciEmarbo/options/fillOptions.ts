import type { DieciEMarboCard } from '@/services/cart/savedCard'
import { DRAW_TYPE_LABELS, DRAW_TYPES, type DrawType } from '@/services/games/drawTypes'
import { emitGame } from '../engine/gameEvents'
import { DRAW_OPTIONS, type OptionsRecord } from '../engine/options/optionsRecord'
import type { CountKind } from '../inputKeyboards/keypadRequests'
import { COUNT_KINDS, countKindsOf } from './choices/countKinds'

type CardDraw = NonNullable<DieciEMarboCard['estrazioni'][DrawType]>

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

    const count = countOf(draw, type)
    if (count) controls.setCount(count.kind, count.value)

    const { importoOvertime = 0 } = draw
    if (importoOvertime > 0) extraCents = importoOvertime
  }

  if (extraCents === 0) return
  emitGame('viewEmit_10emarbo_ChangeOvertimeSelected')
  emitGame('viewEmit_10emarbo_ChangeAmountOvertime', extraCents)
}

/** What the filled slip lacks of the card. EXTRA is not among it: the slip's own check names that. */
export function leftOut(card: DieciEMarboCard, options: Readonly<OptionsRecord>): string[] {
  const names: string[] = []
  if (card.doppioOro && !options.secondSpecialNumber) names.push('Vudeva Riv')
  else if (card.numeroSpeciale && !options.specialNumber) names.push('Zevoro Rez')
  if (card.numeroGong && !options.gongNumber) names.push('GONG')

  for (const type of DRAW_TYPES) {
    const draw = card.estrazioni[type]
    if (!draw?.selezionata) continue
    const count = countOf(draw, type)
    if (!options[DRAW_OPTIONS[type].selected]) names.push(DRAW_TYPE_LABELS[type])
    else if (count && options[count.kind] !== count.value) {
      names.push(`${count.value} ${COUNT_KINDS[count.kind].keypadWord} (${DRAW_TYPE_LABELS[type]})`)
    }
  }
  return names
}

/** Of subscriptions and multiples a slip has one kind. Undefined for a single draw. */
function countOf(draw: CardDraw, type: DrawType) {
  return countKindsOf(type)
    .map((kind) => ({ kind, value: draw[COUNT_KINDS[kind].cardField] ?? 1 }))
    .find(({ value }) => value > 1)
}

function isDrawType(key: string): key is DrawType {
  return DRAW_TYPES.some((type) => type === key)
}
