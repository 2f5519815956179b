import { findPlugin, isOnDevice } from './plugins'

export const lifecycle = {
  /** Fulfilled when the plugins can be called; in a browser, when the page has loaded. */
  whenReady(): Promise<void> {
    const shell = findPlugin('NativeShell')
    if (shell ? shell.isReady : document.readyState === 'complete') return Promise.resolve()
    return new Promise((resolve) => {
      if (shell) document.addEventListener('deviceready', () => resolve(), { once: true })
      else window.addEventListener('load', () => resolve(), { once: true })
    })
  },

  /** Tells whenever the app comes to the front or leaves it. Answers the function that ends this. */
  onVisibilityChange(handler: (isVisible: boolean) => void): () => void {
    const show = () => handler(true)
    const hide = () => handler(false)
    const follow = () => handler(document.visibilityState === 'visible')
    const listeners = isOnDevice()
      ? ({ resume: show, pause: hide } as const)
      : ({ visibilitychange: follow } as const)

    for (const [event, listener] of Object.entries(listeners)) {
      document.addEventListener(event, listener)
    }
    return () => {
      for (const [event, listener] of Object.entries(listeners)) {
        document.removeEventListener(event, listener)
      }
    }
  },
}
