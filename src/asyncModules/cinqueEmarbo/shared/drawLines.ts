import { timeConverter_HHmm } from '@/core/utils/dates'

export interface PlayedDraws {
  /** The day of the first draw, DD/MM/YYYY. */
  concorsoInizialeImp: string
  /** The moment of the first draw. */
  dataIniziale: number
  numeroAbbonamenti: number
  tipoAbbonamento: number
}

/** Which draws a slip is for, line by line. */
export function drawLines(draws: PlayedDraws): string[] {
  const { concorsoInizialeImp: day, numeroAbbonamenti, tipoAbbonamento } = draws
  const time = `Ore ${timeConverter_HHmm(draws.dataIniziale)}`
  if (numeroAbbonamenti <= 1) return [day, time]

  const count = `per ${numeroAbbonamenti} Estrazioni`
  return tipoAbbonamento ? [`Dal ${day}`, count, `delle ${time}`] : [`Dal ${day} - ${time}`, count]
}
