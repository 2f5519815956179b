import { onMounted, onUnmounted } from 'vue'
import { ACTION_TYPES } from '@/core/constants'
import { service } from '@/core/instanceServices'
import { BUS, useBus } from '@/core/events/viewBus'

/**
 * Lies as one layer above the screens: a step back from here tells `onBack`, which may lead
 * elsewhere. Without it, the step back is all that happens.
 */
export function useModalLayer(layerName: string, onBack?: (notice: { opened: boolean }) => void) {
  const announce = (open: boolean) => BUS.emit('CURRENT-MODAL-LAYER', { open, name: layerName })
  const announceClosed = () => announce(false)

  useBus('BACK-FOR-CURRENT-MODAL-LAYER', ({ opened, name }) => {
    if (name === layerName) onBack?.({ opened })
  })
  onMounted(() => announce(true))
  onUnmounted(announceClosed)

  return {
    announceClosed,
    /** The screen's own step back. */
    goBack() {
      announceClosed() // else it would count as the player's way out of the layer
      service('ActionsService').execAction(ACTION_TYPES.GOBACK)
    },
  }
}
