import { onMounted, onUnmounted } from 'vue'
import { BUS, useBus } from '@/core/viewBus'

/**
 * Lies as one layer above the screens: a step back from here tells `onBack`, which may lead
 * elsewhere. Without it, the step back is all that happens.
 */
export function useModalLayer(
  layerName: string,
  onBack?: (notice: { opened: boolean }) => void,
): { announceClosed: () => void } {
  const announce = (open: boolean) => BUS.emit('CURRENT-MODAL-LAYER', { open, name: layerName })
  /** Before a screen's own step back, which would count as the player's way out of the layer. */
  const announceClosed = () => announce(false)

  useBus('BACK-FOR-CURRENT-MODAL-LAYER', ({ opened, name }) => {
    if (name === layerName) onBack?.({ opened })
  })
  onMounted(() => announce(true))
  onUnmounted(announceClosed)

  return { announceClosed }
}
