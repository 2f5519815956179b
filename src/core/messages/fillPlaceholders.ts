const MARKUP_ESCAPES: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
}

export function escapeMarkup(text: string): string {
  return text.replace(/[&<>"']/g, (character) => MARKUP_ESCAPES[character] ?? character)
}

/**
 * Puts one value into each "%@", in order. A placeholder without a value stays, a value too many is
 * ignored, and a "%@" inside a value is text like any other.
 *
 * Values are escaped for markup, since they come from services and most texts are shown as markup.
 * For other texts pass `String` (plain text) or `encodeURIComponent` (addresses).
 */
export function fillPlaceholders(
  text: string,
  values: readonly unknown[],
  encode: (value: string) => string = escapeMarkup,
): string {
  let next = 0
  return text.replace(/%@/g, (placeholder) =>
    next < values.length ? encode(String(values[next++] ?? '')) : placeholder,
  )
}
