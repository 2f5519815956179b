import { RouterView, type RouteComponent } from 'vue-router'
import type { RouteName } from './routeNames'

type Screen = RouteComponent | (() => Promise<RouteComponent>)

const notBuilt: Screen = () => import('./ScreenNotBuilt.vue')

/** The root view draws the home itself, beside the routed screens, so that it stays in the document. */
const keptByRootView: Screen = { render: () => null }

/** The screen of each route. One that is not built yet shows the neutral empty state. */
export const SCREENS: Record<RouteName | 'storeFrame', Screen> = {
  home: keptByRootView,
  nivarra: notBuilt,
  generic: () => import('@/views/Generic/Generic.vue'),
  newsinfo: notBuilt,
  pages: () => import('@/views/NewsPage/NewsPage.vue'),

  verify: notBuilt,
  verifyFS: notBuilt,
  verifyVZEVO: notBuilt,
  verifyVZEVODetails: notBuilt,
  NivarraVerify: notBuilt,
  NivarraVV: notBuilt,
  verifyKDV: notBuilt,

  profile: () => import('@/views/Profile/Profile.vue'),
  auth: () => import('@/views/Profile/Auth/Auth.vue'),
  logged: RouterView,
  homelogged: () => import('@/views/Profile/Logged/HomeLogged/HomeLogged.vue'),
  movimentiegiocate: () => import('@/views/Profile/Logged/MovimentiEGiocate/MovimentiEGiocate.vue'),
  settings: RouterView,
  notificationsettings: () => import('@/components/NotificationSettings/NotificationSettings.vue'),

  storeFrame: () => import('@/views/Store/Store.vue'),
  store: () => import('@/views/Store/HomeStore/HomeStore.vue'),
  favorite: () => import('@/views/Store/Favorite/Favorite.vue'),
  myCart: () => import('@/views/Store/MyCart/MyCart.vue'),
  playCart: () => import('@/views/Store/MyCart/PlayCart.vue'),
  myArchive: notBuilt,
  puntoVendita: notBuilt,
  ArchivioGiochiMarboPDV: notBuilt,
  ArchivioNivarraPDV: notBuilt,
  online: notBuilt,
  ArchivioGiochiMarbo: notBuilt,
  ArchivioNivarra: notBuilt,
  qrPlayedResult: notBuilt,
  qrResult: notBuilt,
  RemoteOnlineDetail: notBuilt,
  RemoteNvDetail: notBuilt,
  TicketsScans: notBuilt,
  qrScanResult: notBuilt,
}
