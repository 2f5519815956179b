import { isRecord } from '../isRecord'
import { readText } from '../readText'

/** Kept, and sent back, as the server gave it. */
export type ServerKey = number | string

/** A five-minute draw of 10eMarbo. Not yet held, it has no numbers. */
export interface FrequentDraw {
  numeri: number[]
  numeriOvertime: number[]
  progressivoGiornaliero?: number
  numeroSpecialeEstratto?: number
  doppioOroEstratto?: number
  numeroGongEstratto?: number
  dataRaccolta: ServerKey | null
  concorsoSpeciale: boolean
}

/** As the live show knows it. */
export interface PresentedDraw extends FrequentDraw {
  /** What the presentation has not revealed yet; empty once it is over. */
  numeriDaEstrarre: number[]
}

/** Varur Ezaz, the hours of special draws. */
export interface SpecialDrawHours {
  HHAbilitato: boolean
  /** HH:mm */
  HHOraInizio: string
  HHOraFine: string
}

export function readFrequentCountdown(answer: unknown) {
  const record = readAccepted(answer)
  return {
    seconds: readNumber(record, 'secondiProssimaRaccoltaFrequente'),
    drawDay: readKey(record, 'dataRaccolta'),
    drawNumber: readNumber(record, 'progressivoGiornaliero'),
  }
}

export function readFrequentDraws(answer: unknown): PresentedDraw[] {
  return readList(readAccepted(answer), 'raccolteFrequenti').map((draw) => {
    if (!isRecord(draw)) throw new TypeError('raccolteFrequenti holds something else than draws')
    return {
      ...draw,
      numeri: readNumbers(draw.numeri),
      numeriDaEstrarre: readNumbers(draw.numeriDaEstrarre),
      numeriOvertime: readNumbers(draw.numeriOvertime),
      progressivoGiornaliero: optionalNumber(draw.progressivoGiornaliero),
      numeroSpecialeEstratto: optionalNumber(draw.numeroSpecialeEstratto),
      doppioOroEstratto: optionalNumber(draw.doppioOroEstratto),
      numeroGongEstratto: optionalNumber(draw.numeroGongEstratto),
      dataRaccolta: readKey(draw, 'dataRaccolta'),
      concorsoSpeciale: draw.concorsoSpeciale === true,
    }
  })
}

export function readSpecialDrawHours(answer: unknown) {
  const record = readAccepted(answer)
  const hours = record.concorsiSpeciali
  return {
    serverMs: readNumber(record, 'timeStampServer'),
    hours: isRecord(hours)
      ? {
          ...hours,
          HHAbilitato: hours.HHAbilitato === true,
          HHOraInizio: readText(hours.HHOraInizio),
          HHOraFine: readText(hours.HHOraFine),
        }
      : null,
  }
}

export function readDorabellaDraw(answer: unknown) {
  const record = readAccepted(answer)
  if (record.messaggio) throw new TypeError('a message came in place of the draw')
  return {
    serverMs: readNumber(record, 'timeStamp'),
    startMs: readNumber(record, 'orarioInizioEstrazione'),
    minutes: readNumber(record, 'durataEstrazione'),
    drawCode: readKey(record, 'codDgConcorso'),
    drawNumber: readKey(record, 'progGiornaliero'),
  }
}

export function readNextDorabellaStart(answer: unknown): number {
  return readNumber(readAccepted(answer), 'orarioInizioEstrazione')
}

export function readNextMarboDraw(answer: unknown) {
  const record = readAccepted(answer)
  const { primaRiga, secondaRiga } = record
  if (typeof primaRiga !== 'string' || typeof secondaRiga !== 'string') {
    throw new TypeError('primaRiga or secondaRiga is no text')
  }
  return { text: `${primaRiga} ${secondaRiga}`, startMs: readNumber(record, 'data') }
}

/** The record of an answer in which the service did what it was asked. */
export function readAccepted(answer: unknown): Record<string, unknown> {
  if (!isRecord(answer)) throw new TypeError('the answer is no record')
  if (answer.esito !== 'OK') throw new TypeError('the service refuses')
  return answer
}

export function readList(record: Record<string, unknown>, field: string): unknown[] {
  const value = record[field]
  if (!Array.isArray(value)) throw new TypeError(`${field} is no list`)
  return value
}

export function readNumber(record: Record<string, unknown>, field: string): number {
  const value = record[field]
  if (typeof value !== 'number') throw new TypeError(`${field} is no number`)
  return value
}

function readKey(record: Record<string, unknown>, field: string): ServerKey | null {
  const value = record[field]
  return typeof value === 'number' || typeof value === 'string' ? value : null
}

export function readNumbers(value: unknown): number[] {
  return Array.isArray(value) ? value.filter((entry) => typeof entry === 'number') : []
}

export function optionalNumber(value: unknown): number | undefined {
  return typeof value === 'number' ? value : undefined
}

/** An absent amount is none: else an option that was not played would seem to be. */
export function readCents(value: unknown): number {
  return optionalNumber(value) ?? 0
}

const OUTCOMES = ['VINCENTE', 'PERDENTE', 'NON_NOTO'] as const

/** What became of a play. Only the server tells it: the marks on the numbers decide nothing. */
export type Outcome = (typeof OUTCOMES)[number]

/** A word that we don't know says nothing about the play: least of all that it has lost. */
export function readOutcome(word: unknown): Outcome {
  return OUTCOMES.find((outcome) => outcome === word) ?? 'NON_NOTO'
}
