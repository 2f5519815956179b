import { ZEVO_MESSAGES, type MessageEntry } from '@/core/messages'
import { PlatformError } from '@/platform'

interface CameraFailure {
  /** The scanner's own word, which can be empty. Undefined when it could not even be asked. */
  code?: string
  /** Nothing when the player has only closed the camera. */
  message?: MessageEntry
}

type CameraAnswer<Result> = { result: Result; failure?: undefined } | { failure: CameraFailure }

/** Undefined when the player had left the screen before the answer came. */
export async function askCamera<Result>(
  answer: Promise<Result>,
  signal: AbortSignal,
): Promise<CameraAnswer<Result> | undefined> {
  try {
    const result = await answer
    return signal.aborted ? undefined : { result }
  } catch (error) {
    return signal.aborted ? undefined : { failure: readFailure(error) }
  }
}

function readFailure(error: unknown): CameraFailure {
  const { ERROR, NO_CAMERA } = ZEVO_MESSAGES.SCAN_TELECAMERA
  if (!(error instanceof PlatformError) || error.reason !== 'refused') return { message: ERROR }
  const code = error.cause ? error.message : '' // without a word of its own it has one of ours
  if (code === '' || code === 'USER_CANCELED') return { code }
  return { code, message: code === 'NO_CAMERA' ? NO_CAMERA : ERROR }
}
