import { readonly, shallowRef, watch } from 'vue'

/** How many entries of a long list to draw: a batch more at every frame, so that no frame is late. */
export function useGrowingCount(length: () => number, batchSize: number) {
  const count = shallowRef(batchSize)

  watch(
    length,
    (total, _before, onCleanup) => {
      let frame = 0
      const growTo = (size: number) => {
        count.value = size
        if (size < total) frame = requestAnimationFrame(() => growTo(size + batchSize))
      }
      growTo(batchSize)
      onCleanup(() => cancelAnimationFrame(frame))
    },
    { immediate: true },
  )

  return readonly(count)
}
