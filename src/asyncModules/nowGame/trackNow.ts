import { BUS } from '@/core/events/viewBus'

const SECTION = '10eMarboFast'

export function trackPage(url: string, name: string): void {
  BUS.emit('APP-TRACKING', 'DYNAMIC:PAGE', { url, name, section: SECTION })
}

/** The area is told behind the section's name. */
export function trackEvent(area: string, name: string): void {
  BUS.emit('APP-TRACKING', 'DYNAMIC:EVENT', { type: `${SECTION}:${area}`, name })
}
