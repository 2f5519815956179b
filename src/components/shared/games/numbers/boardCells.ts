export interface BoardCell {
  number: number
  selected: boolean
  enabled: boolean
}

const COLUMNS = 10

/** The cells from 1 to `count`, for a board that no engine keeps. */
export function boardCells(count: number, chosen: readonly number[]): BoardCell[] {
  return Array.from({ length: count }, (_, index) => ({
    number: index + 1,
    selected: chosen.includes(index + 1),
    enabled: true,
  }))
}

/** Where a key leads from a cell; undefined for a key that is not the board's. */
export function indexAfterKey(key: string, index: number, count: number): number | undefined {
  const rowStart = index - (index % COLUMNS)
  const targets: Record<string, number> = {
    ArrowLeft: index - 1,
    ArrowRight: index + 1,
    ArrowUp: index - COLUMNS,
    ArrowDown: index + COLUMNS,
    Home: rowStart,
    End: Math.min(rowStart + COLUMNS, count) - 1,
  }
  const target = targets[key]
  if (target === undefined) return undefined
  return target >= 0 && target < count ? target : index
}
