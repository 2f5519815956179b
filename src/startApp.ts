/*
 * Creates the shared services, installs them by name, then builds the Vue app and mounts it once
 * the router is ready. The device id is read before the ticket services and InfoDevice, which are
 * made with it, and the first documents are asked for only after InfoDevice is installed. Mounting
 * happens later than the rest: startApp has returned by then.
 */
import { createApp, reactive } from 'vue'
import App from '@/App.vue'
import { PARSER_CONFIGURATIONS } from '@/core/configuration/configurations'
import { DEPLOYMENT } from '@/core/configuration/deployment'
import { PARSE_JSON_REPLACE } from '@/core/configuration/hostPlaceholders'
import { http__Request } from '@/core/http/httpRequest'
import { InfoDevice } from '@/core/InfoDevice'
import { install } from '@/core/instanceServices'
import { Logger, logInfo } from '@/core/Logger'
import { nextTask } from '@/core/nextTask'
import { BUS } from '@/core/events/viewBus'
import { router, sectionHistory } from '@/router'
import { AuthService } from '@/services/account/AuthService'
import { AppDialog } from '@/services/AppDialog'
import { readOrMakeDeviceId } from '@/services/deviceId'
import { FirebaseInstance } from '@/services/FirebaseInstance'
import { askFirstDocuments } from '@/services/loading/startDocuments'
import { HistoryNavigation } from '@/services/navigation/HistoryNavigation'
import { navigate } from '@/services/navigation/navigate'
import { SHARETARGET } from '@/services/navigation/shareTarget'
import { QrCodeImage } from '@/services/QrCodeImage'
import { RatingAppStoreService } from '@/services/RatingAppStoreService'
import { OnlineTicketsService } from '@/services/tickets/online/OnlineTicketsService'
import { ScanTicketsService } from '@/services/tickets/scan/ScanTicketsService'
import { startTrackingErrors } from '@/services/tracking/startTracking'
import { registerDesignComponents } from '@/Templates'

/**
 * Merged into the shared interface, which gives each installed name its type.
 */
declare module '@/core/instanceServices' {
  interface InstanceServices {
    SHARETARGET: typeof SHARETARGET
    LOCALCARDS: string[]
    QRCODECARDS: string[]
    BUS: typeof BUS
    PARSE: typeof PARSER_CONFIGURATIONS
    PARSE_JSON_REPLACE: typeof PARSE_JSON_REPLACE
    QRCODE: QrCodeImage
  }
}

/** Creates what the whole app shares, in the order in which one needs the other, and the first view. */
export function startApp(): void {
  // Any non-empty value counts, even the text 'false'. It is read first so that it holds before
  // the services are created and the first line is logged.
  if (localStorage.getItem('disableLog')) Logger.disableConsoleLog()

  install('FirebaseInstance', new FirebaseInstance(DEPLOYMENT.cloud))
  install('AppDialog', new AppDialog())
  install('RatingAppStoreService', new RatingAppStoreService())
  logInfo('[view]', '----------------- startApp ---------------------')
  const deviceId = readOrMakeDeviceId()
  install('ScanTicketsService', new ScanTicketsService(deviceId, http__Request))
  install('OnlineTicketsService', new OnlineTicketsService(deviceId, http__Request))

  install('SHARETARGET', SHARETARGET)
  // Views that read these lists follow later changes, as long as the same array is changed and not
  // replaced by another.
  install('LOCALCARDS', reactive([]))
  install('QRCODECARDS', reactive([]))
  install('BUS', BUS)
  install('PARSE', PARSER_CONFIGURATIONS)
  install('PARSE_JSON_REPLACE', PARSE_JSON_REPLACE)
  install('QRCODE', new QrCodeImage())
  install('AuthService', new AuthService())
  install('InfoDevice', new InfoDevice(deviceId, http__Request))
  askFirstDocuments() // with the headers of the device

  // Started ahead of app.use(router), which sets off the router's first navigation.
  new HistoryNavigation(router, sectionHistory).start()
  startTrackingErrors()
  logInfo('push-manager') // only its name: device session and push layer do the work

  const app = createApp(App)
  app.use(router)
  registerDesignComponents(app)
  // The first view asks which route is shown. When that screen fails to load, it is the home.
  const mount = () => app.mount('#viewcontainer')
  // isReady rejects when the first navigation fails. The catch then goes to the home and the chain
  // continues, so the app is mounted in both cases. Mounting before the router is ready would draw
  // a view without its route.
  void router
    .isReady()
    .catch(() => navigate(router, '/home'))
    .then(nextTask)
    .then(mount)
}
