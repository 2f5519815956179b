/** A 10eMarbo draw as its animation shows it. Lists stand in the order of the draw. */
export interface ShownDraw {
  numeri: readonly number[]
  /** What the live presentation has not revealed yet; empty while the draw is awaited. */
  numeriDaEstrarre: readonly number[]
  numeriOvertime: readonly number[]
  numeroSpecialeEstratto?: number
  doppioOroEstratto?: number
  numeroGongEstratto?: number
}

/** How far a draw has been shown. Its host owns it and hands it to the player's numbers, too. */
export interface DrawProgress {
  numberExtrated: number[]
  numeriOvertimeExtracted: number[]
  /** Null until its ball has appeared. */
  numerGongEstracted: number | null
}

/** The phases after the twenty numbers. */
export interface DrawOptions {
  numeroSpeciale: boolean
  doppioOro: boolean
  overtime: boolean
  gong: boolean
}

export const newProgress = (): DrawProgress => ({
  numberExtrated: [],
  numeriOvertimeExtracted: [],
  numerGongEstracted: null,
})
