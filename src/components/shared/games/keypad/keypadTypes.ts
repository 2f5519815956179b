/** A value that one tap puts in the place of what was typed. */
export interface QuickValue {
  value: number
  label: string
  isMarked?: boolean
}

export interface KeypadIds {
  headline?: string
  value?: string
  quickRow?: string
  keys?: string
}
