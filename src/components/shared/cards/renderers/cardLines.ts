import { toEuro } from '@/core/displayFilters'

export interface CardLine {
  name: string
  value: string
}

export function euroText(cents: number): string {
  return `${toEuro(cents)} €`
}

/** One draw, or one slip, goes without saying. */
export function countLine(name: string, count: number, unit: string): CardLine[] {
  return count > 1 ? [{ name, value: `${count} ${unit}` }] : []
}
