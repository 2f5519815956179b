import { logInfo } from '@/core/Logger'

const TAG = 'AUTH-LOGIN'

/** Codes and names only: nothing typed, no token, no address that holds one. */
export function logStep(step: string, ...details: (string | number | undefined)[]): void {
  logInfo(TAG, step, ...details)
}

/**
 * The error's own text, never the error itself: a console also shows what it carries, such as the
 * raw answer of a plugin.
 */
export function logFailure(step: string, error: unknown): void {
  console.warn(TAG, step, String(error))
}
