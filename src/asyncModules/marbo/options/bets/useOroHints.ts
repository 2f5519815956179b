import { computed, ref, watch } from 'vue'
import { goesWithOro } from '../../engine/options/bets'
import type { OptionsRecord } from '../../engine/options/optionsRecord'

/** The hint says what Zevoro Rez needs. The tip says, once at most, that it could be added now. */
export function useOroHints(options: OptionsRecord) {
  const hideOro = ref(false)
  const infoToolTipOro = ref<'undecided' | 'shown' | 'over'>('undecided')

  const hasEnoughNumbers = () => options.valueNumbersSelected >= 2

  function review() {
    const played = options.sorti.filter(({ value }) => value > 0)
    if (!played.every(goesWithOro)) {
      hideOro.value = true
      infoToolTipOro.value = 'over'
      return
    }
    if (hasEnoughNumbers()) hideOro.value = false
    const couldBeAdded = played.length > 0 && !options.numeroOroSelected
    if (couldBeAdded && infoToolTipOro.value === 'undecided') infoToolTipOro.value = 'shown'
  }

  function dismissTip() {
    if (infoToolTipOro.value === 'shown') infoToolTipOro.value = 'over'
  }

  /** For a new visit: it begins without bets. */
  function forgetBets() {
    hideOro.value = false
    dismissTip()
  }

  watch(() => options.totalSortiAmount, review)

  return {
    isHintShown: computed(() => hideOro.value || !hasEnoughNumbers()),
    isTipShown: computed(() => infoToolTipOro.value === 'shown'),
    dismissTip,
    forgetBets,
  }
}
