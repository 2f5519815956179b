import { readonly, ref, shallowReadonly, shallowRef } from 'vue'
import { BUS } from '@/core/events/viewBus'
import type { KeypadKey } from '@/services/games/typing/keys'
import {
  amountAfterKey,
  centsOf,
  openedAmount,
  pickedAmount,
  type TypedAmount,
} from '@/services/games/typing/typedAmount'
import { emitGame } from '../engine/gameEvents'
import { isPositional, type Bet } from '../engine/options/bets'

export interface StakeDraft {
  /** The engine's own record. It learns of the draft only when that is confirmed. */
  readonly bet: Bet
  readonly amount: TypedAmount
  /** The chosen ones of the Estratto determinato, 1 to 5. */
  readonly positions: readonly number[]
}

/** The stake that the player is typing. It is kept after the end: its sheet still slides out. */
export function useStakeDraft() {
  const draft = shallowRef<StakeDraft>()
  const isOpen = ref(false)

  function open(bet: Bet) {
    const chosen = isPositional(bet) ? bet.sorti.filter(({ selected }) => selected) : []
    draft.value = {
      bet,
      amount: openedAmount(bet.value),
      positions: chosen.map(({ name }) => name),
    }
    isOpen.value = true
  }

  function close() {
    isOpen.value = false
  }

  function change(changes: (current: StakeDraft) => Partial<StakeDraft>) {
    if (isOpen.value && draft.value) draft.value = { ...draft.value, ...changes(draft.value) }
  }

  function press(key: KeypadKey) {
    change(({ amount }) => ({ amount: amountAfterKey(amount, key) }))
  }

  function togglePosition(position: number) {
    change(({ positions }) => ({
      positions: positions.includes(position)
        ? positions.filter((one) => one !== position)
        : [...positions, position],
    }))
  }

  function pick(cents: number) {
    change(() => ({ amount: pickedAmount(cents) }))
    confirm()
  }

  /** A stake that the engine refuses leaves the sheet open, to be mended. */
  function confirm() {
    if (!isOpen.value || !draft.value) return
    const { bet, amount } = draft.value
    const value = centsOf(amount)
    if (isPositional(bet)) {
      if (value === 0) change(() => ({ amount: pickedAmount(0), positions: [] }))
      const { positions } = draft.value
      for (const position of bet.sorti) position.selected = positions.includes(position.name)
    }
    emitGame('viewEmit_marbo_changeSorteValue', { sorte: bet, value }, (isValid) => {
      BUS.emit('CURRENT-SORTE-UPDATE', bet)
      if (isValid) close()
    })
  }

  return {
    draft: shallowReadonly(draft),
    isOpen: readonly(isOpen),
    open,
    close,
    press,
    togglePosition,
    pick,
    confirm,
  }
}
