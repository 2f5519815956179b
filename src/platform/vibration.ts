export const vibration = {
  /** Milliseconds, or a pattern of vibrations and pauses; 0 or an empty pattern ends it. */
  vibrate(duration: number | number[]): void {
    // not every web view has it
    if ('vibrate' in navigator) navigator.vibrate([duration].flat())
  },
}
