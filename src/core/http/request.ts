import { http__Request, type RequestOptions } from './httpRequest'

/**
 * For callers that report a failure themselves: `http__Request` without callbacks logs each. An
 * address with "/info/" that fails is asked for a second time, in the app's own folder.
 */
export function request(options: RequestOptions): Promise<unknown> {
  return new Promise((resolve, reject) => http__Request(options, resolve, reject))
}
