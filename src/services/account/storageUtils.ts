import { findService } from '@/core/instanceServices'
import { isRecord } from '@/core/isRecord'
import { platform } from '@/platform'
import { logFailure } from './accountLog'

const FLAGS_KEY = 'authTechnicalTracking'

/** "encrypt", or any other word to decrypt. The device's safe does both; a browser has none. */
export async function storageUtils(action: string, text: string): Promise<string> {
  try {
    const { credentials } = platform
    const result =
      action === 'encrypt'
        ? await credentials.encryptData(text)
        : await credentials.decryptData(text)
    traceOnce('nativeStorageUtilsSuccess', 'success')
    return result
  } catch (error) {
    logFailure(`auth storageUtils ${action}`, error)
    traceOnce('nativeStorageUtilsError', 'error')
    throw error
  }
}

/** True the first time that a flag is asked for on this installation. */
export function technicalTrackingChecker(flag: string): boolean {
  const flags = storedFlags()
  if (flags[flag]) return false
  localStorage.setItem(FLAGS_KEY, JSON.stringify({ ...flags, [flag]: true }))
  return true
}

function storedFlags(): Record<string, unknown> {
  try {
    const flags: unknown = JSON.parse(localStorage.getItem(FLAGS_KEY) ?? '{}')
    return isRecord(flags) ? flags : {}
  } catch {
    return {} // a damaged record costs one more trace
  }
}

function traceOnce(flag: string, response: 'success' | 'error'): void {
  try {
    if (!technicalTrackingChecker(flag)) return
    findService('FirebaseInstance')?.technicalTrackingPerf('nativeStorageUtils', [
      { name: 'Response', data: response },
    ])
  } catch (error) {
    logFailure('nativeStorageUtils', error)
  }
}
