import { ZEVO_MESSAGES } from '@/core/messages'
import { tell } from './serviceMessages'

/**
 * Names the choices of a replayed card that the operator has withdrawn since it was saved. Answers
 * whether there are any: then the slip is another one than the player asked for, and waits for them.
 */
export function tellLeftOut(names: readonly string[]): boolean {
  if (names.length === 0) return false
  tell(ZEVO_MESSAGES.SCHEDINA_CON_SCELTE_NON_DISPONIBILI, [names.join(', ')])
  return true
}
