import { shallowReactive } from 'vue'
import { postJson } from '@/core/http/post'
import { buildReferer } from '@/core/http/referer'
import { logInfo } from '@/core/Logger'
import { CLIENT } from '@/core/store'
import { cloneJSObject } from '@/core/utils/records'
import {
  readFilterSet,
  type MovementFilterSet,
} from '../components/TransactionList/movementFilters'
import {
  movementServiceAddress,
  traceMovementError,
} from '../components/TransactionList/movementServices'
import { useLoadingScreen } from '@/services/useLoadingScreen'

declare module '@/core/instanceServices' {
  interface InstanceServices {
    MovementsFilterService: MovementsFilterService
  }
}

const LOG_NAME = '__MovementsFilterService__'

/** 530: refused, 531: no readable answer, 532: never sent. */
class FilterFailure extends Error {
  readonly esito = 'KO'

  constructor(readonly cod: 530 | 531 | 532) {
    super(`no movement filters, ${cod}`)
  }
}

/**
 * What the retailer's movements can be narrowed down by, for one visit of their screen: it is made in
 * the setup of the screen and ends with it.
 */
export class MovementsFilterService {
  private readonly whileLoading = useLoadingScreen()
  /** Another player may have logged in, maybe at another retailer: only the last request counts. */
  private latest = 0
  private readonly state = shallowReactive({
    defaultFilters: undefined as MovementFilterSet | undefined,
    activeFilters: undefined as MovementFilterSet | undefined,
    hasFailed: false,
  })

  constructor() {
    void this.initFilters({ loading: true })
  }

  /** As received, with the retailer's own choice. */
  get defaultFilters(): MovementFilterSet | undefined {
    return this.state.defaultFilters
  }

  /** In use; each change is a new set. */
  get activeFilters(): MovementFilterSet | undefined {
    return this.state.activeFilters
  }

  /** Without filters nothing can be asked for. */
  get hasFailed(): boolean {
    return this.state.hasFailed
  }

  async initFilters({ loading }: { loading: boolean }): Promise<'init-end' | 'init-end-error'> {
    const request = ++this.latest
    const load = async () => {
      const filters = await this.getRemoteFilters()
      if (request !== this.latest) return
      this.state.defaultFilters = filters
      this.resetFilters()
      this.state.hasFailed = false
    }
    try {
      await (loading ? this.whileLoading(load) : load())
      return 'init-end'
    } catch (error) {
      if (request === this.latest) this.state.hasFailed = true
      logInfo(LOG_NAME, String(error))
      const code = error instanceof FilterFailure ? error.cod : 532
      traceMovementError('errore_api_filtri', String(code))
      return 'init-end-error'
    }
  }

  async getRemoteFilters(): Promise<MovementFilterSet> {
    const retailer = CLIENT.currentRetailer
    const address = movementServiceAddress('filters_url')
    if (!retailer || !address) throw new FilterFailure(532)

    const body = { idRivenditore: retailer.codice }
    const headers = { ZEVOReferer: this.geParameters() }
    const answer = await postJson(`${address}?v=${Date.now()}`, body, headers).catch(() => {
      throw new FilterFailure(531)
    })
    const filters = readFilterSet(answer)
    if (!filters) throw new FilterFailure(530)
    return filters
  }

  /** By what the retailer's service knows who asks. */
  geParameters(): string {
    return buildReferer(CLIENT.currentRetailer?.codice ?? CLIENT.defaultVendorId)
  }

  getFilters(): MovementFilterSet | undefined {
    return this.state.activeFilters
  }

  setActiveFilter(filters: MovementFilterSet): void {
    this.state.activeFilters = filters
  }

  resetFilters(): void {
    const { defaultFilters } = this.state
    if (defaultFilters) this.state.activeFilters = cloneJSObject(defaultFilters)
  }
}
