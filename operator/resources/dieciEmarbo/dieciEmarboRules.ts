/** A hit Vure number pays this many stakes. */
export const GONG_MULTIPLIER = 65

/** The highest stake in cents (`value`) by the count of numbers played (`key`). */
export type LimitTable = { key: number; value: number }[]

const limitTable = (cents: number, centsForTen = cents): LimitTable =>
  Array.from({ length: 10 }, (_, index) => ({
    key: index + 1,
    value: index === 9 ? centsForTen : cents,
  }))

const limits = (massimoNumeroAbbonamenti: number, massimoNumeroMultiple: number) => ({
  giocoAbilitato: true,
  overtimeAbilitato: true,
  gongAbilitato: true,
  risoluzioneImportoPosta: 50,
  minimoImportoPosta: 100,
  minimoImportoOvertime: 100,
  minimoImportoGong: 100,
  massimoImportoOvertime: 20_000,
  moltiplicatoreGong: GONG_MULTIPLIER,
  massimoNumeroAbbonamenti,
  massimoNumeroMultiple,
  massimoImportoPostaPerNumeroPronostici: limitTable(20_000),
  massimoImportoPostaPerNumeroPronosticiConNumeroSpeciale: limitTable(10_000),
  massimoImportoPostaPerNumeroPronosticiConGong: limitTable(10_000),
  massimoImportoPostaPerNumeroPronosticiConDoppioOro: limitTable(5_000),
  massimoImportoPostaPerNumeroPronosticiConOvertime: limitTable(500),
})

export type DrawTypeLimits = ReturnType<typeof limits>

export interface TenMarboRules {
  numeroSpecialeAbilitato: boolean
  doppioOroAbilitato: boolean
  /** From this price of one draw on, in euro, a play takes part in the special draws. */
  concorsiSpeciali?: { condizioneHH: number }
  parametriGiocoPerTipoGiocata: Partial<Record<string, DrawTypeLimits>>
}

/** What 10eMarbo offers, and within which limits. */
export const TEN_MARBO_RULES: TenMarboRules = {
  numeroSpecialeAbilitato: true,
  doppioOroAbilitato: true,
  concorsiSpeciali: { condizioneHH: 2 },
  parametriGiocoPerTipoGiocata: {
    FREQUENTE: limits(20, 10),
    MARBO: limits(9, 10),
    IMMEDIATA: {
      ...limits(10, 1),
      massimoImportoPostaPerNumeroPronostici: limitTable(20_000, 250),
    },
  },
}
