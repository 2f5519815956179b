import { timeConverter_HHmm } from '@/core/utils/dates'

export interface PlayedDraws {
  /** The day of the first draw, DD/MM/YYYY. */
  concorsoInizialeImp?: string
  /** The moment of the first draw. */
  dataIniziale?: number
  numeroAbbonamenti: number
  tipoAbbonamento: number
}

/** Which draws a slip is for, line by line, as far as the service has said it. */
export function drawLines(draws: PlayedDraws): string[] {
  const { concorsoInizialeImp: day, dataIniziale, numeroAbbonamenti, tipoAbbonamento } = draws
  const time = dataIniziale ? `Ore ${timeConverter_HHmm(dataIniziale)}` : ''
  const count = numeroAbbonamenti > 1 ? `per ${numeroAbbonamenti} Estrazioni` : ''
  if (!day || !time || !count) return [day ?? '', time, count].filter(Boolean)
  return tipoAbbonamento ? [`Dal ${day}`, count, `delle ${time}`] : [`Dal ${day} - ${time}`, count]
}
