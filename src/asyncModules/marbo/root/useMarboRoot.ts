import { proxyRefs, ref } from 'vue'
import { BUS } from '@/core/events/viewBus'
import { useGameRoot } from '@/services/games/root/useGameRoot'
import { startMarbo } from '../engine'
import { emitGame } from '../engine/gameEvents'
import type { GameInputs } from './gameContext'
import { playTracking } from './playTracking'
import { readReplayCard, type ReplayCard } from './readReplayCard'
import { useInformation } from './useInformation'

export type MarboRoot = ReturnType<typeof useMarboRoot>

interface RootSetup {
  /** The module section last asked for. It changes before the inputs do, and stays on the way home. */
  currentContainerName: () => string
  /** Has the step screens take a card to replay. */
  fillSlip: (card: ReplayCard) => void
}

/** The state of one visit to Marbo or to MarboPiu. */
export function useMarboRoot(inputs: GameInputs, { currentContainerName, fillSlip }: RootSetup) {
  const model = startMarbo()
  const info = useInformation()
  const { customTrackingProperty, ...playFields } = playTracking(model)

  const marbopiu = ref(false)
  /** The wheel of the month was added by its own check box. */
  const dedadudoziFlagRuote = ref(false)
  /** The numbers of the plain slip, from the switch to MarboPiu until that visit has its types. */
  let importNumbers: number[] | undefined

  const frame = useGameRoot({
    name: 'marbo',
    aliases: ['marboPiu'],
    currentSection: () => inputs.currentSection,
    model,
    cardTypes: ['MARBO', 'MARBOPIU'],
    stripped: ['salva', 'sistema', 'proposta'],
    replay: {
      read: (stored) => readReplayCard(stored, model),
      fitsVisit: (stored) => Boolean(stored.giocataPromozionale) === marbopiu.value,
    },
    tracking: { tag: () => (marbopiu.value ? 'GIOCO_MARBO_PIU' : 'GIOCO_MARBO'), ...playFields },
    onEnter,
    onExit,
    onEnabled,
    onDetailLeft: () => emitGame('viewEmit_marbo_closeDetail'),
  })

  function onEnter(): void {
    marbopiu.value = currentContainerName() === 'marboPiu'
    dedadudoziFlagRuote.value = false // a visit that is left from a step gets no exit
    frame.tracking('S1_SCELTA_NUMERI')
    emitGame('viewEmit_marbo_Enter', marbopiu.value, () => marbopiu.value && setMarboPiuNumbers())
  }

  /** The engine is closed only for another module; else the next entry resets it. */
  function onExit(): void {
    const isOwnModule = ['marbo', 'marboPiu'].includes(currentContainerName())
    if (!isOwnModule && model.state.isOpen) emitGame('viewEmit_marbo_Exit', marbopiu.value)
  }

  function onEnabled(): void {
    if (frame.replayCard.value) fillSlip(frame.replayCard.value)
  }

  function switchToMarboPiu(): void {
    importNumbers = [...model.numbers.selectedNumbers]
    frame.exitSection()
    BUS.emit('CHANGE-VIEW-SECTION', 'marboPiu', true)
  }

  /** The explanation opens only now: an entry closes whatever lies over the game. */
  function setMarboPiuNumbers(): void {
    const numbers = importNumbers
    importNumbers = undefined
    if (!numbers || !model.state.enabled) return
    emitGame('viewEmit_convertTomarbopiu', numbers)
    info.openInfo('INFO_MARBO_PIU')
  }

  return proxyRefs({
    ...frame,
    ...info,
    inputs,
    model,
    marbopiu,
    dedadudoziFlagRuote,
    customTrackingProperty,
    switchToMarboPiu,
  })
}
