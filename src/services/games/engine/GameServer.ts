import { askGameService } from '@/core/http/askGameService'
import { logInfo } from '@/core/Logger'
import { CLIENT } from '@/core/store'
import { whileWaiting } from '@/core/waiting'
import { readGameAnswer, withAccountQuery, type GameAnswer } from '../gameRequests'
import { tellUnavailable } from './serviceMessages'

interface Exchange {
  url: string
  /** With a body the request is a POST. */
  body?: object
  onAnswer: (answer: GameAnswer) => void
  /** After a failed request, and after an exception in `onAnswer` or the steps that it runs. */
  onFailure?: () => void
}

/** One game's way to its service. */
export class GameServer {
  /** Outlasts a logout: it is the token that authorises, not this. */
  private lastAccountId: string | undefined
  private visitCount = 0

  constructor(readonly logPrefix: string) {}

  /** A link can open the game anew while it waits: what an earlier visit asked is then dropped. */
  beginVisit(): void {
    this.visitCount += 1
  }

  /** Gives the test whether the visit is still the one of this moment. */
  watchVisit(): () => boolean {
    const { visitCount } = this
    return () => visitCount === this.visitCount
  }

  ask(url: string, body?: object): Promise<unknown> {
    this.noteAccount()
    return askGameService(url, body)
  }

  /** For a pre-validation or a purchase. A game that forgets the account uses `withAccountQuery`. */
  withAccount(address: string): string {
    this.noteAccount()
    return withAccountQuery(address, this.lastAccountId)
  }

  /** Asks under the loading cover. */
  exchange({ url, body, onAnswer, onFailure = tellUnavailable }: Exchange): void {
    const isSameVisit = this.watchVisit()
    whileWaiting(() => this.ask(url, body))
      .then((answer) => isSameVisit() && onAnswer(readGameAnswer(answer)))
      .catch((error: unknown) => {
        logInfo(this.logPrefix, error)
        if (isSameVisit()) onFailure()
      })
  }

  private noteAccount(): void {
    this.lastAccountId = CLIENT.stateClient?.idContoGioco ?? this.lastAccountId
  }
}
