/**
 * Describes the wheels a slip can be played on and builds their starting list, with none selected
 * or promoted. One table gives both the names and the promotion keys, so Bari gets
 * MOLTIPLICATORI_SPECIALI_RUOTA_M_BA. The list is made anew on each call, because its wheels can
 * be changed.
 */
export interface Wheel {
  name: string
  /** Identifies the wheel. */
  promoKey: string
  promo: boolean
  selected: boolean
  msg: string
}

const WHEEL_CODES = {
  Tutte: 'TUTTE',
  Bari: 'M_BA',
  Cagliari: 'M_CA',
  Firenze: 'M_FI',
  Genova: 'M_GE',
  Milano: 'M_MI',
  Napoli: 'M_NA',
  Palermo: 'M_PA',
  Roma: 'M_RM',
  Torino: 'M_TO',
  Venezia: 'M_VE',
  Nazionale: 'M_NZ',
} as const

const promoKeyOf = (code: string) => `MOLTIPLICATORI_SPECIALI_RUOTA_${code}`

export const ALL_WHEELS_KEY = promoKeyOf(WHEEL_CODES.Tutte)
export const NATIONAL_WHEEL_KEY = promoKeyOf(WHEEL_CODES.Nazionale)

export function newWheels(): Wheel[] {
  return Object.entries(WHEEL_CODES).map(([name, code]) => ({
    name,
    promoKey: promoKeyOf(code),
    promo: false,
    selected: false,
    msg: 'Gioca su questa ruota e vinci di più!',
  }))
}

/** The server and the cards write the names in upper case. */
export function findWheel(wheels: readonly Wheel[], name: string | null): Wheel | undefined {
  // A null name becomes undefined here and so matches no wheel.
  return wheels.find((wheel) => wheel.name.toUpperCase() === name?.toUpperCase())
}
