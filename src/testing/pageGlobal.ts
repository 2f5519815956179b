import { appState } from '@/appState'
import { instanceServices } from '@/core/instanceServices'
import { BUS } from '@/core/events/viewBus'
import { browserStandIns } from '@/platform/browserStandIns'

declare global {
  interface Window {
    /** Only in the build with the local operator: for browser tests and for trying things out. */
    brivana?: typeof offered
  }
}

const offered = { services: instanceServices, standIns: browserStandIns, BUS, appState }

export async function publishPageGlobal(): Promise<void> {
  window.brivana = offered
  await browserStandIns.startWhenAsked()
}
