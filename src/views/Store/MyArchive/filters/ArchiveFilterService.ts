import { shallowReactive } from 'vue'
import type { DateTime } from '@/core/dates/dateTime'
import { findService, install } from '@/core/instanceServices'
import { logInfo } from '@/core/Logger'
import { cloneJSObject } from '@/core/utils/records'

declare module '@/core/instanceServices' {
  interface InstanceServices {
    ArchiveFilterService: ArchiveFilterService
    OnlineArchiveFilterService: ArchiveFilterService
  }
}

interface Option<Value> {
  label: string
  value: Value
  checked: boolean
  default?: true
}

interface ArchiveFilterSet {
  /** By `tipo`, whose two spellings for one game are joined by "|". */
  game: Option<string>[]
  /** Counted back from today. */
  time: Option<{ time: number; type: 'days' | 'months' }>[]
}

const DEFAULT_FILTERS: ArchiveFilterSet = {
  game: [
    { label: '10eMarbo', value: 'DIECIEMARBO', checked: false },
    { label: 'Marbo', value: 'MARBO|MARBOPIU', checked: false },
    { label: 'Dorabella', value: 'CINQUEEMARBO|DORABELLA', checked: false },
  ],
  time: [
    { label: 'Ultimi 3 giorni', value: { time: 3, type: 'days' }, checked: false },
    { label: 'Ultima settimana', value: { time: 7, type: 'days' }, checked: false },
    { label: 'Ultimo mese', value: { time: 1, type: 'months' }, checked: true, default: true },
  ],
}

/** How many rows a list shows at first, and how many more at each wish for more. */
export const limitItemForPage = 3

export type LimitedList = 'pendingTickets' | 'closedTickets' | 'qrBookingTickets'

const START_LIMITS: Readonly<Record<`${LimitedList}Limit`, number>> = {
  pendingTicketsLimit: limitItemForPage,
  closedTicketsLimit: limitItemForPage,
  qrBookingTicketsLimit: limitItemForPage,
}

/** What an archive of plays lists, and how much of it. It outlives the screens and their tabs. */
export class ArchiveFilterService {
  private readonly state = shallowReactive({
    activeFilters: DEFAULT_FILTERS,
    limits: START_LIMITS,
  })

  constructor(private readonly name: string) {
    this.initFilters()
  }

  /** Each change is a new set. */
  getFilters(): ArchiveFilterSet {
    return this.state.activeFilters
  }

  setActiveFilter(filters: ArchiveFilterSet): void {
    this.state.activeFilters = filters
  }

  initFilters(): void {
    logInfo(this.name, 'initFilter')
    this.state.activeFilters = cloneJSObject(DEFAULT_FILTERS)
    this.state.limits = START_LIMITS
  }

  filterByGame<Play extends { tipo: string }>(plays: readonly Play[]): readonly Play[] {
    const chosen = this.getFilters().game.filter(({ checked }) => checked)
    if (chosen.length === 0) return plays
    const types = new Set(chosen.flatMap(({ value }) => value.split('|')))
    return plays.filter(({ tipo }) => types.has(tipo))
  }

  /** Plays of days to come stay, and so does one whose day cannot be read. */
  filterByTime<Play>(
    plays: readonly Play[],
    now: DateTime | null,
    timeOf: (play: Play) => number,
  ): readonly Play[] {
    const period = this.getFilters().time.find(({ checked }) => checked)
    if (!period || !now) return plays
    const { time, type } = period.value
    const firstDayMs = now
      .minus({ [type]: time })
      .startOf('day')
      .toMillis()
    return plays.filter((play) => !(timeOf(play) < firstDayMs))
  }

  limitOf(list: LimitedList): number {
    return this.state.limits[`${list}Limit`]
  }

  showMore(list: LimitedList): void {
    this.setLimit(list, this.limitOf(list) + limitItemForPage)
  }

  initLimit(list: LimitedList): void {
    this.setLimit(list, limitItemForPage)
  }

  private setLimit(list: LimitedList, limit: number): void {
    this.state.limits = { ...this.state.limits, [`${list}Limit`]: limit }
  }
}

/** One for the plays of shops and one for those bought online; the first archive screen makes them. */
export function installArchiveFilters(): void {
  if (findService('ArchiveFilterService')) return
  install('ArchiveFilterService', new ArchiveFilterService('__ArchiveFilterService__'))
  install('OnlineArchiveFilterService', new ArchiveFilterService('__ArchiveOnlineFilterService__'))
}
