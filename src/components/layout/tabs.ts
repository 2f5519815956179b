/*
 * Describes the tab bar as data: what each tab shows, where it leads, and a test that tells from
 * the current route whether the tab is lit. The tests run independently of each other, so nothing
 * here enforces that exactly one tab is active.
 */
import type { RouteLocationNormalizedLoaded } from 'vue-router'
import type { IconName } from '@/components/ui/icons'

type Route = Pick<RouteLocationNormalizedLoaded, 'path' | 'name' | 'query'>

export interface Tab {
  label: string
  path: string
  icon: IconName
  activeIcon: IconName
  /** Its name in the tracking events. */
  tabName: string
  /**
   * The tests look for a piece anywhere in the path, so a new path that contains "/store" also
   * lights that tab.
   */
  isActive: (route: Route) => boolean
}

/** One screen checks national-lottery tickets for two areas; its query says from where. */
const checksNivarraFrom = ({ name, query }: Route, origin: string) =>
  name === 'NivarraVV' && query.from === origin

/** The app's main areas, from the left. */
export const TABS: readonly Tab[] = [
  {
    label: 'Home',
    path: '/home',
    icon: 'tab-home',
    activeIcon: 'tab-home-on',
    tabName: 'homepage',
    // "/home/x" lights the tab unless the route is named "pages"; "/generic/x" lights it whatever
    // the name.
    isActive: ({ path, name }) =>
      (path.includes('/home') && name !== 'pages') || path.includes('/generic/'),
  },
  {
    label: 'Giocate',
    path: '/store',
    icon: 'tab-tickets',
    activeIcon: 'tab-tickets-on',
    tabName: 'punto-vendita',
    // The shared screen lights this tab with from=archive and the verify tab with from=camera.
    isActive: (route) => route.path.includes('/store') || checksNivarraFrom(route, 'archive'),
  },
  {
    label: 'Verifica vincite',
    path: '/verify',
    icon: 'tab-verify',
    activeIcon: 'tab-verify-on',
    tabName: 'verifica-vincite',
    isActive: (route) => route.path.includes('/verify') || checksNivarraFrom(route, 'camera'),
  },
  {
    label: 'News&info',
    path: '/newsinfo',
    icon: 'tab-news',
    activeIcon: 'tab-news-on',
    tabName: 'news-info',
    isActive: ({ path }) => path.includes('/newsinfo'),
  },
  {
    label: 'Conto Gioco',
    path: '/profile',
    icon: 'tab-account',
    activeIcon: 'tab-account-on',
    tabName: 'profilo',
    isActive: ({ path }) => path.includes('/profile'),
  },
]
