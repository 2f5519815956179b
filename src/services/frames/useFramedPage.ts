import { shallowReactive } from 'vue'

/** The page in a section's frame, which `PageFrame` draws. */
class FramedPage {
  /** It may hold the player's token: no log line tells it. */
  srcUrl: string | undefined
  /**
   * Each showing has a frame element of its own: an address changed in place would become an entry
   * of the browser's history. What was begun for an earlier one is not for this page.
   */
  showing = 0
  isLoading = false
  element: HTMLIFrameElement | null = null

  show(address: string): void {
    this.srcUrl = address
    this.showing += 1
    this.isLoading = true
  }

  close(): void {
    this.srcUrl = undefined
    this.showing += 1
    this.isLoading = false
  }

  /** The page has reported itself, or its frame has. */
  endLoading(): void {
    this.isLoading = false
  }

  /** For `PageFrame` alone. */
  setElement(element: unknown): void {
    this.element = element instanceof HTMLIFrameElement ? element : null
  }
}

export type { FramedPage }

export const useFramedPage = (): FramedPage => shallowReactive(new FramedPage())
