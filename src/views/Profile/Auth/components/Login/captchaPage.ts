import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { textOf } from '@/core/http/readXml'
import { service } from '@/core/instanceServices'
import { isRecord } from '@/core/isRecord'
import { setting, type RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import type { Retailer } from '@/core/store'
import type { HiddenPageOptions } from '@/services/account/InAppBrowserService'

const DEFAULT_OPTIONS: HiddenPageOptions = {
  script: 'https://www.google.com/recaptcha/api.js?onload=onloadCallback',
  timeoutErrorWait: 20_000,
}

/** "" at a retailer that lets players in without a captcha. */
export function captchaKeyOf({ gra }: Retailer): string {
  return textOf(gra).trim()
}

/**
 * Runs the hidden captcha page. "" when the page failed: the retailer decides about such a login;
 * undefined when it has nothing to say.
 */
export async function solveCaptcha(
  key: string,
  remoteConfig: RemoteConfiguration | null,
): Promise<string | undefined> {
  const configured = setting(remoteConfig, 'graRemoteIframeUrlConfig')
  const page = textOf(configured?.src) || `${ZEVO_CONFIGURATIONS.hostService}/gra/index.html`
  const options = isRecord(configured?.options) ? configured.options : DEFAULT_OPTIONS
  try {
    const address = `${page}?key=${encodeURIComponent(key)}&v=${Date.now()}`
    const outcome = await service('InAppBrowserService').open(address, options)
    if (outcome === 'close') return undefined
    outcome.ref.close()
    const { data } = outcome
    return isRecord(data) && typeof data.token === 'string' && data.token ? data.token : undefined
  } catch {
    return '' // the service has logged why, and has closed the page
  }
}
