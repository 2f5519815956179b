/*
 * Ties each route name to its address parameters and registers the pairs with vue-router's types,
 * so that navigation by name is checked at compile time. The same keys type the route table, the
 * guards' verdicts and the screens, where a name without a component does not compile.
 */
import type { RouteRecordInfo } from 'vue-router'

type Nothing = Record<never, never>

/** The named routes, each with the parameters that stand in its address. */
export interface RouteParameters {
  home: Nothing
  nivarra: Nothing
  generic: { section: string }
  verify: Nothing
  verifyFS: Nothing
  verifyVZEVO: Nothing
  verifyVZEVODetails: Nothing
  NivarraVerify: Nothing
  NivarraVV: Nothing
  profile: Nothing
  auth: Nothing
  logged: Nothing
  homelogged: Nothing
  movimentiegiocate: Nothing
  newsinfo: Nothing
  /**
   * `page` is optional here because the path ends in `:page?`.
   */
  pages: { section: string; sub: string; page?: string }
  store: Nothing
  favorite: Nothing
  myCart: Nothing
  playCart: { bookingId: string }
  myArchive: Nothing
  puntoVendita: Nothing
  ArchivioGiochiMarboPDV: Nothing
  ArchivioNivarraPDV: Nothing
  online: Nothing
  ArchivioGiochiMarbo: Nothing
  ArchivioNivarra: Nothing
  qrPlayedResult: { card: string; index: string; update: string }
  qrResult: { typology: string; qrCode: string }
  RemoteOnlineDetail: { typology: string; from: string; idSchedina: string }
  /**
   * Text for the address alone; the ticket record itself travels in `RouteMemory`.
   */
  RemoteNvDetail: { ticket: string }
  TicketsScans: Nothing
  qrScanResult: { qrCode: string; type: string; error: string }
  settings: Nothing
  notificationsettings: Nothing
  verifyKDV: Nothing
}

export type RouteName = keyof RouteParameters

declare module 'vue-router' {
  interface TypesConfig {
    RouteNamedMap: {
      [Name in RouteName]: RouteRecordInfo<
        Name,
        string,
        RouteParameters[Name],
        RouteParameters[Name]
      >
    }
  }
}
