import { computed, reactive, ref } from 'vue'
import type { PreparedDraw } from '@/services/draws/immediate/prepareDraws'

interface Surroundings {
  /** Turns the pager to the page of a draw; it comes to rest there, or where the player turns it. */
  turnTo: (index: number) => void
  tracking: (key: string) => void
}

/** Shows the draws of a slip one after another, until all have been seen or skipped. */
export function useDrawOrder(draws: PreparedDraw[], { turnTo, tracking }: Surroundings) {
  const listExtrations = reactive(draws)
  const lastIndex = draws.length - 1
  const count = lastIndex > 0 ? 'DIVERSE_GIOCATE' : 'SINGOLA_GIOCATA'

  const currenIndextExtration = ref(0)
  const currentExtration = computed(() => listExtrations[currenIndextExtration.value]!)
  /** Draws that ran to their end. */
  let gotoNextExtration = 0
  let isEndAllExtrations = false
  const allExtrationsEnd = ref(false)

  tracking(`S5_ANIMAZIONE_IMMEDIATA_INCORSO_${count}`)

  /** The pager stands on this draw. The one that is left counts as seen. */
  function show(index: number) {
    if (index === currenIndextExtration.value) return
    finish(currentExtration.value)
    const isSeenAgain = listExtrations[index]?.estrazioneFinita
    currenIndextExtration.value = index
    if (isSeenAgain) checkEnd()
  }

  function playNextExtraction() {
    currentExtration.value.estrazioneFinita = true
    gotoNextExtration += 1
    if (currenIndextExtration.value < lastIndex) turnTo(currenIndextExtration.value + 1)
    if (gotoNextExtration === draws.length) checkEnd()
  }

  function endAllExtrations() {
    isEndAllExtrations = true
    listExtrations.forEach(finish)
    currenIndextExtration.value = lastIndex
    turnTo(lastIndex)
    tracking('ESTRAZIONE_IMMEDIATA_SALTA')
    checkEnd()
  }

  function checkEnd() {
    if (allExtrationsEnd.value || !listExtrations.every((draw) => draw.estrazioneFinita)) return
    allExtrationsEnd.value = true
    tracking(`S5_ANIMAZIONE_IMMEDIATA_FINE_${count}`)
    if (!isEndAllExtrations) tracking('ANIMAZIONE_VISUALIZZATA_IMMEDIATA')
  }

  return {
    listExtrations,
    currentExtration,
    /** Every draw has been seen or skipped: the outcome may be asked for. */
    allExtrationsEnd,
    show,
    playNextExtraction,
    endAllExtrations,
  }
}

function finish(draw: PreparedDraw): void {
  draw.estrazioneFinita = true
  draw.numberExtrated = [...draw.numeri]
  draw.numeriOvertimeExtracted = [...draw.numeriOvertime]
  draw.numerGongEstracted = draw.numeroGongEstratto ?? null
}
