/*
 * Emits analytics events on the bus, all under the same section.
 */
import { BUS } from '@/core/events/viewBus'

/** The account in the words of the analytics. */
const trackingSectionType = 'profilo_conto_gioco'

export function trackEvent(area: string, name: string): void {
  BUS.emit('APP-TRACKING', 'DYNAMIC:EVENT', { type: `${trackingSectionType}:${area}`, name })
}

/**
 * No colon is added here: the place ":menu" gives "profilo_conto_gioco:menu".
 */
export function trackInteraction(place: string, action: string): void {
  const types = trackingSectionType + place
  BUS.emit('TRACKING-ADOBE-EVENT-INTERACTION', 'PROFILO', { types, action })
}
