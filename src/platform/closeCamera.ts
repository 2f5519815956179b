/** A phone's own camera stays until the player leaves it; the pretended one can be closed. */
export interface Camera {
  close?(): void
}

/** Closes the camera, where it can be closed, when the signal ends before the answer. */
export async function closeOnAbort<Answer>(
  camera: Camera | undefined,
  signal: AbortSignal | undefined,
  answer: Promise<Answer>,
): Promise<Answer> {
  const close = () => camera?.close?.()
  signal?.addEventListener('abort', close)
  try {
    return await answer
  } finally {
    signal?.removeEventListener('abort', close)
  }
}
