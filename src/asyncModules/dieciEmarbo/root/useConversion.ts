import { onScopeDispose, watch, type Ref } from 'vue'
import type { StepOf } from '@/core/sections'
import { BUS } from '@/core/events/viewBus'
import { emitGame } from '../engine/gameEvents'

const OPTIONS = 'dieciEmarbo-options'

interface Steps {
  currentStateView: Readonly<Ref<string>>
  isShown: Readonly<Ref<boolean>>
  gotoView: (step: StepOf<'dieciEmarbo'>) => void
}

/**
 * Plays a bought slip again on the immediate draw. Asked for a section that it knows, the section
 * history drops its last entry, whichever that is. So "convert-to" pays for the way to the options,
 * and the old result for the way to the confirm step.
 */
export function useConversion({ currentStateView, isShown, gotoView }: Steps) {
  /** After a failed pre-validation: the confirm step and the result, which "Modifica" would meet. */
  let staleStepCount = 0

  function convertToImmediate(): void {
    gotoView('convert-to')
    gotoView('options')
    emitGame('viewEmit_10emarbo_converTo', 'IMMEDIATA', (result) => {
      if (result || currentStateView.value !== OPTIONS) return
      staleStepCount = 2
      dropStaleStep()
    })
  }

  function dropStaleStep(): void {
    if (staleStepCount === 0 || !isShown.value) return
    staleStepCount -= 1
    BUS.emit('CHANGE-VIEW-SECTION', OPTIONS, false) // without "false" the current step is ignored
  }

  // One after the other: of two steps back in one go, a web view may take only one.
  addEventListener('popstate', dropStaleStep)
  onScopeDispose(() => removeEventListener('popstate', dropStaleStep))
  watch(isShown, dropStaleStep)
  watch(currentStateView, () => (staleStepCount = 0), { flush: 'sync' })

  return { convertToImmediate }
}
