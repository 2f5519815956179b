import { computed, ref } from 'vue'
import type { OptionsRecord } from '../engine/options/optionsRecord'

/** How the slip's five-minute draws stand to the special prizes; 'none' while there is no word of it. */
export type SpecialPrizes = 'none' | 'belowThreshold' | 'reached'

/** The hints of the Varur Ezaz, the hours in which five-minute draws have special prizes. */
export function useHappyHour(options: OptionsRecord, isHappyHour: () => boolean) {
  /** It invites a player who makes a choice without the five-minute draw, until one is made with it. */
  const bubble = ref<'waiting' | 'inviting' | 'done'>('waiting')

  const isBubbleShown = computed(() => isHappyHour() && bubble.value === 'inviting')

  const specialPrizes = computed<SpecialPrizes>(() => {
    const { concorsiSpeciali, frequent, totalBaseAmountFrequentPlusOptions: drawCents } = options
    if (!isHappyHour() || !frequent || !concorsiSpeciali) return 'none'
    const thresholdCents = Math.round(concorsiSpeciali.condizioneHH * 100)
    return drawCents >= thresholdCents ? 'reached' : 'belowThreshold'
  })

  function noteChoice(): void {
    if (options.frequent) bubble.value = 'done'
    else if (bubble.value === 'waiting') bubble.value = 'inviting'
  }

  return { isBubbleShown, specialPrizes, noteChoice }
}
