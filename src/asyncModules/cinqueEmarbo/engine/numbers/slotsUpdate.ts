/*
 * Reads the slots of the slip, leaves out slots and cells with an error, and sorts the rest into
 * complete and unfinished by the least length for the card kind. The unfinished positions and the
 * number of plays are written back to the record, while the complete combinations are returned. A
 * repeat empties only slotsNumbers.
 */
import { numeroCinquineOf } from '@/services/games/dorabella/postLogOnParameters'
import type { NumbersRecord, SlotsUpdate } from './numbersRecord'
import { numbersOf } from './slots'

/** Counts the slip's combinations, notes its unfinished slots, and gives what the options price. */
export function _updateModel_(record: NumbersRecord): SlotsUpdate {
  const { typeCard, slotCombinations: slip } = record
  const least = typeCard === 'PLURIMA' ? slip.numbersForSlotPlurime : slip.minNumbersForSlotSistemi
  const sound = slip.slots
    .filter(({ error }) => !error)
    .map(({ extra, numbers: cells }) => ({
      extra,
      numbers: numbersOf({ numbers: cells.filter(({ error }) => !error) }),
    }))
  const slotsExtra = sound.filter(({ numbers }) => numbers.length >= least)
  const combinations = slotsExtra.map(({ numbers }) => [...numbers])

  slip.partialSltots = sound.flatMap(({ numbers }, index) =>
    numbers.length > 0 && numbers.length < least ? index + 1 : [],
  )
  slip.numberCombinations = countPlays(record, combinations)

  const hasRepeat = slip.errorEgualSlots || slip.errorEgualNumbers !== false
  return { slotsNumbers: hasRepeat ? [] : combinations, card: null, typeCard, slotsExtra }
}

function countPlays(record: NumbersRecord, combinations: number[][]): number {
  const [first] = combinations
  // Outside PLURIMA the table of the kind turns the first combination's length into plays, so
  // seven numbers in SISTEMA_INTEGRALE count as 21.
  if (!first || record.typeCard === 'PLURIMA') return combinations.length
  const isFullSystem = record.typeCard === 'SISTEMA_INTEGRALE'
  const table = isFullSystem ? record.numberCombinationIntegral : record.numberCombinationRidotti
  return numeroCinquineOf(table, first.length)
}
