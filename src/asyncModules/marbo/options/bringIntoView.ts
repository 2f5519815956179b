import type { ComponentPublicInstance } from 'vue'
import { prefersReducedMotion } from '@/components/ui/prefersReducedMotion'

const HEADROOM_PX = 16

/** Scrolls the options to one of their sections. The keyboard's place goes with the eye. */
export function bringIntoView(section: ComponentPublicInstance | null): void {
  const element: unknown = section?.$el
  if (!(element instanceof HTMLElement)) return
  element.focus({ preventScroll: true })
  // Not `scrollIntoView`: near the end of the list it would move the shell's layers, too.
  element.closest('.scroll')?.scrollTo({
    top: element.offsetTop - HEADROOM_PX,
    behavior: prefersReducedMotion() ? 'auto' : 'smooth',
  })
}
