import { toEuro } from '@/core/displayFilters'
import { filtraStringaImportoConDecimali } from '@/core/utils/amounts'
import type { KeypadKey } from './keys'

/** What an empty amount reads. */
const flagEmpty = '-'

export interface TypedAmount {
  /** Euro, with a comma. */
  readonly amountEuroTxt: string
  /** The next digit or comma starts a new amount. Erasing does not end that. */
  readonly firstRun: boolean
}

/** The amount that a keypad opens with. */
export function openedAmount(cents: number): TypedAmount {
  return { amountEuroTxt: cents ? toEuro(cents) : flagEmpty, firstRun: true }
}

/** An amount picked from a row. Its decimals are full, so digits are dropped until one is erased. */
export function pickedAmount(cents: number): TypedAmount {
  return { ...openedAmount(cents), firstRun: false }
}

export function amountAfterKey(amount: TypedAmount, key: KeypadKey): TypedAmount {
  const { amountEuroTxt, firstRun } = amount
  if (key === 'DELETE') return { amountEuroTxt: amountEuroTxt.slice(0, -1) || flagEmpty, firstRun }
  const before = firstRun ? flagEmpty : amountEuroTxt
  const after = filtraStringaImportoConDecimali(before, String(key), flagEmpty)
  return { amountEuroTxt: after || flagEmpty, firstRun: false }
}

export function centsOf({ amountEuroTxt }: TypedAmount): number {
  const euro = Number(amountEuroTxt.replaceAll('.', '').replace(',', '.'))
  return Math.round(euro * 100) || 0
}
