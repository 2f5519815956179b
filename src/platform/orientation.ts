/*
 * Reads, locks and releases the screen's orientation through one lookup that allows for its
 * absence.
 */
import { PlatformError } from './PlatformError'

/**
 * `lock` is optional because some web views have the orientation object without it.
 */
type Orientation = ScreenOrientation & { lock?(orientation: string): Promise<void> }

export const orientation = {
  /** For example "portrait-primary"; empty when the web view doesn't tell. */
  get type(): string {
    return findOrientation()?.type ?? ''
  },

  /** Desktop browsers refuse. */
  async lockToPortrait(): Promise<void> {
    const found = findOrientation()
    if (!found?.lock) throw new PlatformError('orientation', 'unavailable')
    try {
      await found.lock('portrait')
    } catch (error) {
      throw new PlatformError('orientation', 'refused', error)
    }
  },

  unlock(): void {
    // Does nothing where the orientation is missing, whereas locking fails there.
    findOrientation()?.unlock()
  },
}

function findOrientation(): Orientation | undefined {
  return (screen as Partial<Screen>).orientation
}
