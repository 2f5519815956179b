/**
 * The value of a stored text. Undefined when nothing is stored, and for a text that a full storage
 * has cut short or an old version left damaged.
 */
export function readJson(text: string | null | undefined): unknown {
  if (!text) return undefined
  try {
    return JSON.parse(text) as unknown
  } catch {
    return undefined
  }
}
