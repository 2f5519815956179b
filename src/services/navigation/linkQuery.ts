import { ACTION_TYPES, type ActionType } from '@/core/constants'

/**
 * The values that a link carries on. The router encodes what stays in the app; in an outside address
 * a "&" would begin another value, and a "#" end them all.
 */
export function linkQuery(
  type: ActionType,
  values: Record<string, string>,
): Record<string, string> {
  if (type !== ACTION_TYPES.OPENLINKEXT) return values
  const encoded = Object.entries(values).map(([name, value]) => [name, encodeURIComponent(value)])
  return Object.fromEntries(encoded) as Record<string, string>
}
