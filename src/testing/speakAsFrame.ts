import { vi } from 'vitest'

/** Lets a test speak as the page in a frame, and notes what that page is sent. */
export function speakAsFrame(frame: HTMLIFrameElement, pageOrigin: string) {
  const postMessage = vi.fn()
  const page = { postMessage } as unknown as Window
  vi.spyOn(frame, 'contentWindow', 'get').mockReturnValue(page as never)
  const say = (data: object, { origin = pageOrigin, source = page } = {}) =>
    window.dispatchEvent(new MessageEvent('message', { data, origin, source }))
  return { postMessage, say }
}
