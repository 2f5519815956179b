/*
 * Answers the show's bus commands with data from the game service. Most commands go through one
 * wrapper that sends the request, passes the reply to a reader and hands the result to next, or
 * calls fail when either step throws. Each request takes the signal of the round it started in,
 * and the wrapper drops whatever arrives after that round has ended. The commands exist on the bus
 * only once _init_ has run.
 */
import { readAccepted, readFrequentCountdown, readFrequentDraws } from '@/core/draws/drawAnswers'
import { untilAborted } from '@/core/draws/untilAborted'
import { ZEVO_SERVICES } from '@/core/endpoints'
import { askGameService } from '@/core/http/askGameService'
import { logInfo } from '@/core/Logger'
import { fillPlaceholders } from '@/core/messages/fillPlaceholders'
import { CLIENT } from '@/core/store'
import { whileWaiting } from '@/core/waiting'
import type { Next } from '@/services/games/engine/moduleCommand'
import { readFrequentPlays, readSubscriptionDraws, type PlaysAnswer } from './frequentPlays'
import { EBUS } from './showEvents'
import type { ShowCycle } from './ShowCycle'

const LOG = '[core] ESTRAZIONE-FREQUENTE-SERVICES-MODULE'
const { DIECIEMARBO } = ZEVO_SERVICES

/** The requests of the show, as steps of its bus. */
export class EstrazioneFrequenteServices {
  constructor(private readonly cycle: ShowCycle) {}

  _init_(): void {
    logInfo(LOG, 'init')
    EBUS.cmd('SERVICE-MODULE-getNextGame', this._getNextGame_)
    EBUS.cmd('SERVICE-MODULE-getClientListPlay', this._getClientListPlay_)
    EBUS.cmd('SERVICE-MODULE-getCurrentExtraction', this._getCurrentExtraction_)
    EBUS.cmd('SERVICE-MODULE-getLastListExtractionS', this._getLastListExtractions_)
    EBUS.cmd('SERVICE-MODULE-getNumberSubscribe', (playId: string, next) => {
      void this._getNumberSubscribe_(playId, next)
    })
  }

  private readonly _getNextGame_ = this.request(
    () => askGameService(fresh(DIECIEMARBO.PROSSIMA_RACOLTA_FREQUENTE)),
    readNextGame,
  )

  /**
   * The reader passes the value through, because askPlays has to check whose reply it is before
   * reading it.
   */
  private readonly _getClientListPlay_ = this.request(askPlays, (plays) => plays)

  private readonly _getCurrentExtraction_ = this.request(askDraws, readFrequentDraws)

  private readonly _getLastListExtractions_ = this.request(askDraws, readFrequentDraws)

  private request<Data, Answer>(
    ask: (data: Data) => Promise<unknown>,
    read: (answer: unknown) => Answer,
  ) {
    const answer = async (data: Data, next: Next<Answer>, fail: () => void) => {
      // Taken before the wait: end() installs a new controller, so a signal looked up afterwards
      // would belong to the next round and hide that this one is over.
      const { signal } = this.cycle
      try {
        const answer = await ask(data)
        if (!signal.aborted) next(read(answer))
      } catch (error) {
        // Neither next nor fail runs here, so a late failure can't plan a retry in the new round.
        if (signal.aborted) return
        console.warn(LOG, error)
        fail()
      }
    }
    return (data: Data, next: Next<Answer>, fail: () => void) => void answer(data, next, fail)
  }

  /** A play without the list of its draws is still worth reading: a failure is not shown. */
  private async _getNumberSubscribe_(playId: string, next: Next<unknown>): Promise<void> {
    const { signal } = this.cycle
    const address = fillPlaceholders(DIECIEMARBO.SCONTRINO_UNICO, [playId], encodeURIComponent)
    try {
      const answer = await whileWaiting(() => untilAborted(askGameService(address), signal))
      next(readSubscriptionDraws(answer))
    } catch (error) {
      if (!signal.aborted) console.warn(LOG, error)
    }
  }
}

async function askPlays(draw: object): Promise<PlaysAnswer> {
  const session = currentSession()
  const asked = askGameService(fresh(DIECIEMARBO.ELENCO_GIOCATE_FREQUENTI), draw)
  await asked.catch(() => {}) // a failure, too, concerns only the player who has asked
  // Awaiting the same promise again sends no second request, but rethrows a failure if the session
  // is unchanged. After a logout the session is false, so the answer is OUTDATED and no retry
  // follows.
  return session === currentSession() ? readFrequentPlays(await asked) : 'OUTDATED'
}

const currentSession = () => CLIENT.logged && CLIENT.stateClient

const askDraws = (draws: object) => askGameService(DIECIEMARBO.RACCOLTE_FREQUENTI, draws)

/** An address that no cache has an answer to. */
const fresh = (address: string) => `${address}?_=${Date.now()}`

/** Null while the server knows of no next draw. */
function readNextGame(answer: unknown) {
  // Null goes through next, not fail; the controller then asks again after 5 seconds.
  return readAccepted(answer).messaggio ? null : readFrequentCountdown(answer)
}
