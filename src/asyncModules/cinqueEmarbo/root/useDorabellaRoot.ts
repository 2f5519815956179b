import { computed, proxyRefs, ref, watch } from 'vue'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import type { CardKind } from '@/services/games/dorabella/giocata'
import { winEuro } from '@/services/games/dorabella/postLogOnParameters'
import { useGameRoot } from '@/services/games/root/useGameRoot'
import { startCinqueEMarbo } from '../engine'
import { emitGame } from '../engine/gameEvents'
import type { GameInputs } from './gameContext'
import { gameFields, playOptions } from './playTracking'
import { readReplayCard, type ReplayCard } from './readReplayCard'
import { takeAskedKind } from './takeAskedKind'
import { useInformation } from './useInformation'

const typeGameDefault = 'PLURIMA'
const USUAL_TOP_WIN_EURO = 1_000_000

export type DorabellaRoot = ReturnType<typeof useDorabellaRoot>

/** The state of one visit to Dorabella. `fillSlip` has the step screens take a card to replay. */
export function useDorabellaRoot(inputs: GameInputs, fillSlip: (card: ReplayCard) => void) {
  const model = startCinqueEMarbo()

  /** An entry that asks for no kind opens on the one shown last. */
  const typeGame = ref<CardKind>(typeGameDefault)
  /** The largest win of one combination of a reduced system, in whole euro. */
  const vincitaMaxRidotti = computed(
    () => winEuro(model.options.gamesParameters?.importoVincita, 5, 5) || USUAL_TOP_WIN_EURO,
  )

  const frame = useGameRoot({
    name: 'cinqueEmarbo',
    currentSection: () => inputs.currentSection,
    model,
    cardTypes: ['CINQUEEMARBO'],
    stripped: ['checkToken', 'statoGioco', 'salva', 'proposta'],
    replay: { read: (stored) => readReplayCard(stored, model.numbers) },
    tracking: {
      tag: () => 'DORA_BELLA',
      purchaseFields: (isBought) => ({
        ...gameFields(isBought ? model.detail.card : model.confirm.card),
        ...(isBought && playOptions(model.confirm.card, model.numbers.extraSelected)),
      }),
      bookingFields: (card) => ({
        ...gameFields(card),
        ...playOptions(card, model.numbers.extraSelected),
      }),
    },
    onEnter,
    onExit,
    onEnabled,
    onDetailLeft: (isInsideGame) => isInsideGame || emitGame('viewEmit_5emarbo_closeDetail'),
  })

  function onEnter(): void {
    typeGame.value = takeAskedKind() ?? typeGame.value
    emitGame('viewEmit_5emarbo_Enter', typeGame.value)
    emitGame(
      'viewEmit_5emarbo_changeNumberItemsResponseDetails',
      ZEVO_CONFIGURATIONS.itemsResponseDetailsCinqueEmarbo,
    )
    tracking('S1_SCELTA_NUMERI')
  }

  function onExit(): void {
    typeGame.value = typeGameDefault
    emitGame('viewEmit_5emarbo_Exit')
  }

  function onEnabled(): void {
    if (frame.replayCard.value) fillSlip(frame.replayCard.value)
  }

  /** Every page of this game is tracked with the kind of its slip. */
  function tracking(name: string, data?: Record<`$${string}`, unknown>): void {
    frame.tracking(`${name}_${typeGame.value}`, data)
  }

  watch(
    () => model.numbers.typeCard,
    (kind) => {
      if (kind === typeGame.value) return // an entry, which has tracked its page
      typeGame.value = kind
      tracking('S1_SCELTA_NUMERI')
    },
  )

  return proxyRefs({
    ...frame,
    ...useInformation(),
    inputs,
    model,
    typeGame,
    vincitaMaxRidotti,
    tracking,
  })
}
