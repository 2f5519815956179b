import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { fillHosts } from '@/core/configuration/hostPlaceholders'
import { fetchDocument } from '@/core/http/fetchDocument'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import { Scheduler, type SchedulerContent, type SchedulerSettings } from '@/core/scheduler'
import type { Retailer } from '@/core/store'

export interface Bonus {
  nome: string
  descrizione?: string
  descrizioneBonusPerRivenditore?: readonly { idRivenditore: string; descrizione: string }[]
  /** Background of its label. */
  coloreEtichetta?: string
}

export interface Promotion extends Bonus {
  codiceFiltro: string
  idRivenditori: readonly string[]
  scheduler?: SchedulerSettings | null
}

/** The operator's file about the promotions of the retailers. */
export interface RetailerBonusConfiguration {
  iniziativaOrsk?: {
    /** Retailers that take no part. */
    promo?: readonly string[]
    /** DD/MM/YYYY */
    scadenzaPromo?: string
    /** Background of the banner. */
    image?: string
    button?: { title?: string; type: string; target: string }
  }
  rivenditori?: {
    titoloFiltro?: string
    promo?: readonly Promotion[]
    /** Words for a retailer with several promotions. */
    multiPromoConfig?: Pick<Bonus, 'descrizione' | 'descrizioneBonusPerRivenditore'>
  }
}

/** One retailer's promotions; with several, the first speaks for them all. */
interface RetailerBonuses {
  bonus?: Bonus
  bonus_sec?: Bonus
}

export async function loadBonusConfiguration(): Promise<RetailerBonusConfiguration> {
  const document = await fetchDocument(ZEVO_CONFIGURATIONS.bonusConfiguration)
  if (!isRecord(document)) throw new TypeError('unreadable bonus configuration')
  return fillHosts(document)
}

/** Promotions name retailers by the beginning of their code. */
export function takesPart({ codice }: Retailer, { idRivenditori }: Promotion): boolean {
  return Array.isArray(idRivenditori) && idRivenditori.some((code) => codice.includes(code))
}

export function currentPromotions(
  configuration: RetailerBonusConfiguration | null | undefined,
  moment: SchedulerContent,
): readonly Promotion[] {
  const promotions = configuration?.rivenditori?.promo
  if (!Array.isArray(promotions)) return []
  return (promotions as readonly Promotion[]).filter(({ scheduler }) =>
    Scheduler.scheduleFilter(scheduler, moment),
  )
}

/** Judges the promotions once for a whole list of retailers. */
export function withCurrentPromotions(
  configuration: RetailerBonusConfiguration | null | undefined,
  moment: SchedulerContent,
): RetailerBonusConfiguration | null {
  if (!configuration) return null
  const promo = currentPromotions(configuration, moment)
  return { ...configuration, rivenditori: { ...configuration.rivenditori, promo } }
}

/** Expects a configuration with the current promotions alone. */
export function bonusesOf(
  retailer: Retailer,
  configuration: RetailerBonusConfiguration | null,
): RetailerBonuses {
  const withOwnText = (bonus: Bonus) => ({ ...bonus, descrizione: bonusText(bonus, retailer) })
  const promotions = configuration?.rivenditori?.promo ?? []
  const [first, second] = promotions.filter((promotion) => takesPart(retailer, promotion))
  if (!first) return {}
  if (!second) return { bonus: withOwnText(first) }

  const { descrizione, descrizioneBonusPerRivenditore } =
    configuration?.rivenditori?.multiPromoConfig ?? {}
  if (descrizione === undefined || !descrizioneBonusPerRivenditore) {
    logInfo('[retailer bonuses]', 'multiPromoConfig is incomplete')
    return { bonus: withOwnText(first) }
  }
  return {
    bonus: { ...first, descrizione, descrizioneBonusPerRivenditore },
    bonus_sec: withOwnText(second),
  }
}

/** What the promotion says of this retailer. */
export function bonusText(bonus: Bonus, { codice }: Retailer): string | undefined {
  const own = bonus.descrizioneBonusPerRivenditore?.find(({ idRivenditore }) =>
    codice.includes(idRivenditore),
  )
  return own?.descrizione ?? bonus.descrizione
}
