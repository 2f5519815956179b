/*
 * Supplies the component of each route, mostly as a function around a dynamic import, so that the
 * code of a view is loaded when the route is first visited. The route table reads its components
 * from here by key, and tests replace the whole module, which keeps the views out of them.
 */
import { RouterView, type RouteComponent } from 'vue-router'
import type { RouteName } from './routeNames'

/**
 * Either a ready component or a loader. The router waits for a loader before it completes the
 * navigation, so a failed import makes the navigation fail too.
 */
type Screen = RouteComponent | (() => Promise<RouteComponent>)

/** The root view draws the home itself, beside the routed screens, so that it stays in the document. */
const keptByRootView: Screen = { render: () => null }

/** The screen of each route. */
export const SCREENS: Record<RouteName | 'storeFrame', Screen> = {
  home: keptByRootView,
  nivarra: () => import('@/views/Home/NivarraDetails/NivarraDetails.vue'),
  generic: () => import('@/views/Generic/Generic.vue'),
  newsinfo: () => import('@/views/NewsInfo/NewsInfo.vue'),
  pages: () => import('@/views/NewsPage/NewsPage.vue'),

  verify: () => import('@/views/Verify/Verify.vue'),
  verifyFS: () => import('@/views/Verify/VerifyFS/VerifyFS.vue'),
  verifyVZEVO: () => import('@/views/Verify/VerifyVZEVO/VerifyVZEVO.vue'),
  verifyVZEVODetails: () => import('@/views/Verify/VerifyVZEVO/Details/verificaVinciteDetails.vue'),
  NivarraVerify: () => import('@/views/Verify/Nivarra/Nivarra.vue'),
  // The same view as `NivarraVerify`, but its route is top-level, so it appears without the
  // `verify` screen around it.
  NivarraVV: () => import('@/views/Verify/Nivarra/Nivarra.vue'),
  verifyKDV: () => import('@/views/VerifyKDV/VerifyKDV.vue'),

  profile: () => import('@/views/Profile/Profile.vue'),
  auth: () => import('@/views/Profile/Auth/Auth.vue'),
  logged: RouterView,
  // Drawn through the bare `RouterView` of `logged`, which adds nothing around its children.
  homelogged: () => import('@/views/Profile/Logged/HomeLogged/HomeLogged.vue'),
  movimentiegiocate: () => import('@/views/Profile/Logged/MovimentiEGiocate/MovimentiEGiocate.vue'),
  settings: RouterView,
  notificationsettings: () => import('@/components/NotificationSettings/NotificationSettings.vue'),

  // The one key that is not a route name: the frame's record has none, and `store` is its child
  // with the empty path.
  storeFrame: () => import('@/views/Store/Store.vue'),
  store: () => import('@/views/Store/HomeStore/HomeStore.vue'),
  favorite: () => import('@/views/Store/Favorite/Favorite.vue'),
  myCart: () => import('@/views/Store/MyCart/MyCart.vue'),
  playCart: () => import('@/views/Store/MyCart/PlayCart.vue'),
  // The route redirects, yet this component is still needed: it is the parent in which the archive
  // screens are nested.
  myArchive: () => import('@/views/Store/MyArchive/MyArchive.vue'),
  puntoVendita: () => import('@/views/Store/MyArchive/PuntoVendita/PuntoVendita.vue'),
  ArchivioGiochiMarboPDV: () =>
    import('@/views/Store/MyArchive/PuntoVendita/ArchivioGiochiMarboPDV/ArchivioGiochiMarboPDV.vue'),
  ArchivioNivarraPDV: () =>
    import('@/views/Store/MyArchive/PuntoVendita/ArchivioNivarraPDV/ArchivioNivarraPDV.vue'),
  online: () => import('@/views/Store/MyArchive/Online/Online.vue'),
  ArchivioGiochiMarbo: () =>
    import('@/views/Store/MyArchive/Online/ArchivioGiochiMarbo/ArchivioGiochiMarbo.vue'),
  ArchivioNivarra: () =>
    import('@/views/Store/MyArchive/Online/ArchivioNivarra/ArchivioNivarra.vue'),
  qrPlayedResult: () => import('@/views/Store/QrPlayedResult/QrPlayedResult.vue'),
  qrResult: () => import('@/views/Store/QrResult/QrResult.vue'),
  RemoteOnlineDetail: () => import('@/views/Store/RemoteOnlineDetail/RemoteOnlineDetail.vue'),
  RemoteNvDetail: () => import('@/views/Store/RemoteNvDetail/RemoteNvDetail.vue'),
  TicketsScans: () => import('@/views/Store/TicketsScans/TicketsScans.vue'),
  qrScanResult: () => import('@/views/Store/TicketsScans/ScanResults/ScanResults.vue'),
}
