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
import { broadcast, subscribe } from '@/core/events/broadcast'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { toDateTime } from '@/core/dates/dateTime'
import { ZEVO_SERVICES } from '@/core/endpoints'
import { useModalFocus } from '@/core/focus/useModalFocus'
import { fillHosts } from '@/core/configuration/hostPlaceholders'
import { fetchDocument } from '@/core/http/fetchDocument'
import { http__Request } from '@/core/http/httpRequest'
import { request } from '@/core/http/request'
import { instanceServices } from '@/core/instanceServices'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import { closeMessage, showMessage } from '@/core/messageRequests'
import { findMessage } from '@/core/messages'
import { storedConfiguration } from '@/core/configuration/remoteConfiguration'
import { frameAddress } from '@/core/safeAddresses'
import { importVerifiedModule } from '@/core/verifiedCode'
import { BUS, useBus } from '@/core/events/viewBus'
import { awaitsAnswer, whileWaiting } from '@/core/waiting'
import { fetchServerTime } from '@/services/rootView/serverTime'

/** A verified receipt, for which the promotion manager may have an offer. */
export interface PromoContext {
  /** The screen that shows the result, as the document of the promotions calls it. */
  nameModuleSection: string
  /** The words that a promotion can ask for: how the receipt was read, its game, its outcome. */
  properties?: readonly string[]
  data: { typeScan: string; tipo: string; codeNumber: string }
}

declare module '@/core/events/viewBus' {
  interface ViewEvents {
    'MODULE-SECTION-PROMO': [context: PromoContext]
  }
}

/**
 * What a downloaded module gets as its one prop `host`. It is a file of its own that imports
 * nothing, so the few functions of the view library that it needs come along. A new version of it
 * also runs in apps that are years old: they hold more than today's needs, and nothing may go again.
 */
export const remoteModuleHost = {
  services: instanceServices,
  configurations: ZEVO_CONFIGURATIONS,
  storedConfiguration,
  captchaAddresses: {
    picture: ZEVO_SERVICES.ZEVO.GET_CPT,
    check: ZEVO_SERVICES.ZEVO.CHECK_CPT,
  },

  http__Request,
  request,
  fetchDocument,
  fetchServerTime,
  fillHosts,
  frameAddress,
  toDateTime,

  BUS,
  useBus,
  broadcast,
  subscribe,

  findMessage,
  showMessage,
  closeMessage,
  awaitsAnswer,
  whileWaiting,
  useModalFocus,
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

export type RemoteModuleHost = typeof remoteModuleHost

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
