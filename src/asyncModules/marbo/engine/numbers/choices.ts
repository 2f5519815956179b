/*
 * Works out the next choice from the present one without changing it; the caller writes the result
 * to the record. On a plain slip the tapped numbers are the source, while under a system the
 * groups are, and the heads are derived from them.
 */
import type { Choice } from './numbersRecord'
import { _getNumeriSelezionabili_, _getNumeriValidi_, type SistemKey } from './sistems'

export function plainChoice(selectedNumbers: number[]): Choice {
  return {
    numbersSelected: selectedNumbers.length,
    selectedNumbers,
    sistemSelected: 'NESSUNO',
    sistemNumberGroup: [],
  }
}

/** How a system begins: empty, but Gemelli with its twins. */
export function firstChoice(key: SistemKey): Choice {
  return groupChoice(key, key === 'GEMELLI' ? [_getNumeriValidi_(key, 0)] : [])
}

/** The same choice for a tap that is refused. `most` does not bind a system. */
export function choiceAfterTap(choice: Choice, number: number, most: number): Choice {
  const { selectedNumbers, sistemSelected: key, sistemNumberGroup: groups } = choice
  if (key === 'NESSUNO') {
    const others = selectedNumbers.filter((one) => one !== number)
    if (selectedNumbers.includes(number)) return plainChoice(others)
    // With `most` at 10 and ten chosen, an eleventh number gives back the same choice.
    return others.length < most ? plainChoice([...others, number]) : choice
  }

  if (key !== 'GEMELLI' && !_getNumeriSelezionabili_(key).includes(number)) return choice
  const group = _getNumeriValidi_(key, number)
  // Groups of a system never overlap, so a shared number means the same group: 21 finds [12, 21]
  // although its own group reads [21, 12].
  const others = groups.filter((chosen) => !chosen.some((member) => group.includes(member)))
  return groupChoice(key, others.length < groups.length ? others : [...others, group])
}

function groupChoice(sistemSelected: SistemKey, sistemNumberGroup: number[][]): Choice {
  const members = sistemNumberGroup.flat()
  const heads = _getNumeriSelezionabili_(sistemSelected).filter((head) => members.includes(head))
  return { ...plainChoice(heads), sistemSelected, sistemNumberGroup }
}
