import {
  type Component,
  computed,
  createApp,
  h,
  onMounted,
  onUnmounted,
  reactive,
  ref,
  shallowRef,
  Transition,
  watch,
} from 'vue'
import { broadcast, subscribe } from '@/core/broadcast'
import { ZEVO_CONFIGURATIONS } from '@/core/configurations'
import { fetchDocument } from '@/core/http/fetchDocument'
import { http__Request } from '@/core/http/httpRequest'
import { instanceServices } from '@/core/instanceServices'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import { importVerifiedModule } from '@/core/verifiedCode'

/**
 * What a downloaded module gets as its one prop `host`. It is a file of its own that imports
 * nothing, so the few functions of the view library that it needs come along.
 */
const remoteModuleHost = {
  services: instanceServices,
  configurations: ZEVO_CONFIGURATIONS,
  http__Request,
  fetchDocument,
  broadcast,
  subscribe,
  view: {
    h,
    ref,
    shallowRef,
    reactive,
    computed,
    watch,
    onMounted,
    onUnmounted,
    Transition,
  },
}

/** Imports a module of the resource host and mounts its view. Never fails: the app can do without. */
export async function startRemoteModule(address: string): Promise<void> {
  try {
    const imported: unknown = await importVerifiedModule(address)
    const view = isRecord(imported) ? imported.default : undefined
    if (!isRecord(view)) throw new TypeError('the module offers no view')
    createApp(view as Component, { host: remoteModuleHost }).mount('#wrappPromo')
  } catch (error) {
    logInfo('loadRemoteModuleSuccessErrorCB', address, String(error))
  }
}
