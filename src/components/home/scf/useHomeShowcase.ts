/*
 * Loads a showcase page into a frame, guards its loading and answers its messages. The channel,
 * the guard and the returned handlers share one page object, which each load closes and fills
 * again.
 */
import type { EmbeddedPageMessage } from '@/core/events/viewBus'
import { pageCredentials } from '@/services/frames/playerSession'
import { useFrameChannel } from '@/services/frames/useFrameChannel'
import { useFramedPage } from '@/services/frames/useFramedPage'
import { configuredTimeoutMs, useLoadGuard } from '@/services/frames/useLoadGuard'

/**
 * A showcase's page on the home. It fails without a word, since the player may be somewhere else by
 * then: the closed page says enough.
 */
export function useHomeShowcase(
  channel: 'VETRINAHOMESCF' | 'VETRINAHOMEBIGLIETTI',
  addressOf: () => string | undefined,
  onMessage: (message: EmbeddedPageMessage) => void,
) {
  const page = useFramedPage()
  const guard = useLoadGuard(() => page.close(), {
    timeoutMs: configuredTimeoutMs,
    cover: 'none',
  })
  // Element and address are passed as functions, because a later load can change both.
  const { sendMessage } = useFrameChannel(
    channel,
    () => page.element,
    () => page.srcUrl,
    onMessage,
    { answersAs: `${channel}:` },
  )

  function load() {
    // The old guard ends before the page changes, so it cannot close the next one; without an
    // address the page stays closed and unguarded.
    guard.end()
    page.close()
    const address = addressOf()
    if (!address) return console.warn(`[home] ${channel} has no address`)
    page.show(address)
    guard.start()
  }
  load()

  return {
    page,
    load,
    startAnswers: {
      LOADED() {
        // Only this message ends the guard of a page that has loaded.
        guard.end()
        page.endLoading()
      },
      READY: () => sendMessage({ type: 'init', data: null }),
    },
    sendCredentials: () => sendMessage({ action: 'SEND-CREDENTIAL', data: pageCredentials('SCF') }),
  }
}
