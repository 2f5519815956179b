/** Shared by all cards of one list, of which at most one is expanded. */
export interface ToggleInfo {
  indexExpand: number
  open: boolean
}

/** Changes the record in place. */
export function toggleCard(toggleInfo: ToggleInfo, index: number): void {
  toggleInfo.open = toggleInfo.indexExpand !== index || !toggleInfo.open
  toggleInfo.indexExpand = index
}
