import { DRAW_TYPES, SUMMARY_LABELS, type DrawType } from '@/services/games/drawTypes'

/** How a summary names one draw type of the slip. */
export interface DrawLine {
  tipoGiocata: DrawType
  tipoGiocataImp: string
  /** When it is drawn. */
  dataImp?: string
  order: number
}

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
