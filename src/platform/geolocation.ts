/*
 * Turns the browser's callback-style position service into a promise of two coordinates or a
 * PlatformError.
 */
import { PlatformError } from './PlatformError'

export interface Position {
  latitude: number
  longitude: number
}

export const geolocation = {
  /** One request. A refusal carries the position service's `code`: 1 denied, 2 unknown, 3 too late. */
  getPosition(timeoutMs: number): Promise<Position> {
    return new Promise((resolve, reject) => {
      const { geolocation: service } = navigator as Partial<Navigator>
      if (!service) return reject(new PlatformError('geolocation', 'unavailable'))
      // No `maximumAge` is given, so a cached position isn't accepted. The timeout doesn't count
      // the time spent on the permission prompt.
      service.getCurrentPosition(
        ({ coords }) => resolve({ latitude: coords.latitude, longitude: coords.longitude }),
        ({ code, message }) =>
          reject(new PlatformError('geolocation', 'refused', { code, message })),
        { timeout: timeoutMs },
      )
    })
  },
}
