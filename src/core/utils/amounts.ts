/** 1234.5 gives 1.234,50 */
export function inEuro(euro: number | string): string {
  return inItalian(Number(euro), 2)
}

/** By hand: the browser's own format takes so long to make that it held up the opening of a game. */
export function inItalian(amount: number, decimalCount: number): string {
  const [whole = '', decimals] = amount.toFixed(decimalCount).split('.')
  const grouped = whole.replace(/\B(?=(\d{3})+$)/g, '.')
  return decimals ? `${grouped},${decimals}` : grouped
}

/** The whole euro of the amount, cut off: 1234.5 gives 1.234 */
export function inEuroNoCentesimi(euro: number | string): string {
  return inEuro(euro).slice(0, -',00'.length)
}

/**
 * The text of an amount field after a key: at most three digits before the comma and two behind it.
 * `extraCharacters` may stand in the field besides, such as the "-" of an empty one.
 */
export function filtraStringaImportoConDecimali(
  currentText: string,
  key: string,
  extraCharacters = '',
): string {
  const allowed = (text: string) =>
    [...text].filter((character) => `0123456789 ,${extraCharacters}`.includes(character)).join('')

  const opensDecimals = currentText === '0' && key !== ','
  let text = allowed(opensDecimals ? '0,' : currentText) + allowed(key)

  const startsAgain = !text.includes(',') && (text.length === 4 || text.length === 5)
  if (startsAgain) text = allowed(key)

  text = text
    .replace(/^ *- */, '')
    .replace(/^ *, */, '')
    .replace(/,+/g, ',')

  const firstComma = text.indexOf(',')
  const lastComma = text.lastIndexOf(',')
  if (lastComma > firstComma) text = text.slice(0, lastComma) + text.slice(lastComma + 1)

  const decimals = firstComma < 0 ? 0 : text.length - firstComma - 1
  return decimals === 3 ? text.slice(0, -1) : text
}

/** The whole number that the digits and points of a text make. */
export function onlyNumber(text: string, length = text.length): number {
  return Math.floor(Number(text.slice(0, length).replace(/[^\d.]/g, '')))
}

/** The number with its digits in reverse order: 12 gives 21, 10 gives 1. */
export function numeroVertibile(wholeNumber: number): number {
  return Number([...String(wholeNumber)].reverse().join(''))
}
