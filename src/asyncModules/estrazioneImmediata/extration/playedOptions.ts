import type { PreparedDraw } from '@/services/draws/immediate/prepareDraws'

/** The options of the slip in words; empty without any. */
export function playedOptions(draw: PreparedDraw): string {
  const { importoNS, doppioOroSelezionato, overtimeSelezionato: hasRodaz } = draw
  if (doppioOroSelezionato) {
    return hasRodaz ? 'Con Zevoro Rez, Vudeva Riv e Rodaz' : 'Con Zevoro Rez e Vudeva Riv'
  }
  if (importoNS) return hasRodaz ? 'Con Zevoro Rez e Rodaz' : 'Con Zevoro Rez'
  return hasRodaz ? 'Rodaz' : ''
}
