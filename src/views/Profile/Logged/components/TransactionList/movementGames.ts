import { findService } from '@/core/instanceServices'
import { slipIdOf, type OnlineTicket } from '@/services/tickets/online/onlineTicket'

interface MovementGame {
  name: string
  tracking: string
  /** How the game calls the number of a slip or ticket. */
  idLabel: string
  deepLink: string
  /** Its plays can be looked up among those bought online. */
  isNumbersGame?: boolean
}

const GAMES: Readonly<Record<string, MovementGame>> = {
  DIECIEMARBO: {
    name: 'DiecieMarbo',
    tracking: '10eMarbo',
    idLabel: 'ID SCHEDINA:',
    deepLink: '10eMarbo',
    isNumbersGame: true,
  },
  MARBO: {
    name: 'Marbo',
    tracking: 'marbo',
    idLabel: 'ID SCHEDINA:',
    deepLink: 'Marbo',
    isNumbersGame: true,
  },
  DORABELLA: {
    name: 'Dorabella',
    tracking: 'dorabella',
    idLabel: 'ID SCHEDINA:',
    deepLink: 'plurimeDoraBELLA',
    isNumbersGame: true,
  },
  SCF: {
    name: 'Scalfito',
    tracking: 'scalfito',
    idLabel: 'ID BIGLIETTO:',
    deepLink: 'vetrinaSF',
  },
  NV: {
    name: 'Nivarra',
    tracking: 'nivarra',
    idLabel: 'SERIE E NUMERO:',
    deepLink: 'vetrinaNivarra',
  },
}

export function findGame(code: string): MovementGame | undefined {
  return Object.hasOwn(GAMES, code) ? GAMES[code] : undefined
}

/** The end of a tracking text: the game, if there is one, and the kind of movement. */
export function trackingWords(detail: { game: string; transactionType: string }): string {
  const { game, transactionType } = detail
  const words = game ? [findGame(game)?.tracking ?? game.toLowerCase()] : []
  return [...words, transactionType.toLowerCase()].map((word) => `:${word}`).join('')
}

interface FoundPlay {
  play: OnlineTicket
  from: 'PendingOnlineTickets' | 'ClosedOnlineTickets'
}

/** The play as this device follows it. One that stands in both lists has been settled. */
export function findOnlinePlay(game: string, ticketId: string): FoundPlay | undefined {
  const model = findService('OnlineTicketsService')?.model
  if (!model || !findGame(game)?.isNumbersGame) return undefined
  const findIn = (plays: readonly OnlineTicket[], from: FoundPlay['from']) => {
    const play = plays.filter((ticket) => slipIdOf(ticket) === ticketId).at(-1)
    return play && { play, from }
  }
  return (
    findIn(model.ticketsClosed, 'ClosedOnlineTickets') ??
    findIn(model.ticketsPending, 'PendingOnlineTickets')
  )
}
