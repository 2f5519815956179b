/*
 * Describes the panels of a statistics page as data, each bound to a list by a key of
 * `ZEVO_SERVICES.MARBO`. The optional fields are simply left out where a panel has no use for
 * them.
 */
import type { ZEVO_SERVICES } from '@/core/endpoints'

export interface Panel {
  list: keyof typeof ZEVO_SERVICES.MARBO
  title: string
  legend?: string
  isGold?: boolean
  /**
   * Reported when the panel is unfolded; a panel that has none reports nothing.
   */
  trackingKey?: string
}

/** In the order of the page. */
export const PANELS: Panel[] = [
  { list: 'RITARDATARI_ASSOLUTI', title: 'Ritardatari Assoluti' },
  {
    list: 'RITARDATARI_TOP_TEN',
    title: 'Ritardatari per ruota',
    legend: '*numero / ritardo',
    trackingKey: 'RITARDATARI',
  },
  {
    list: 'FREQUENTI',
    title: 'Frequenti per ruota',
    legend: '*numero / frequenza',
    trackingKey: 'FREQUENTI',
  },
  {
    list: 'RITARDATARI_ORO',
    title: "Ritardatari D'oro",
    legend: '*numero / ritardo',
    isGold: true,
  },
  {
    list: 'FREQUENTI_ORO',
    title: "Frequenti D'oro",
    legend: '*numero / frequenza',
    isGold: true,
  },
]
