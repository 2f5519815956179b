import { readList } from '@/core/draws/drawAnswers'
import { ZEVO_SERVICES } from '@/core/endpoints'
import { askGameService } from '@/core/http/askGameService'
import { isRecord } from '@/core/isRecord'
import { isSuccess, readGameAnswer } from '../gameRequests'

const ENDPOINTS = {
  integrali: 'SVILUPPO_SISTEMA_INTEGRALE',
  ridotti: 'SVILUPPO_SISTEMA_RIDOTTO',
} as const

export type SystemKind = keyof typeof ENDPOINTS

export interface DorabellaSystem {
  numeri?: number[]
  overtimeSelezionato?: boolean
  importoOvertime?: number
  /** How many combinations the system generates. */
  numeroCinquine?: number
}

export interface Combination {
  posizione: number
  numeri: number[]
  overtimeSelezionato: boolean
}

export interface SystemDevelopment {
  overtimeSelezionato: boolean
  cinquine: Combination[]
}

/**
 * All combinations of a system, in one page, or the word with which the service refuses. Rejects
 * when no readable answer comes, and shows nothing.
 */
export async function developSystem(
  kind: SystemKind,
  { numeri, overtimeSelezionato = false, importoOvertime = 0, numeroCinquine }: DorabellaSystem,
): Promise<SystemDevelopment | { refusal: string | null }> {
  const answer = readGameAnswer(
    await askGameService(ZEVO_SERVICES.CINQUEEMARBO[ENDPOINTS[kind]], {
      numeri,
      overtimeSelezionato,
      importoOvertime,
      paginazione: { index: 0, group: numeroCinquine, records: 0 },
    }),
  )
  if (!isSuccess(answer)) return { refusal: answer.messaggio }
  return {
    overtimeSelezionato: answer.overtimeSelezionato === true,
    cinquine: readList(answer, 'cinquine').map(readCombination),
  }
}

/** Keeps the members that it doesn't know: a purchase sends the combinations back. */
function readCombination(entry: unknown): Combination {
  if (!isRecord(entry) || typeof entry.posizione !== 'number') {
    throw new TypeError('a combination has no position')
  }
  return {
    ...entry,
    posizione: entry.posizione,
    numeri: readList(entry, 'numeri').map(Number),
    overtimeSelezionato: entry.overtimeSelezionato === true,
  }
}
