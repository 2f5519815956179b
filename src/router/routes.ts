/*
 * Maps addresses to screens as nested records, in which a redirect on a parent picks the child
 * that opens first: `myArchive` leads to `puntoVendita`, and that to `ArchivioGiochiMarboPDV`. A
 * record can name a guard class in its meta; the router does nothing with it by itself, and the
 * profile and store frames are where such guards belong. Nesting decides which frames surround a
 * screen, not the look of its address: the detail screens start with "myArchive/" but are siblings
 * of `myArchive`, so they appear in the store frame without the archive around them.
 */
import type { RouteRecordRaw } from 'vue-router'
import {
  AuthRouteGuard,
  ClientStateGuard,
  LoggedGuard,
  NivarraArchiveGuard,
  OnlineArchiveGuard,
  type GuardContext,
  type RouteGuard,
} from './guards'
import type { RouteName } from './routeNames'
import { SCREENS } from './screens'

/**
 * Merges into vue-router's own interface, so `meta.guard` has this type wherever the meta of a
 * route is read, not just in this table.
 */
declare module 'vue-router' {
  interface RouteMeta {
    /**
     * A class and not an instance, because a guard takes the context of a single visit in its
     * constructor. The router merges meta from parent to child, so at `ArchivioNivarra` the merged
     * value is `NivarraArchiveGuard`, not the `OnlineArchiveGuard` of its parent; a child without
     * a guard of its own would show the parent's there.
     */
    guard?: new (context: GuardContext) => RouteGuard
  }
}

/**
 * Narrows names to `RouteName` at every depth, so a misspelled one does not compile. The check
 * runs one way: a `RouteName` that has no record here still compiles, and a push to it fails at
 * run time. The name stays optional for the store frame and the plain redirects.
 */
type AppRoute = RouteRecordRaw & { name?: RouteName; children?: AppRoute[] }

/** The router would keep the screen, and so the play that it shows, when only the address changes. */
const ownScreen: AppRoute['props'] = ({ path }) => ({ key: path })

/** The frame has no name of its own: "store" is the store home inside it. */
const StoreRoutes: AppRoute = {
  path: '/store',
  component: SCREENS.storeFrame,
  props: true,
  children: [
    { name: 'store', path: '', component: SCREENS.store },
    { name: 'favorite', path: 'favorite', component: SCREENS.favorite },
    { name: 'myCart', path: 'myCart', component: SCREENS.myCart },
    { name: 'playCart', path: 'playCart/:bookingId', component: SCREENS.playCart },
    {
      name: 'myArchive',
      path: 'myArchive',
      component: SCREENS.myArchive,
      redirect: { name: 'puntoVendita' },
      children: [
        {
          name: 'puntoVendita',
          path: 'puntoVendita',
          component: SCREENS.puntoVendita,
          redirect: { name: 'ArchivioGiochiMarboPDV' },
          children: [
            {
              name: 'ArchivioGiochiMarboPDV',
              path: 'ArchivioGiochiMarboPDV',
              component: SCREENS.ArchivioGiochiMarboPDV,
            },
            {
              name: 'ArchivioNivarraPDV',
              path: 'ArchivioNivarraPDV',
              component: SCREENS.ArchivioNivarraPDV,
            },
          ],
        },
        {
          name: 'online',
          path: 'online',
          component: SCREENS.online,
          meta: { guard: OnlineArchiveGuard },
          children: [
            {
              name: 'ArchivioGiochiMarbo',
              path: 'ArchivioGiochiMarbo',
              component: SCREENS.ArchivioGiochiMarbo,
              meta: { guard: ClientStateGuard },
            },
            {
              name: 'ArchivioNivarra',
              path: 'ArchivioNivarra',
              component: SCREENS.ArchivioNivarra,
              meta: { guard: NivarraArchiveGuard },
            },
          ],
        },
      ],
    },
    {
      name: 'qrPlayedResult',
      path: 'myArchive/puntoVendita/archiveQrBooking/detail/:card/:index/:update',
      component: SCREENS.qrPlayedResult,
      props: ownScreen,
    },
    {
      name: 'qrResult',
      path: 'myArchive/puntoVendita/archiveQr/detail/:typology/:qrCode',
      component: SCREENS.qrResult,
      props: ownScreen,
    },
    {
      name: 'RemoteOnlineDetail',
      path: 'myArchive/remote/detail/:typology/:from/:idSchedina',
      component: SCREENS.RemoteOnlineDetail,
      props: ownScreen,
    },
    {
      name: 'RemoteNvDetail',
      path: 'myArchive/online/ArchivioNivarra/detail/:ticket',
      component: SCREENS.RemoteNvDetail,
      props: ownScreen,
    },
    {
      name: 'TicketsScans',
      path: 'myArchive/scanTickets',
      component: SCREENS.TicketsScans,
      children: [
        {
          name: 'qrScanResult',
          path: 'myArchive/ScanTickets/qrScanResult/:qrCode/:type/:error',
          component: SCREENS.qrScanResult,
          props: ownScreen,
        },
      ],
    },
  ],
}

/**
 * The order of these records does not settle which one matches: vue-router ranks paths by how
 * specific they are, so the catch-all yields to the others wherever it stands. `settings` is a
 * top-level record despite its "/profile" address, which keeps it outside the profile frame. The
 * `beforeEnter` of `verifyVZEVO` runs on entering that record, not on moving between it and its
 * details: from `verify` both are open, from `pages` just `verifyVZEVO` itself, and a direct visit
 * goes home.
 */
export const AppRoutes: AppRoute[] = [
  { path: '/', redirect: '/home' },
  { name: 'home', path: '/home', component: SCREENS.home, props: true },
  { name: 'nivarra', path: '/home/nivarra', component: SCREENS.nivarra, props: true },
  { name: 'generic', path: '/generic/:section', component: SCREENS.generic },
  {
    name: 'verify',
    path: '/verify',
    component: SCREENS.verify,
    children: [
      { name: 'verifyFS', path: 'verifyFS', component: SCREENS.verifyFS },
      {
        name: 'verifyVZEVO',
        path: 'verifyVZEVO',
        component: SCREENS.verifyVZEVO,
        // It begins at the camera. An info page is the help beside the typed code, and leads back.
        beforeEnter: (to, from) =>
          from.name === 'verify' ||
          (from.name === 'pages' && to.name === 'verifyVZEVO') || { name: 'home', replace: true },
        children: [
          {
            name: 'verifyVZEVODetails',
            path: 'verifyVZEVODetails',
            component: SCREENS.verifyVZEVODetails,
          },
        ],
      },
      { name: 'NivarraVerify', path: 'NivarraVerify', component: SCREENS.NivarraVerify },
    ],
  },
  { name: 'NivarraVV', path: '/NivarraVV', component: SCREENS.NivarraVV },
  {
    name: 'profile',
    path: '/profile',
    component: SCREENS.profile,
    props: true,
    // No loop: the address belongs to the login below.
    redirect: '/profile',
    children: [
      { name: 'auth', path: '/profile', component: SCREENS.auth, meta: { guard: AuthRouteGuard } },
      {
        name: 'logged',
        path: '/profile/logged',
        component: SCREENS.logged,
        meta: { guard: LoggedGuard },
        redirect: '/profile/logged/mainPageLogged',
        children: [
          {
            name: 'homelogged',
            path: '/profile/logged/mainPageLogged',
            component: SCREENS.homelogged,
            meta: { guard: LoggedGuard },
          },
          {
            name: 'movimentiegiocate',
            path: '/profile/logged/movimentiegiocate',
            component: SCREENS.movimentiegiocate,
            meta: { guard: LoggedGuard },
          },
        ],
      },
    ],
  },
  { name: 'newsinfo', path: '/newsinfo', component: SCREENS.newsinfo, props: true },
  { name: 'pages', path: '/newsinfo/pages/:section/:sub/:page?', component: SCREENS.pages },
  StoreRoutes,
  {
    name: 'settings',
    path: '/profile/settings',
    component: SCREENS.settings,
    redirect: { name: 'notificationsettings' },
    children: [
      {
        name: 'notificationsettings',
        path: 'notificationsettings',
        component: SCREENS.notificationsettings,
      },
    ],
  },
  { name: 'verifyKDV', path: '/verifyKDV', component: SCREENS.verifyKDV },
  { path: '/:unknown(.*)*', redirect: '/' },
]
