/*
 * Keeps which of the EXTRA and GONG panels is open in step with what the slip holds. Presses send
 * switching events to the engine and then read the slip to learn the outcome. The open tab is
 * local state, the options belong to the slip, and watches close or remove what no longer fits
 * when the slip changes by another way, such as a replayed card or a reset.
 */
import { readonly, ref, watch } from 'vue'
import { BUS } from '@/core/events/viewBus'
import { emitGame } from '../../engine/gameEvents'
import { trackedEuro } from '../useOptionsTracking'
import type { ChoiceContext } from './choiceContext'

declare module '@/core/events/viewBus' {
  interface ViewEvents {
    CHANGED_CARD: []
  }
}

/** The two options that have a panel under their tab. */
export type PanelTab = 'EXTRA' | 'GONG'

/** Zevoro Rez, Vudeva Riv, EXTRA and GONG. At most one panel is open. */
export function useOptionTabs({ options, track, noteChoice, scrollDown }: ChoiceContext) {
  const tabOptionsSelected = ref<PanelTab>()
  const tabelloneGongOpen = ref(false)

  function closeTab(): void {
    tabOptionsSelected.value = undefined
  }

  function closeEmptyGongTab(): void {
    // A GONG tab with a number stays open; one without is dropped as soon as the player turns to
    // another choice.
    if (tabOptionsSelected.value === 'GONG' && !options.gongNumber) closeTab()
  }

  function pressZevoroRez(): void {
    emitGame('viewEmit_10emarbo_ChangeSpecialNumber')
    // The flag is read after the event, so it tells the new state: true is tracked as "selezione",
    // false as "deselezione".
    noteSwitch('oro', options.specialNumber)
  }

  function pressVudevaRiv(): void {
    emitGame('viewEmit_10emarbo_ChangeSecondSpecialNumber')
    noteSwitch('vudeva riv', options.secondSpecialNumber)
  }

  function noteSwitch(option: string, isOn: boolean): void {
    noteChoice()
    track(`opzioni gioco:${isOn ? 'selezione' : 'deselezione'}:${option}`)
  }

  // The first press opens the panel and switches EXTRA on, unless the slip already has it. A press
  // while the panel is open takes EXTRA off again.
  function pressExtra(): void {
    if (tabOptionsSelected.value === 'EXTRA') return removeExtra()
    tabOptionsSelected.value = 'EXTRA'
    if (!options.overtimeSelected) addExtra()
    scrollDown()
  }

  function addExtra(): void {
    switchExtra()
    // Starts EXTRA at its ceiling: an amount of 200 with a maximum of 150 gives 150. Without an
    // amount the ceiling would be 0, which stands for no EXTRA, so nothing is sent.
    if (options.amount > 0) emitGame('viewEmit_10emarbo_ChangeAmountOvertime', highestExtra())
    track(`opzioni gioco:selezione:extra:${trackedEuro(options.amountOvertime)}`)
  }

  /** Its panel may be closed: another one has opened, or a card has brought EXTRA. */
  function removeExtra(): void {
    if (tabOptionsSelected.value === 'EXTRA') closeTab()
    if (!options.overtimeSelected) return // the slip has been cleared
    track(`opzioni gioco:cancella:extra:${trackedEuro(options.amountOvertime)}`)
    // Comes after the tracking, which needs the amount still on the slip. Should the switch take
    // that amount to 0, the watch below calls removeExtra again, and the check of overtimeSelected
    // keeps it from switching EXTRA back on.
    switchExtra()
    scrollDown()
  }

  function switchExtra(): void {
    emitGame('viewEmit_10emarbo_ChangeOvertimeSelected')
    BUS.emit('CHANGED_CARD')
    noteChoice()
  }

  const highestExtra = () => Math.min(options.amount, options.massimoImportoOvertime)

  function typeExtraAmount(): void {
    BUS.emit('OPEN-INPUTS-10EMARBO', {
      type: 'amountExtra',
      value: options.amountOvertime,
      maxAmountPermit: highestExtra(),
    })
  }

  // Three cases: an open panel with a number loses both, a closed one opens, and an open one
  // without a number stays open. The number board comes up by itself only when the panel opens
  // without a number.
  function pressGong(): void {
    const isOpen = tabOptionsSelected.value === 'GONG'
    if (isOpen && options.gongNumber) {
      removeGongNumber()
      closeTab()
    } else {
      if (!isOpen && !options.gongNumber) tabelloneGongOpen.value = true
      tabOptionsSelected.value = 'GONG'
    }
    scrollDown()
  }

  function setGongNumber(number: number): void {
    // Tracked before the event, while the slip still tells whether an earlier number is being
    // changed or a first one chosen.
    track(`opzioni gioco:${options.gongNumber ? 'modifica' : 'selezione'}:gong:${number}`)
    emitGame('viewEmit_10emarbo_setNumberGong', number)
  }

  function removeGongNumber(): void {
    if (!options.gongNumber) return
    track(`opzioni gioco:cancella:gong:${options.gongNumber}`)
    emitGame('viewEmit_10emarbo_setNumberGong', null)
  }

  // Not `flush: 'sync'`: in the middle of a reset the amount may be 0 while EXTRA is still on.
  watch(
    () => options.amountOvertime,
    (cents) => cents === 0 && removeExtra(),
  )
  // Follows the slip and not the presses, so a gold option set by any event closes an empty GONG
  // tab.
  watch([() => options.specialNumber, () => options.secondSpecialNumber], closeEmptyGongTab)

  return {
    tabOptionsSelected: readonly(tabOptionsSelected),
    tabelloneGongOpen,
    closeTab,
    closeEmptyGongTab,
    pressZevoroRez,
    pressVudevaRiv,
    pressExtra,
    removeExtra,
    typeExtraAmount,
    pressGong,
    setGongNumber,
    removeGongNumber,
  }
}
