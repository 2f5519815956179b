import { DRAW_TYPES, type DrawType } from '@/services/games/drawTypes'

/** How a summary names one draw type of the slip. */
export interface DrawLine {
  tipoGiocata: DrawType
  tipoGiocataImp: string
  /** When it is drawn. */
  dataImp?: string
  order: number
}

/** The summaries write "5 minuti" with a small letter, unlike the options. */
export const SUMMARY_LABELS = {
  FREQUENTE: '5 minuti',
  MARBO: 'Legata al Marbo',
  IMMEDIATA: 'Immediata',
} as const satisfies Record<DrawType, string>

export function drawLine(type: DrawType): DrawLine {
  return {
    tipoGiocata: type,
    tipoGiocataImp: SUMMARY_LABELS[type],
    order: DRAW_TYPES.indexOf(type) + 1,
  }
}

export function byOrder(one: DrawLine, other: DrawLine): number {
  return one.order - other.order
}
