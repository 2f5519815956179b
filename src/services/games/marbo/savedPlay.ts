import { readList, readNumber } from '@/core/draws/drawAnswers'
import { readText } from '@/core/readText'
import { readPlayedNumbers } from '../answerMembers'
import type { GameAnswer } from '../gameRequests'
import type { ListedStake } from './giocata'
import { stakesIn, textsIn } from './playMembers'

/** A play that the server has kept for an account. */
export interface SavedPlay {
  numeri: number[]
  ruote: string[]
  poste: ListedStake[]
  abbonamenti: number
  multiple: number
  sistema: string
  giocataPromozionale?: string | null
}

/** Wheels and stakes that it lacks are left for the player to choose. */
export function readSavedPlay(answer: GameAnswer): SavedPlay {
  return {
    numeri: readList(answer, 'numeri').length > 0 ? readPlayedNumbers(answer) : [], // Gemelli has none
    ruote: textsIn(answer.ruote),
    poste: stakesIn(answer.poste),
    abbonamenti: readNumber(answer, 'abbonamenti'),
    multiple: readNumber(answer, 'multiple'),
    sistema: readText(answer.sistema),
    giocataPromozionale: readText(answer.giocataPromozionale) || null,
  }
}
