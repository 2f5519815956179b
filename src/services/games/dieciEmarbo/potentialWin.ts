import { logInfo } from '@/core/Logger'

// Amounts are cents.

interface PotentialWinInput {
  numeriSelezionati: readonly number[]
  importoBase: number
  /** The base stake times the draws. */
  importoTotale: number
  estrazioneFrequenteSelezionata: boolean
  estrazioneMarboSelezionata: boolean
  estrazioneImmediataSelezionata: boolean
  /** These three count the draws, whether they are subscriptions or multiples. */
  estrazioneFrequenteMultiple: number
  estrazioneMarboMultiple: number
  estrazioneImmediataAbbonamenti: number
  /** The game offers Zevoro Rez. */
  numeroSpecialeAttivo: boolean
  /** True with Vudeva Riv, too. */
  numeroSpecialeSelezionato: boolean
  numeroSpecialeDoppioSelezionato: boolean
  importoOvertime: number
  numeroGong: number | null
  moltiplicatoreGong: number | null
}

export interface PotentialWin {
  esito: string
  min: number
  max: number
  minOvertime: number
  maxOvertime: number
  maxGong: number
  maxPiuMinVincita: number
  msgNS: string
}

interface PotentialWinCalculator {
  calcola(input: PotentialWinInput): PotentialWin
}

declare global {
  /** Downloaded at the start, and nobody waits for it. */
  var calcoloMinMax10eMarbo: PotentialWinCalculator | undefined
}

/** The calculator's answer as it comes; undefined when the calculator is missing or has failed. */
export function calculatePotentialWin(
  input: PotentialWinInput,
  caller: string,
): PotentialWin | undefined {
  try {
    if (!globalThis.calcoloMinMax10eMarbo) throw new TypeError('the calculator is missing')
    return globalThis.calcoloMinMax10eMarbo.calcola(input)
  } catch (error) {
    logInfo(caller, 'no potential win', error)
    return undefined
  }
}
