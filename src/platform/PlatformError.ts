import { isRecord } from '@/core/isRecord'

/**
 * What a native facility could not do. `unavailable`: it is missing here, or the call itself broke;
 * `refused`: it was asked and answered with a failure. The message is the facility's own text.
 */
export class PlatformError extends Error {
  override readonly name = 'PlatformError'
  /** The number that some facilities give beside their text, such as the position service. */
  readonly code?: number

  constructor(
    readonly facility: string,
    readonly reason: 'unavailable' | 'refused',
    cause?: unknown,
  ) {
    super(cause === undefined ? `${facility} is ${reason}` : reasonOf(cause), { cause })
    if (isRecord(cause) && typeof cause.code === 'number') this.code = cause.code
  }
}

function reasonOf(cause: unknown): string {
  if (Array.isArray(cause)) return String(cause[0] ?? '') // the scanners answer with a list
  if (isRecord(cause)) return String(cause.message ?? JSON.stringify(cause))
  return String(cause)
}
