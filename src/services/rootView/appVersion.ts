import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS, type ClientChannel } from '@/core/configuration/configurations'
import { platform } from '@/platform'

/** Takes channel and version from the native shell; a plain browser keeps the built-in ones. */
export function setAppVersion(): void {
  const webVersion = ZEVO_CONFIGURATIONS.version
  const { app } = platform
  if (!app) {
    appState.version = String(webVersion)
    return
  }
  ZEVO_CONFIGURATIONS.channel = app.platform
    ? (`APP_${app.platform.toUpperCase()}` as ClientChannel)
    : 'MSITE'
  ZEVO_CONFIGURATIONS.appVersion = parseFloat(app.version)
  appState.version = `${app.version}(${webVersion})`
}
