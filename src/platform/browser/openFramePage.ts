/*
 * Shows a page in a full-screen frame and imitates the window object of the in-app browser plugin.
 * Events go through a private `EventTarget`, from the frame's loading and its messages to the
 * caller's handlers. The sheet enters the document one task after the call, which leaves the
 * caller time to add listeners. After `close`, the sheet is gone and `show` does nothing.
 */
import { openBox } from '@/core/focus/openBoxes'
import { frameAddress } from '@/core/safeAddresses'
import type { InAppBrowserWindow } from '../plugins'

/** An in-app page shown in a frame, with the events of the phone's own window. */
export function openFramePage(
  address: string,
  { isHidden, isBroken }: { isHidden: boolean; isBroken: boolean },
): InAppBrowserWindow {
  const events = new EventTarget()
  const raise = (name: string, detail: { url?: string; data?: unknown } = {}) =>
    events.dispatchEvent(Object.assign(new Event(name), detail))

  const sheet = document.createElement('div')
  sheet.style.cssText =
    'position:fixed;inset:0;z-index:var(--layer-dialog);display:grid;grid-template-rows:auto 1fr;background:var(--surface)'
  sheet.tabIndex = -1
  sheet.style.visibility = 'hidden'
  let closeBox: (() => void) | undefined

  const closeButton = document.createElement('button')
  closeButton.className = 'btn btn--quiet'
  closeButton.textContent = 'Chiudi'
  closeButton.addEventListener('click', close)

  const frame = document.createElement('iframe')
  frame.style.cssText = 'width:100%;height:100%;border:0'
  // Without an address the frame loads its blank page, and that `load` is then told as
  // `loaderror`.
  const src = isBroken ? undefined : frameAddress(address)
  if (src) frame.src = src
  frame.addEventListener('load', () => {
    if (src) raise('loadstop', { url: readAddress() })
    else raise('loaderror', { url: address })
  })

  // The origin last known for the page. `receive` compares each sender with it to notice that the
  // page has moved to another site.
  let origin = new URL(address, location.href).origin
  window.addEventListener('message', receive)
  sheet.append(closeButton, frame)
  let isClosed = false
  // the caller listens once it holds the page
  setTimeout(() => {
    // The caller may have closed the page before this task ran; the sheet must not appear
    // afterwards.
    if (isClosed) return
    raise('loadstart', { url: address })
    document.body.append(sheet)
    if (!isHidden) show()
  })

  function show() {
    if (isClosed) return
    sheet.style.visibility = ''
    // Opens the box at the first showing only, so a second `show` doesn't register the sheet twice
    // and one `closeBox` is enough.
    closeBox ??= openBox(sheet)
  }

  function readAddress(): string {
    try {
      return frame.contentWindow?.location.href ?? address
    } catch {
      return address // another origin keeps its address to itself
    }
  }

  function receive({ source, origin: sender, data }: MessageEvent<unknown>) {
    // The window hears messages from every frame and opener; those of other sources are not this
    // page's.
    if (source !== frame.contentWindow) return
    // where a redirect has led shows only when the page speaks
    if (sender !== origin) raise('loadstop', { url: sender })
    origin = sender
    raise('message', { data })
  }

  function close() {
    if (isClosed) return
    isClosed = true
    closeBox?.()
    sheet.remove()
    window.removeEventListener('message', receive)
    // In a later task, so that `close` has returned before a handler of `exit` runs.
    setTimeout(() => raise('exit'))
  }

  return {
    show,
    close,
    executeScript({ file }, done) {
      const page = frame.contentDocument // null for another origin
      // The script is added to the page, but `done` is called at once, without waiting for it to
      // load, and also when the page couldn't be reached.
      if (page) page.head.append(Object.assign(page.createElement('script'), { src: file }))
      done?.()
    },
    addEventListener: (name, handler) => events.addEventListener(name, handler),
    removeEventListener: (name, handler) => events.removeEventListener(name, handler),
  }
}
