import { computed, nextTick } from 'vue'
import type { HomeSectionProps } from '@/views/Home/homeInstance'

/** Whether a card of the home is the open one, and how its buttons change that. */
export function useOpenState(card: Readonly<HomeSectionProps>) {
  const isOpen = computed(() => !card.homeComponent.isCollapsed(card.name))

  async function toggle() {
    const collapsed = isOpen.value
    await nextTick()
    card.homeComponent.toggleCardCollapse(card.name, collapsed)
  }

  return { isOpen, toggle }
}
