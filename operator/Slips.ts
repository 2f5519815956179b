import type { Account } from './Account'
import type { Clock } from './clock'
import type { Draw, Game } from './plays/Game'
import { sampleSlips } from './sampleSlips'
import {
  newReceipt,
  newReceiptId,
  newTransactionId,
  randomId,
  type Outcome,
  type PlayedDraw,
  type PlayedReceipt,
  type Player,
  type Receipt,
  type Slip,
} from './Slip'

const PROCESSING_MS = 1_000

/** What tax leaves of a prize. */
export const NET_PERCENT = 92

/** Enough to meet the rarest outcome of any play many times over. */
const MOST_TRIES = 10_000

/** The slips that were bought online, of all games, from the payment to the credited win. */
export class Slips {
  private slips: Slip[] = []
  private closedPurchases = new Map<string, { account: Account; word: string }>()
  private waiting: { draw: Pick<Draw, 'heldAt'>; settle: () => void }[] = []
  private orderedOutcomes: Outcome[] = []
  private accountsWithSamples = new Set<Account>()

  constructor(private readonly clock: Clock) {}

  /** Takes the price and issues the slip; undefined when the balance is too low. */
  buy<Play>(player: Player, game: Game<Play>, play: Play): Slip<Play> | undefined {
    const boughtAt = this.clock.now()
    const priceCents = game.priceCents(play)
    const receipts = game.receipts(play, boughtAt).map(newReceipt)
    if (!player.account.pay('ZEVO', priceCents)) return undefined

    const slip = {
      ...player,
      ...game.summary(play),
      id: `${game.idPrefix}-${randomId(3)}`,
      transactionId: newTransactionId(),
      game: game.name,
      play,
      priceCents,
      boughtAt,
      receipts,
    }
    this.slips.push(slip)
    player.account.addMovement({
      at: boughtAt,
      type: 'GIOCATA',
      title: `Giocata ${game.title}`,
      amountCents: -priceCents,
      game: game.name,
      ticketId: slip.id,
    })
    for (const receipt of receipts) this.awaitDraws(game, slip, receipt)
    this.settle()
    return slip
  }

  /** A purchase for a draw that has closed: it gets a transaction id, whose status is the word. */
  acceptTooLate({ account }: Player, word: string): string {
    const transactionId = newTransactionId()
    this.closedPurchases.set(transactionId, { account, word })
    return transactionId
  }

  /** How far a purchase has got; undefined when the player made no such purchase. */
  status(player: Player, id: string): string | undefined {
    const closed = this.closedPurchases.get(id)
    if (closed?.account === player.account) return closed.word
    const slip = this.find(player, id)
    if (!slip) return undefined
    const ageMs = this.clock.now() - slip.boughtAt
    return ageMs >= 0 && ageMs < PROCESSING_MS ? 'ELABORAZIONE' : 'COMPLETATA'
  }

  /** One of the account's slips by its own id or that of its transaction, maybe of one game only. */
  find<Play = unknown>(player: Player, id: unknown, game?: Game<Play>): Slip<Play> | undefined {
    return this.ofAccount(player, game).find((slip) => slip.id === id || slip.transactionId === id)
  }

  /** The account's slips at the player's retailer, oldest first, maybe of one game only. */
  list<Play = unknown>(player: Player, game?: Game<Play>): Slip<Play>[] {
    return this.ofAccount(player, game).filter((slip) => slip.retailerId === player.retailerId)
  }

  /** The receipts of the account's slips of one game, whichever retailer sold them, oldest first. */
  receipts<Play>(player: Player, game: Game<Play>): PlayedReceipt<Play>[] {
    return this.ofAccount(player, game).flatMap((slip) =>
      slip.receipts.map((receipt) => ({ ...receipt, slip })),
    )
  }

  /** Leaves the slip without an outcome for good. */
  leaveOpen({ receipts }: Slip) {
    const draws = receipts.flatMap((receipt) => receipt.draws)
    this.waiting = this.waiting.filter(({ draw }) => !draws.some((one) => one === draw))
  }

  /** Settles something else than a slip once its draw has been held. */
  settleAt(heldAt: number, settle: () => void) {
    this.waiting.push({ draw: { heldAt }, settle })
  }

  /** Decides the next immediate draws, in place of any earlier order. */
  orderOutcomes(outcomes: readonly Outcome[]) {
    this.orderedOutcomes = [...outcomes]
  }

  /** Settles every draw that has been held since the last call. */
  settle() {
    const now = this.clock.now()
    const held = this.waiting.filter(({ draw }) => draw.heldAt <= now)
    this.waiting = this.waiting.filter(({ draw }) => draw.heldAt > now)
    for (const { settle } of held) settle()
  }

  reset() {
    this.slips = []
    this.waiting = []
    this.orderedOutcomes = []
    this.closedPurchases.clear()
    this.accountsWithSamples.clear()
  }

  private ofAccount<Play>(player: Player, game?: Game<Play>): Slip<Play>[] {
    this.addSamples(player)
    this.settle()
    return this.slips.filter(
      (slip) => slip.account === player.account && (!game || slip.game === game.name),
    ) as Slip<Play>[]
  }

  /** They belong to the first retailer that asks, and their money is in the sample history. */
  private addSamples(player: Player) {
    if (this.accountsWithSamples.has(player.account)) return
    this.accountsWithSamples.add(player.account)
    const samples = sampleSlips(player)
    this.slips.unshift(...samples)
    for (const draw of samples.flatMap(({ receipts }) => receipts).flatMap(({ draws }) => draws)) {
      if (draw.outcome !== 'NON_NOTO') continue
      this.waiting.push({ draw, settle: () => (draw.outcome = 'PERDENTE') })
    }
  }

  private awaitDraws<Play>(game: Game<Play>, slip: Slip<Play>, receipt: Receipt) {
    for (const draw of receipt.draws) {
      const prizeCents = () => game.prizeCents(slip.play, draw, receipt.id)
      const ordered = draw.type === 'IMMEDIATA' ? this.orderedOutcomes.shift() : undefined
      if (ordered === 'NON_NOTO') continue
      // The receipt's id seeds an immediate draw, so another id makes another draw.
      for (let tries = 0; ordered && tries < MOST_TRIES; tries += 1) {
        if (outcomeOf(prizeCents()) === ordered) break
        receipt.id = newReceiptId()
      }
      this.waiting.push({ draw, settle: () => payOut(game.title, slip, draw, prizeCents()) })
    }
  }
}

function payOut(gameTitle: string, slip: Slip, draw: PlayedDraw, prizeCents: number) {
  draw.outcome = outcomeOf(prizeCents)
  draw.winCents = Math.round((prizeCents * NET_PERCENT) / 100)
  if (draw.outcome !== 'VINCENTE') return
  slip.account.credit('ZEVO', draw.winCents)
  slip.account.addMovement({
    at: draw.heldAt,
    type: 'VINCITA',
    title: `Vincita ${gameTitle}`,
    amountCents: draw.winCents,
    game: slip.game,
    ticketId: slip.id,
  })
}

const outcomeOf = (prizeCents: number): Outcome => (prizeCents > 0 ? 'VINCENTE' : 'PERDENTE')
