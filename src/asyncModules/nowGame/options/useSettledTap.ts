import { onScopeDispose, ref, watch } from 'vue'

const DOUBLE_TAP_MS = 500

/**
 * False for a moment after the owner has appeared, and after what covered it has gone: the second
 * half of a double tap must not press what has come under the finger.
 */
export function useSettledTap(isCovered: () => boolean) {
  const isSettled = ref(false)
  let timer: ReturnType<typeof setTimeout> | undefined

  watch(
    isCovered,
    (isCoveredNow) => {
      clearTimeout(timer)
      isSettled.value = false
      if (!isCoveredNow) timer = setTimeout(() => (isSettled.value = true), DOUBLE_TAP_MS)
    },
    { immediate: true },
  )
  onScopeDispose(() => clearTimeout(timer))

  return isSettled
}
