import { inEuro, inItalian } from '../utils/amounts'

/** 123456 cents give 1.234,56 */
export function toEuro(cents: number): string {
  return inEuro(cents / 100)
}

export function Euro(euro: number): string {
  return `€ ${inEuro(euro)}`
}

/** An editable field: `read` shows its number, `write` takes the typed text. */
export const currencyDisplay = {
  read: (amount: number) => `$${amount.toFixed(2)}`,
  write(typed: string): number {
    const amount = Number(typed.replace(/[^\d.]/g, ''))
    return Number.isNaN(amount) ? 0 : Number(amount.toFixed(2))
  },
}

/** 1234.5 euro give 1.235 */
export function toEuroNoCent(euro: number): string {
  return inItalian(euro, 0)
}

export function toEuroNoCentFormat(cents: number): string {
  return toEuroNoCent(cents / 100)
}

/** The shortest writing: 150 cents give 1,5 and 123456 give 1234,56 */
export function formatEuroNoCent(cents: number): string {
  return String(cents / 100).replace('.', ',')
}

/** 150 cents give 1,5 € */
export function shortEuro(cents: number): string {
  return `${formatEuroNoCent(cents)} €`
}

/** 150000 cents give 1500, but 150050 give 1.500,50 */
export function toEuroFormatNoCent(cents: number): string {
  return cents % 100 === 0 ? String(cents / 100) : toEuro(cents)
}

/** A top prize: "2 MILIONI", "1,500 MILIONE", "1.234,50 €". */
export function toEuroWinNowGame(cents: number): string {
  const euro = cents / 100
  if (euro < 1_000_000) {
    return `${Number.isInteger(euro) ? toEuroNoCent(euro) : inEuro(euro)} €`
  }
  const millions = Number((euro / 1_000_000).toFixed(3))
  const written = Number.isInteger(millions) ? millions : millions.toFixed(3).replace('.', ',')
  return `${written} ${millions < 2 ? 'MILIONE' : 'MILIONI'}`
}
