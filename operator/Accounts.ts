import { randomUUID } from 'node:crypto'
import type { Account, Platform } from './Account'
import type { Clock } from './clock'
import { sampleAccounts, sampleHistory, scriptedAccount } from './sampleAccounts'

export interface Session {
  token: string
  platform: Platform
  account: Account
}

const SESSION_MS = 24 * 3_600_000

/** Players with their balances, and who is logged in where. */
export class Accounts {
  private accounts = sampleAccounts()
  private sessions = new Map<string, Session & { usedAt: number }>()
  private oneShotTokens = new Map<string, Account>()

  constructor(private readonly clock: Clock) {}

  list(): readonly Account[] {
    return this.accounts
  }

  /** A user name that plays a prepared scene is let in with any password. */
  find(username: string, password: string): Account | undefined {
    const known = this.accounts.find((account) => account.username === username)
    if (known) return known.password === password || known.password === '' ? known : undefined
    const scripted = scriptedAccount(username, String(900_000 + this.accounts.length))
    if (scripted) this.accounts.push(scripted)
    return scripted
  }

  /** Undefined when the player is not registered on the platform. */
  openSession(account: Account, platform: Platform): Session | undefined {
    if (!account.isRegisteredOn(platform)) return undefined
    const now = this.clock.now()
    // counted back from the first login, so that a test may set the clock to any day before it
    if (account.movements().length === 0) {
      for (const movement of sampleHistory(account, now)) account.addMovement(movement)
    }
    const session = { token: randomUUID(), platform, account, usedAt: now }
    this.sessions.set(session.token, session)
    return session
  }

  session(token: unknown, accountId: unknown): Session | undefined {
    const session = this.sessions.get(String(token))
    const now = this.clock.now()
    if (session?.account.id !== String(accountId) || now - session.usedAt > SESSION_MS) {
      return undefined
    }
    session.usedAt = now
    return session
  }

  /** Ends the sessions of one player or, without one, everybody's. */
  endSessions(account?: Account) {
    for (const session of this.sessions.values()) {
      if (!account || session.account === account) this.sessions.delete(session.token)
    }
  }

  /** Opens one page of a retailer without another login. */
  createOneShotToken(account: Account): string {
    const token = `OST/${randomUUID()}+x=`
    this.oneShotTokens.set(token, account)
    return token
  }

  useOneShotToken(token: string): Account | undefined {
    const account = this.oneShotTokens.get(token)
    this.oneShotTokens.delete(token)
    return account
  }

  reset() {
    this.accounts = sampleAccounts()
    this.sessions.clear()
    this.oneShotTokens.clear()
  }
}
