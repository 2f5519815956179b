import { BUS } from '@/core/events/viewBus'

declare module '@/core/events/viewBus' {
  interface ViewEvents {
    'OPEN-OTHER-OPTIONS': [request: { type: 'SISTEMS'; value: boolean }]
  }
}

/** Asks the root, which hosts the chooser of the systems, to show or to hide it. */
export function showSistems(value: boolean): void {
  BUS.emit('OPEN-OTHER-OPTIONS', { type: 'SISTEMS', value })
}
