/** Row by row, three to a row. */
export const KEYPAD_KEYS = [1, 2, 3, 4, 5, 6, 7, 8, 9, ',', 0, 'DELETE'] as const

export type KeypadKey = (typeof KEYPAD_KEYS)[number]

/** The keypad's key for one of a real keyboard, whose number block may have a point. */
export function keypadKeyOf(event: KeyboardEvent): KeypadKey | undefined {
  const { key, ctrlKey, metaKey, altKey } = event
  if (ctrlKey || metaKey || altKey) return undefined
  if (key === 'Backspace') return 'DELETE'
  if (key === '.') return ','
  return KEYPAD_KEYS.find((known) => String(known) === key)
}
