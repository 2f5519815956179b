/*
 * Describes the panels of the statistics page as data: which list each one shows, under which
 * texts, ranked how and cut to what length. The array's order is the order on the page, so moving
 * an entry moves its panel.
 */
import type { Ranking } from '@/components/shared/draws/statistics/rankedNumbers'
import type { ZEVO_SERVICES } from '@/core/endpoints'

interface Panel {
  /**
   * Must be a key of the game's addresses, so a misspelt list fails to compile.
   */
  list: keyof typeof ZEVO_SERVICES.DIECIEMARBO
  title: string
  subtitle: string
  ranking: Ranking
  /**
   * The most numbers shown: with 3, a list of ten gives three rows.
   */
  limit: number
  /**
   * Class names for the numbers' appearance; the second value holds two classes, the Vure one
   * added to the plain coin. Without a look the numbers keep their default appearance.
   */
  look?: 'coin' | 'coin coin--vure'
  /** Also without numbers, and then says so. */
  isAlwaysShown?: boolean
}

/** In the order of the page. */
export const PANELS: Panel[] = [
  {
    list: 'RITARDATARI_ASSOLUTI',
    title: 'RITARDATARI ASSOLUTI',
    subtitle: 'Combinati 10eMarbo ed EXTRA',
    ranking: 'late',
    limit: 6,
  },
  {
    list: 'RITARDATARI_TEN',
    title: 'RITARDATARI 10eMARBO BASE',
    subtitle: 'Relativi alla ventina 10eMarbo',
    ranking: 'late',
    limit: 6,
    isAlwaysShown: true,
  },
  {
    list: 'FREQUENTI_TEN',
    title: 'FREQUENTI 10eMARBO BASE',
    subtitle: 'Relativi alla ventina 10eMarbo',
    ranking: 'frequent',
    limit: 6,
    isAlwaysShown: true,
  },
  {
    list: 'ORO',
    title: 'Ritardatari Zevoro Rez',
    subtitle: 'Combinati Zevoro Rez e Vudeva Riv',
    ranking: 'late',
    limit: 6,
    look: 'coin',
  },
  {
    list: 'RITARDATARI_ORO_CONGIUNTI',
    title: 'RITARDATARI D’ORO',
    subtitle: 'Combinati Zevoro Rez e Vudeva Riv',
    ranking: 'late',
    limit: 6,
    look: 'coin',
  },
  {
    list: 'RITARDATARI_OVERTIME',
    title: 'RITARDATARI EXTRA',
    subtitle: 'Relativi alla quindicina EXTRA',
    ranking: 'late',
    limit: 6,
  },
  {
    list: 'RITARDATARI_GONG',
    title: 'RITARDATARI GONG',
    subtitle: 'Relativi al Numero Vure',
    ranking: 'late',
    limit: 3,
    look: 'coin coin--vure',
  },
  {
    list: 'FREQUENTI_GONG',
    title: 'FREQUENTI GONG',
    subtitle: 'Relativi al Numero Vure',
    ranking: 'frequent',
    limit: 3,
    look: 'coin coin--vure',
  },
]
