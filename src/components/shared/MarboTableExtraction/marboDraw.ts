export interface MarboWheel {
  /** Draw lists give the name of a wheel, the verification its code in upper case. */
  nome?: string
  ruota?: string
  /** In the order of the draw. */
  numeriEstratti: number[]
}

export interface MarboDraw {
  ruote: MarboWheel[]
  /** Set when the draw carries the Zevoro Rez. */
  numeroOro?: unknown
  dedadudozi?: { ruota: string; simboli: number[] } | null
  data?: number
}

/** A verified play. */
export interface MarboPlay {
  numeri: number[]
  /** Codes of wheels, or "TUTTE". */
  ruota: string[]
  simbomarbiGiocati?: number[]
}

export type TableContext = 'archivio' | 'homeCard' | 'verificavincite'

const ALL_WHEELS = 'TUTTE'
const NATIONAL_WHEEL = 'NAZIONALE'

/** The symbols were drawn for this wheel. */
export function hasSymbols(
  wheel: MarboWheel,
  { dedadudozi }: MarboDraw,
  context: TableContext,
): boolean {
  const wheelText = context === 'verificavincite' ? wheel.ruota : wheel.nome
  return Boolean(dedadudozi) && wheelText === dedadudozi?.ruota
}

/** A play on all wheels does not take in the national one, which has to be named. */
export function isPlayed(
  number: number,
  { ruota = '' }: MarboWheel,
  { dedadudozi }: MarboDraw,
  play: MarboPlay | null | undefined,
): boolean {
  if (!play?.numeri.includes(number)) return false
  if (play.ruota.includes(ruota)) return true
  const isOnAllWheels = dedadudozi?.ruota === ALL_WHEELS || play.ruota.includes(ALL_WHEELS)
  return isOnAllWheels && ruota !== NATIONAL_WHEEL
}

export function symbolsTitle(wheelText: string): string {
  if (wheelText.toUpperCase() === ALL_WHEELS) return 'Ruota Tutte'
  return `Ruota di\u00a0${wheelText.charAt(0).toUpperCase()}${wheelText.slice(1).toLowerCase()}`
}
