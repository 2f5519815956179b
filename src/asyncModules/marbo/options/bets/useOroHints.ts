/*
 * Derives a hint and a tip from the options. The tip moves one way, from 'undecided' to 'shown' to
 * 'over', and is reviewed whenever the total stake changes.
 */
import { computed, ref, watch } from 'vue'
import { goesWithOro, isPlayed } from '../../engine/options/bets'
import type { OptionsRecord } from '../../engine/options/optionsRecord'

/** The hint says what Zevoro Rez needs. The tip says, once at most, that it could be added now. */
export function useOroHints(options: OptionsRecord) {
  const infoToolTipOro = ref<'undecided' | 'shown' | 'over'>('undecided')

  const played = computed(() => options.sorti.filter(isPlayed))
  const couldBeAdded = computed(
    () => options.numeroOroAbilitato && !options.numeroOroSelected && played.value.length > 0,
  )

  function review() {
    // `every` holds for an empty slip, so having no bets does not end the tip. A single played bet
    // that rules out the oro ends it for good.
    if (!played.value.every(goesWithOro)) infoToolTipOro.value = 'over'
    else if (couldBeAdded.value && infoToolTipOro.value === 'undecided') {
      infoToolTipOro.value = 'shown'
    }
  }

  function dismissTip() {
    // Dismissing a tip that was never shown must not use it up.
    if (infoToolTipOro.value === 'shown') infoToolTipOro.value = 'over'
  }

  watch(() => options.totalSortiAmount, review)

  return {
    isHintShown: computed(() => options.numeroOroAttivo && !options.numeroOroAbilitato),
    isTipShown: computed(() => infoToolTipOro.value === 'shown' && couldBeAdded.value),
    dismissTip,
  }
}
