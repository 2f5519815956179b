import { isSuccess } from '../gameRequests'
import type { GameServer } from './GameServer'
import type { Next } from './moduleCommand'
import { tellUnavailable } from './serviceMessages'

interface PostLogOn<Parameters> {
  url: string
  /** An answer without the limits that the game needs is a failure, too. */
  isParameters: (answer: unknown) => answer is Parameters
  next: Next<Parameters>
  /** Leaves the game disabled; the player is told after it. */
  fail: () => void
}

/** The first request of every entry into a game: what the game offers to this player. */
export function askPostLogOn<Parameters>(
  server: GameServer,
  { url, isParameters, next, fail }: PostLogOn<Parameters>,
): void {
  function onFailure(): void {
    fail()
    tellUnavailable()
  }

  server.beginVisit()
  server.exchange({
    url,
    onAnswer: (answer) => (isSuccess(answer) && isParameters(answer) ? next(answer) : onFailure()),
    onFailure,
  })
}
