/*
 * Asks the engine for the plays that a system generates and holds them in a ref for the screen.
 * The request is built from the focused slot and goes out as an event with a callback, so the ref
 * keeps its former value until the answer arrives.
 */
import { shallowRef } from 'vue'
import type { Combination } from '@/services/games/dorabella/developSystem'
import { emitGame } from '../engine/gameEvents'
import { numbersOf } from '../engine/numbers/slots'
import type { DorabellaRoot } from '../root/useDorabellaRoot'

/** The plays that the system on the slip generates, for as long as the player looks at them. */
export function useDevelopment(game: DorabellaRoot) {
  const { numbers, options } = game.model
  const sviluppoSistema = shallowRef<Combination[] | null>(null)

  function getNumberCombinations(): void {
    const { numberCombinations, currentFocusSlot } = numbers.slotCombinations
    // Without plays to generate, neither the tracking call nor the request is made.
    if (numberCombinations === 0) return
    game.tracking('MODALE_GIOCATE_GENERATE')
    const event =
      numbers.typeCard === 'SISTEMA_INTEGRALE'
        ? 'viewEmit_5emarbo_Get_Sviluppo_Integrale'
        : 'viewEmit_5emarbo_Get_Sviluppo_ridotto'
    const request = {
      numeri: numbersOf(currentFocusSlot),
      cinquine: numberCombinations,
      importoOvertime: numbers.extraSelected ? (options.amountMinExtra ?? 0) : 0,
      overtimeSelezionato: numbers.extraSelected,
    }
    emitGame(event, request, ({ cinquine }) => (sviluppoSistema.value = cinquine))
  }

  return { sviluppoSistema, getNumberCombinations }
}
