import { watch } from 'vue'

/** Runs each time the flag turns true, but not for a flag that is true from the start. */
export function whenTrue(flag: () => boolean, run: () => void): void {
  watch(flag, (isTrue) => isTrue && run())
}
