import { computed, ref, watch } from 'vue'
import { appState } from '@/appState'
import { LAYERS } from '@/core/constants'
import type { ModuleSection, SectionName, StepOf } from '@/core/sections'
import { BUS, useBus } from '@/core/events/viewBus'
import type { GameName } from './gameRecords'

/** The game's own name is its first step. */
type GameStepSection<Name extends GameName> = Name | `${Name}-${StepOf<Name>}`

interface StepsSetup<Name extends GameName> {
  name: Name
  /** Further sections that open this game. */
  aliases?: readonly ModuleSection[]
  /** The module that the stack layer has on top. */
  currentSection: () => string
  /** The purchase result was left, for another step or for a section outside the game. */
  onDetailLeft: (isInsideGame: boolean) => void
}

/** Follows the step that the section history announces, and asks it for the next. */
export function useGameSteps<Name extends GameName>(setup: StepsSetup<Name>) {
  const { name, aliases = [] } = setup
  const currentStateView = ref<string>(name)
  const isOwnSection = (section: string) =>
    section === name || aliases.some((one) => one === section)

  /** After a router navigation the root lives on, hidden: what happens then is not for it. */
  const isShown = computed(
    () => appState.routingLayer === LAYERS.STACK && isOwnSection(setup.currentSection()),
  )
  /** A step that fell due under another screen; the way back from the help page leads to it. */
  let dueStep: StepOf<Name> | undefined

  function gotoView(step: StepOf<Name>): void {
    dueStep = isShown.value ? undefined : step
    if (isShown.value) BUS.emit('CHANGE-VIEW-SECTION', `${name}-${step}` as SectionName)
  }

  function startAnew(): void {
    dueStep = undefined
    currentStateView.value = name
  }

  function onNewSectionEvent(section: SectionName, lastSection: SectionName | ''): void {
    dueStep = undefined
    const isStep = section.startsWith(`${name}-`)
    if (isStep) currentStateView.value = section
    else if (isOwnSection(section)) currentStateView.value = name
    if (lastSection === `${name}-detail_1`) setup.onDetailLeft(isStep || isOwnSection(section))
  }

  useBus('NEW-VIEW-SECTION', onNewSectionEvent)
  watch(isShown, () => dueStep && gotoView(dueStep))

  return {
    currentStateView: computed(() => currentStateView.value as GameStepSection<Name>),
    isShown,
    isOwnSection,
    gotoView,
    startAnew,
  }
}
