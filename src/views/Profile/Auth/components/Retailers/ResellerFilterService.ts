import { reactive } from 'vue'
import {
  currentPromotions,
  takesPart,
  type RetailerBonusConfiguration,
} from '@/components/shared/CmsBonusBanner/retailerBonuses'
import { textOf } from '@/core/http/readXml'
import { findService, install } from '@/core/instanceServices'
import { Logger } from '@/core/Logger'
import type { SchedulerContent } from '@/core/scheduler'
import type { Retailer } from '@/core/store'
import { isOffered } from '@/services/account/retailerRecord'

declare module '@/core/instanceServices' {
  interface InstanceServices {
    ResellerFilterService: ResellerFilterService
  }
}

type FilterType = 'gameType' | 'promo'

export interface FilterGroup {
  title: string
  mode: 'checkbox'
  type: FilterType
  filter: { label: string; value: string; checked: boolean }[]
}

const LOG_NAME = '__ResellerFiltersService__'

const gameFilters = (): FilterGroup => ({
  title: 'Filtra per giochi',
  mode: 'checkbox',
  type: 'gameType',
  filter: [
    { label: 'Giochi Marbo', value: 'ZEVO', checked: false },
    { label: 'Scalfito', value: 'SCF', checked: false },
    { label: 'Nivarra', value: 'KDV', checked: false },
  ],
})

export function copyFilters(groups: readonly FilterGroup[]): FilterGroup[] {
  return groups.map((group) => ({ ...group, filter: group.filter.map((entry) => ({ ...entry })) }))
}

export function checkedLabels(groups: readonly FilterGroup[], type: FilterType): string[] {
  return checkedEntries(groups, type).map(({ label }) => label)
}

function checkedEntries(groups: readonly FilterGroup[], type: FilterType) {
  const group = groups.find((one) => one.type === type)
  return group?.filter.filter(({ checked }) => checked) ?? []
}

/** The filters of the retailer list; the promotions among them outlive a visit. */
export class ResellerFilterService {
  readonly model = reactive({
    defaultFilters: [gameFilters()],
    activeFilters: null as FilterGroup[] | null,
  })

  constructor() {
    this.initFilters()
  }

  getFilters(): FilterGroup[] | null {
    return this.model.activeFilters
  }

  setActiveFilter(groups: FilterGroup[]): void {
    Logger.log(LOG_NAME, 'setActiveFilter')
    this.model.activeFilters = groups
  }

  /** Nothing is ticked any more. */
  initFilters(): void {
    this.model.activeFilters = copyFilters(this.model.defaultFilters)
  }

  getFiltersCounter(): number {
    return (this.model.activeFilters ?? [])
      .flatMap(({ filter }) => filter)
      .filter(({ checked }) => checked).length
  }

  /** Offers the promotions that one of the retailers takes part in now. */
  updateFiltersBonus(
    retailers: readonly Retailer[],
    configuration: RetailerBonusConfiguration,
    moment: SchedulerContent,
  ): void {
    const filter = currentPromotions(configuration, moment)
      .filter((promotion) =>
        retailers.some((retailer) => isOffered(retailer) && takesPart(retailer, promotion)),
      )
      .map(({ nome, codiceFiltro }) => ({ label: nome, value: codiceFiltro, checked: false }))
    this.model.defaultFilters = [gameFilters()]
    if (filter.length === 0) return

    const title = configuration.rivenditori?.titoloFiltro ?? 'Filtra per promozioni'
    this.model.defaultFilters.push({ title, mode: 'checkbox', type: 'promo', filter })
    this.initFilters()
  }

  filters(
    type: FilterType,
    retailers: readonly Retailer[],
    configuration: RetailerBonusConfiguration | null,
  ): readonly Retailer[] {
    const values = checkedEntries(this.model.activeFilters ?? [], type).flatMap(({ value }) =>
      value.split('|').slice(0, 2),
    )
    if (values.length === 0) return retailers
    if (type === 'promo') return this.filterByPromo(values, configuration, retailers)
    return retailers.filter(({ game }) => values.some((value) => textOf(game).includes(value)))
  }

  filterByPromo(
    values: readonly string[],
    configuration: RetailerBonusConfiguration | null,
    retailers: readonly Retailer[],
  ): readonly Retailer[] {
    const wanted = values.join('-')
    const promotions = (configuration?.rivenditori?.promo ?? []).filter(({ codiceFiltro }) =>
      wanted.includes(codiceFiltro),
    )
    return retailers.filter(
      (retailer) =>
        isOffered(retailer) && promotions.some((promotion) => takesPart(retailer, promotion)),
    )
  }
}

/** The one instance; the first retailer list makes it. */
export function resellerFilterService(): ResellerFilterService {
  return (
    findService('ResellerFilterService') ??
    install('ResellerFilterService', new ResellerFilterService())
  )
}
