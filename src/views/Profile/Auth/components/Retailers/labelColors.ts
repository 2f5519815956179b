/** A label's configured background with the text colour that reads on it. */
export function labelColors(background: string | undefined) {
  const [red, green, blue] = (
    /^#([\da-f]{2})([\da-f]{2})([\da-f]{2})$/i.exec(background ?? '') ?? []
  )
    .slice(1)
    .map((part) => parseInt(part, 16))
  if (red === undefined || green === undefined || blue === undefined) {
    return { background: background || 'var(--light)', color: 'var(--ink)' }
  }
  const brightness = (red * 299 + green * 587 + blue * 114) / 1000
  return { background, color: brightness > 128 ? 'var(--ink)' : '#fff' }
}
