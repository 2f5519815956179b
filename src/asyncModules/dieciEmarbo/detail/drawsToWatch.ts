import type { AmountsAnswer } from '@/services/games/dieciEmarbo/boughtSlip'

interface DrawsToWatch {
  hasFrequent: boolean
  hasImmediate: boolean
  /** The draw that the subtitle speaks of; with the five-minute draw there is none. */
  announced: 'MARBO' | 'IMMEDIATA' | null
  /** The daily numbers of the five-minute draws. They do not begin again at midnight. */
  listExtration: number[]
}

export function drawsToWatch(importi: AmountsAnswer['importi']): DrawsToWatch {
  const { FREQUENTE } = importi
  const hasImmediate = Boolean(importi.IMMEDIATA?.selezionata)
  if (!FREQUENTE?.selezionata) {
    const announced = (['MARBO', 'IMMEDIATA'] as const).find((type) => importi[type]?.selezionata)
    return { hasFrequent: false, hasImmediate, announced: announced ?? null, listExtration: [] }
  }

  const first = Number(FREQUENTE.progressivoGiornalieroInizio)
  const length = FREQUENTE.numeroAbbonamenti || 1
  const listExtration = Array.from({ length }, (_, index) => first + index)
  return { hasFrequent: true, hasImmediate, announced: null, listExtration }
}
