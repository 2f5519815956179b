import { ref, watch } from 'vue'
import { CLIENT } from '@/core/store'
import type { DrawShow } from './drawShow'
import { isShowSeen } from './useShowTimeline'

function currentPlayer(): string | null {
  const { logged, stateClient } = CLIENT
  if (!logged || !stateClient || !isShowSeen()) return null
  return `${stateClient.vendorId} ${stateClient.idContoGioco}`
}

/** Whose plays a show tells of. They stay when the session ends, until another player logs in. */
export function useShownPlayer({
  openDetail,
  detailsPlayed,
}: Pick<DrawShow<unknown>, 'openDetail' | 'detailsPlayed'>) {
  const player = ref(currentPlayer())
  watch(currentPlayer, (current) => {
    if (!current || current === player.value) return
    player.value = current
    openDetail.value = false
    detailsPlayed.value = null
  })
  return player
}
