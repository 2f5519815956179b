import type { LocationQueryRaw, Router } from 'vue-router'
import { ACTION_TYPES, isContentTarget, type ActionType } from '@/core/constants'
import { isLiveShow } from '@/core/genericSections'
import { logInfo } from '@/core/Logger'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { BUS, type ContentRequest } from '@/core/events/viewBus'
import { goBackOrHome, goBackToHome } from './goBackOrHome'
import { isRouteName, navigate, toRoute } from './navigate'
import { openExternal } from './openExternal'
import { openInAppPage } from './openInAppPage'
import { leavePromotions } from './retailerPromotions'

declare module '@/core/instanceServices' {
  interface InstanceServices {
    ActionsService: ActionsService
  }
}

type Query = Record<string, unknown>

/** What a banner, a button or a message brings along with its action type. */
export interface ActionData {
  target?: string
  link?: string
  query?: Query
}

/** The route of the info page that an address names after "pages/". */
export function infoPageRoute(link: string) {
  const [, address] = link.split('pages/')
  const [section, sub, page] = address?.replace('.html', '').split('/') ?? []
  if (!section || !sub) return undefined
  return { name: 'pages' as const, params: { section, sub, ...(page && { page }) } }
}

/** Turns configured actions into navigation. */
export class ActionsService {
  constructor(
    readonly $router: Router,
    readonly remoteConfig: RemoteConfiguration,
  ) {
    BUS.on('LOAD-CONTENT', (request) => this.loadContent(request))
  }

  execAction(type: ActionType, { target = '', link, query }: ActionData = {}): void {
    switch (type) {
      case ACTION_TYPES.OPENSECTION:
        return BUS.emit('OPEN-DEEP-LINK', target, query)
      case ACTION_TYPES.OPENCOMPONENT:
        if (isContentTarget(target)) this.loadContent({ target, link })
        return
      case ACTION_TYPES.OPENLINKINT:
        return this.loadContent({ target: 'internal', link, query })
      case ACTION_TYPES.OPENLINKEXT:
        return this.loadContent({ target: 'external', link, query })
      case ACTION_TYPES.GOBACK:
        return goBackOrHome(this.$router)
      case ACTION_TYPES.BACKTOHOME:
        return goBackToHome(this.$router)
      case ACTION_TYPES.NAVIGATE:
        if (isRouteName(this.$router, target)) void navigate(this.$router, toRoute(target))
        return
      case ACTION_TYPES.OPENGAMESCF:
      case ACTION_TYPES.OPENMODAL: // deep links and the router's hooks open these
    }
  }

  loadContent({ target, link, query }: ContentRequest): void {
    if (!link) return
    switch (target) {
      case 'internal':
        return this.openInfoPage(link, query)
      case 'component':
        return this.openComponent(link.replaceAll('@', ''))
      case 'inAppBrowser':
        return openInAppPage(link)
      case 'external':
        return openExternal(link + this.createQueryParams(query))
    }
  }

  /** Values go in as they are; the address is encoded as a whole when it is opened. */
  createQueryParams(query?: Query): string {
    if (!query) return ''
    const pairs = Object.entries(query).map(([name, value]) => `${name}=${String(value)}`)
    return `?${pairs.join('&')}`
  }

  private openInfoPage(link: string, query?: Query): void {
    const target = infoPageRoute(link)
    if (!target) return
    if (this.$router.resolve(target).path === this.$router.currentRoute.value.path) {
      logInfo('PREVENT NAVIGATE DUPLICATE PARAMS')
      return
    }
    const path = Object.values(target.params).join('/')
    void navigate(this.$router, {
      ...target,
      query: leavePromotions(path, { ...this.aboveModule, ...query }) as LocationQueryRaw,
    })
  }

  private openComponent(section: string): void {
    // Each opening of a live show differs in its query, by which the show knows to start anew.
    const query = isLiveShow(section) ? { id: Math.floor(Math.random() * 100) } : {}
    void navigate(this.$router, {
      name: 'generic',
      params: { section },
      query: { ...this.aboveModule, ...query },
    })
  }

  /** The way from a page that leads back to a module would else end there. */
  private get aboveModule() {
    return 'layerFrom' in this.$router.currentRoute.value.query && { forceMainLayer: 'true' }
  }
}
