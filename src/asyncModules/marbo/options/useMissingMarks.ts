import { reactive, readonly } from 'vue'
import { whenTrue } from '@/core/whenTrue'
import type { OptionsRecord } from '../engine/options/optionsRecord'

const NO_MARKS = { error: false, targetErrorAmountMarbo: false, targetErrorRuoteMarbo: false }

/** What a player who wants to go on has still to choose: marked headings, and a banner (`error`). */
export function useMissingMarks(options: OptionsRecord, isNewVisit: () => boolean) {
  const marks = reactive({ ...NO_MARKS })

  const hasStake = () => options.totalSortiAmount > 0
  const hasWheel = () => options.numberRuoteSelected > 0

  function markMissing(): void {
    marks.targetErrorAmountMarbo = !hasStake()
    marks.targetErrorRuoteMarbo = !hasWheel()
    marks.error = !hasStake() || !hasWheel()
  }

  function closeBanner(): void {
    marks.error = false
  }

  /** The first choice that is made closes the banner, even if the other is still marked. */
  function unmark(heading: 'targetErrorAmountMarbo' | 'targetErrorRuoteMarbo'): void {
    if (marks[heading]) closeBanner()
    marks[heading] = false
  }

  whenTrue(hasStake, () => unmark('targetErrorAmountMarbo'))
  whenTrue(hasWheel, () => unmark('targetErrorRuoteMarbo'))
  whenTrue(isNewVisit, () => Object.assign(marks, NO_MARKS))

  return { marks: readonly(marks), markMissing, closeBanner }
}
