/** One line of what a slip may bring. */
export interface WinLine {
  lead: string
  /** In bold. */
  win: string
  tail: string
}

export function winLine(win: string, tail: string, lead = 'Vincita'): WinLine {
  return { lead, win, tail }
}
