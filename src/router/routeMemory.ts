import { useRouter, type LocationQueryRaw, type RouteLocationRaw } from 'vue-router'
import type { OnlineNivarraTicket } from '@/views/Store/MyArchive/Online/ArchivioNivarra/useNivarraTickets'
import type { RouteParameters } from './routeNames'

/**
 * What a screen is handed beside its address: scanned codes and whole records belong in none. It
 * lasts for one visit; a screen reached by its address or by going back finds nothing.
 */
export interface RouteMemory {
  verifyFS: { type: string; ticketId: string }
  verifyVZEVO: { type: string; ticketId?: string; footerBanner?: unknown }
  verifyVZEVODetails: { type: string; ticketId: string }
  NivarraVerify: { type: string; ticketId: string }
  NivarraVV: { ticketId: string }
  RemoteNvDetail: { ticket: OnlineNivarraTicket }
}

type Target<Name extends keyof RouteMemory> = {
  name: Name
  params?: RouteParameters[Name]
  query?: LocationQueryRaw
}

/** `router.push(handingOver({ name: 'verifyFS' }, { type: 'QRCODE', ticketId }))` */
export function handingOver<Name extends keyof RouteMemory>(
  to: Target<Name>,
  memory: RouteMemory[Name],
): RouteLocationRaw {
  return { ...to, state: { [to.name]: memory } } as RouteLocationRaw
}

/** Read it while the screen is set up. */
export function useRouteMemory<Name extends keyof RouteMemory>(
  name: Name,
): Partial<RouteMemory[Name]> {
  return (useRouter().options.history.state[name] ?? {}) as Partial<RouteMemory[Name]>
}
