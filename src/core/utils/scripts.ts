import { runVerifiedScript, runVerifiedScriptSync } from '../verifiedCode'

type ScriptReport = (address: string, outcome: 'OK' | 'KO') => void

/** Blocks until the script has run or was refused. */
export function loadScriptSync(
  address: string,
  onSuccess?: ScriptReport,
  onFailure?: ScriptReport,
  expectedDigest?: string,
): void {
  try {
    runVerifiedScriptSync(address, { digest: expectedDigest })
  } catch {
    onFailure?.(address, 'KO')
    return
  }
  onSuccess?.(address, 'OK')
}

/** Returns at once. Callers look for what the script defines before they use it. */
export function loadScriptAsync(address: string, expectedDigest?: string): void {
  runVerifiedScript(address, { digest: expectedDigest }).catch((error: unknown) => {
    console.warn('Script dropped', error)
  })
}
