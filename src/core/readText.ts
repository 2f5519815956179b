/**
 * Nothing is converted: 12 gives an empty text, not "12".
 */
export function readText(value: unknown): string {
  return typeof value === 'string' ? value : ''
}
