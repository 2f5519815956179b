import { ref, watch } from 'vue'
import { prefersReducedMotion } from '@/components/ui/prefersReducedMotion'

const DISTANCE_PX = 200

/** Brings on what a choice has added below, once it is drawn; several choices at once scroll once. */
export function useScrollDown(area: () => HTMLElement | null): () => void {
  const requests = ref(0)

  watch(
    requests,
    () =>
      area()?.scrollBy({ top: DISTANCE_PX, behavior: prefersReducedMotion() ? 'auto' : 'smooth' }),
    { flush: 'post' },
  )

  return () => void (requests.value += 1)
}
