/** The draws that a 10eMarbo slip can take part in, in the order of every record. */
export const DRAW_TYPES = ['FREQUENTE', 'MARBO', 'IMMEDIATA'] as const

export type DrawType = (typeof DRAW_TYPES)[number]

/** As the game's screens name them. */
export const DRAW_TYPE_LABELS = {
  FREQUENTE: '5 Minuti',
  MARBO: 'Legata al Marbo',
  IMMEDIATA: 'Immediata',
} as const satisfies Record<DrawType, string>

/** Summaries and saved cards write "5 minuti" with a small letter, unlike the options. */
export const SUMMARY_LABELS = {
  FREQUENTE: '5 minuti',
  MARBO: 'Legata al Marbo',
  IMMEDIATA: 'Immediata',
} as const satisfies Record<DrawType, string>
