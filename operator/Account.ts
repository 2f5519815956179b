/** Numbers games, scratch tickets, national lottery. */
export type Platform = 'ZEVO' | 'SCF' | 'KDV'

export interface NewMovement {
  /** The operator's clock. */
  at: number
  type: 'GIOCATA' | 'VINCITA' | 'BONUS' | 'RICARICA' | 'PRELIEVO' | 'STORNO'
  title: string
  /** Below zero when the money leaves the account. */
  amountCents: number
  game?: 'DIECIEMARBO' | 'MARBO' | 'DORABELLA' | 'SCF' | 'NV'
  /** Slip or ticket of a play or a win. */
  ticketId?: string
  withdrawal?: {
    method: string
    state: 'In attesa' | 'Eseguito' | 'Annullato'
    from: Platform
  }
  bonus?: { promotion: string; code: string; remainingCents: number; expiresAt: number }
}

export interface Movement extends NewMovement {
  id: string
}

/** What the retailer asks of the player after a login. */
export interface Reminder {
  type: string
  isBlocking: boolean
  /** 0 is listed only, 1 comes as a popup, 2 as a page of the retailer. */
  visibility: 0 | 1 | 2
  dueInDays: number
}

/** A player's gaming account. All amounts are whole cents. */
export class Account {
  reminders: readonly Reminder[] = []
  private readonly balances: Map<Platform, number>
  private readonly recorded: Movement[] = []

  constructor(
    readonly id: string,
    readonly username: string,
    readonly password: string,
    readonly nickname: string,
    balanceCents: Partial<Record<Platform, number>>,
  ) {
    this.balances = new Map(Object.entries(balanceCents) as [Platform, number][])
  }

  isRegisteredOn(platform: Platform): boolean {
    return this.balances.has(platform)
  }

  register(platform: Platform) {
    if (!this.isRegisteredOn(platform)) this.balances.set(platform, 0)
  }

  balanceCents(platform: Platform): number {
    return this.balances.get(platform) ?? 0
  }

  /** Takes the whole amount, or nothing and answers false when the balance is too low. */
  pay(platform: Platform, amountCents: number): boolean {
    const balanceCents = this.balanceCents(platform)
    if (checked(amountCents) > balanceCents) return false
    this.balances.set(platform, balanceCents - amountCents)
    return true
  }

  credit(platform: Platform, amountCents: number) {
    this.balances.set(platform, this.balanceCents(platform) + checked(amountCents))
  }

  /** Notes what happened; the money itself is moved by `pay` and `credit`. */
  addMovement(movement: NewMovement): Movement {
    const added = {
      ...movement,
      id: `${this.id}${String(this.recorded.length + 1).padStart(4, '0')}`,
    }
    this.recorded.push(added)
    return added
  }

  /** Newest first. */
  movements(): Movement[] {
    return this.recorded.toReversed().sort((one, other) => other.at - one.at)
  }

  /** Gives the money of a pending withdrawal back; false when there is none left to cancel. */
  cancelWithdrawal(movement: Movement, at: number): boolean {
    const { withdrawal, amountCents } = movement
    if (withdrawal?.state !== 'In attesa') return false
    withdrawal.state = 'Annullato'
    this.credit(withdrawal.from, -amountCents)
    this.addMovement({ at, type: 'STORNO', title: 'Storno prelievo', amountCents: -amountCents })
    return true
  }
}

function checked(amountCents: number): number {
  if (Number.isInteger(amountCents) && amountCents >= 0) return amountCents
  throw new RangeError(`account: ${amountCents} is no amount in whole cents`)
}
