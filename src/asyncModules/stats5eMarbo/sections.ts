/*
 * Lays out a statistics page as plain data: an entry of `SECTIONS` pairs one list of the service
 * with its heading, its kind of ranking and the setting that limits it. The type ties `list` to
 * the keys of `ZEVO_SERVICES.CINQUEEMARBO`, so a misspelt list fails to compile, whereas
 * `limitName` is a plain string that the compiler can't check.
 */
import type { Ranking } from '@/components/shared/draws/statistics/rankedNumbers'
import type { ZEVO_SERVICES } from '@/core/endpoints'

interface Section {
  list: keyof typeof ZEVO_SERVICES.CINQUEEMARBO
  title: string
  isRodaz?: boolean
  subtitle?: string
  ranking: Ranking
  /** The field of the setting `statisticheDorabella` that says how many numbers are shown. */
  limitName: string
}

/**
 * Shared by the two frequent sections; the late ones don't carry it.
 */
const LAST_YEAR = 'I Frequenti sono calcolati sugli ultimi 365 giorni'

/** In the order of the page. */
export const SECTIONS: Section[] = [
  {
    list: 'RITARDATARI_ASSOLUTI',
    title: 'RITARDATARI ASSOLUTI',
    subtitle: 'Combinati Dorabella + EXTRA',
    ranking: 'late',
    limitName: 'maxItems_ritardatariAssoluti',
  },
  {
    list: 'RITARDATARI',
    title: 'RITARDATARI DORABELLA',
    ranking: 'late',
    limitName: 'maxItems_ritardatariAssoluti',
  },
  {
    list: 'FREQUENTI',
    title: 'FREQUENTI DORABELLA',
    subtitle: LAST_YEAR,
    ranking: 'frequent',
    limitName: 'maxItems_frequenti',
  },
  {
    list: 'RITARDATARI_OVERTIME',
    title: 'RITARDATARI',
    isRodaz: true,
    ranking: 'late',
    limitName: 'maxItems_ritardatariOvertime',
  },
  {
    list: 'FREQUENTI_OVERTIME',
    title: 'FREQUENTI',
    isRodaz: true,
    subtitle: LAST_YEAR,
    ranking: 'frequent',
    limitName: 'maxItems_frequentiOvertime',
  },
]
