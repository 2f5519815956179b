/*
 * Gathers the version, user agent, device id and build details into one line of text, shows it in
 * a dialog and copies it on request. The dialog stays open after copying, and a failed copy is
 * only logged.
 */
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { service } from '@/core/instanceServices'
import { logInfo } from '@/core/Logger'
import { escapeMarkup } from '@/core/messages/fillPlaceholders'
import { platform } from '@/platform'

const COPY = 'COPY-APP-VERSION'

/** What support asks a player for. */
export async function showSystemInformation(): Promise<void> {
  // Built once, so that the copy is the plain text; only the dialog gets the escaped form.
  const text = describeSystem()
  const { choose } = await service('AppDialog').openDialog({
    name: 'infoDevice',
    title: 'Info di Sistema',
    description: escapeMarkup(text),
    buttons: [
      {
        title: 'COPIA',
        action: COPY,
        actionClose: false,
        handlerClass: { status: false, class: 'disabled' },
      },
      { title: 'CHIUDI', action: 'CLOSE' },
    ],
  })
  if (choose.action !== COPY) return
  try {
    await platform.clipboard.copy(text)
  } catch (error) {
    logInfo('[tab-bar] copy', String(error)) // the text can still be read from the dialog
  }
}

function describeSystem(): string {
  const { nameSaveDeviceID, environment, branchName, revision } = ZEVO_CONFIGURATIONS
  // Without a stored id this part stays empty instead of reading "null".
  const deviceId = localStorage.getItem(nameSaveDeviceID) ?? ''
  const build =
    environment === 'PROD' ? '' : ` (${environment}) BR: ${branchName}, REV: ${revision}`
  return `App v:${appState.version} - ${navigator.userAgent} - ${deviceId}${build}`
}
