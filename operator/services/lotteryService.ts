import { randomUUID } from 'node:crypto'
import type { Account } from '../Account'
import type { Operator } from '../Operator'

interface LotteryTicket {
  lotteryCode: string
  /** Which picture the ticket bears. */
  backgroundIndex: number
  purchaseTimestamp: number
  lotteryId: string
  transactionId: string
  /** Opens the ticket's receipt. */
  token: string
}

const TICKETS_PATH = '/cache/user/getTickets'
const DAY_MS = 86_400_000

/** Giulia's tickets with their age in days, newest first. The last is among her movements, too. */
const SAMPLE_TICKETS = { 'M 771205': 3, 'C 090342': 18, 'A 518663': 40, 'F 204817': 75 }

/** The national lottery's own service: the tickets that a player has bought online. */
export function lotteryService(operator: Operator) {
  const tickets = new Map<Account, LotteryTicket[]>()

  function getTickets({ gameAccount, token }: Record<string, unknown>) {
    const session = operator.accounts.session(token, gameAccount)
    if (session?.platform !== 'KDV') return { success: false }
    const { account } = session
    if (!tickets.has(account)) tickets.set(account, sampleTickets(account, operator.clock.now()))
    return { success: true, userTickets: tickets.get(account) }
  }

  operator.answerPartner('GET', TICKETS_PATH, ({ query }) => getTickets(query))
  operator.answerPartner('POST', TICKETS_PATH, ({ fields }) => getTickets(fields))
  // The app's built-in layout looks for the lottery where it finds every host of a local build.
  operator.answer('GET', TICKETS_PATH, ({ query }) => getTickets(query))
  operator.answer('POST', TICKETS_PATH, ({ fields }) => getTickets(fields))
}

function sampleTickets({ id, username }: Account, now: number): LotteryTicket[] {
  if (username !== 'giulia') return []
  return Object.entries(SAMPLE_TICKETS).map(([lotteryCode, ageDays], index, all) => ({
    lotteryCode,
    backgroundIndex: all.length - index,
    purchaseTimestamp: now - ageDays * DAY_MS,
    lotteryId: 'NV1',
    transactionId: `NV${id}${all.length - index}`,
    token: randomUUID(),
  }))
}
