/** The message alone, without the kind of error that `String` puts before it. */
export function errorText(error: unknown): string {
  return error instanceof Error ? error.message : String(error)
}
