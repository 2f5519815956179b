/**
 * Potential win of a 10eMarbo slip, in cents. The operator puts its prize tables in place of
 * DRAW_PRIZES and EXTRA_PRIZES: one table per count of played numbers, prize by count of hits.
 */
/* global DRAW_PRIZES, EXTRA_PRIZES */
globalThis.calcoloMinMax10eMarbo = (() => {
  const drawPrizes = DRAW_PRIZES
  const extraPrizes = EXTRA_PRIZES

  /** With the special number among the hits the prize grows, with both of them more so. */
  const SPECIAL_NUMBER_FACTOR = 2
  const BOTH_SPECIAL_NUMBERS_FACTOR = 4

  function calcola(slip) {
    const played = slip.numeriSelezionati?.length ?? 0
    if (played < 1 || played > 10 || !(slip.importoBase > 0)) return { ...NO_WIN, esito: 'KO' }

    const draws = drawCount(slip)
    const prizes = Object.values(drawPrizes[played - 1])
    const extra = Object.values(extraPrizes[played - 1]).map(
      (prize) => prize * (slip.importoOvertime || 0),
    )
    const min = Math.round(Math.min(...prizes) * slip.importoBase)
    const max = Math.round(Math.max(...prizes) * slip.importoBase * specialFactor(slip) * draws)
    const maxOvertime = Math.round(Math.max(...extra) * draws)
    const gongPrize = slip.numeroGong ? slip.moltiplicatoreGong || 0 : 0
    const maxGong = Math.round(slip.importoBase * gongPrize * draws)
    return {
      esito: 'OK',
      min,
      max,
      minOvertime: Math.round(Math.min(...extra)),
      maxOvertime,
      maxGong,
      maxPiuMinVincita: max + maxOvertime + maxGong,
      msgNS: '',
    }
  }

  const NO_WIN = {
    min: 0,
    max: 0,
    minOvertime: 0,
    maxOvertime: 0,
    maxGong: 0,
    maxPiuMinVincita: 0,
    msgNS: '',
  }

  function drawCount(slip) {
    const counts = [
      slip.estrazioneFrequenteSelezionata && slip.estrazioneFrequenteMultiple,
      slip.estrazioneMarboSelezionata && slip.estrazioneMarboMultiple,
      slip.estrazioneImmediataSelezionata && slip.estrazioneImmediataAbbonamenti,
    ]
    return Math.max(
      1,
      counts.reduce((sum, count) => sum + (Number(count) || 0), 0),
    )
  }

  function specialFactor(slip) {
    if (slip.numeroSpecialeDoppioSelezionato) return BOTH_SPECIAL_NUMBERS_FACTOR
    return slip.numeroSpecialeSelezionato ? SPECIAL_NUMBER_FACTOR : 1
  }

  return { calcola }
})()
