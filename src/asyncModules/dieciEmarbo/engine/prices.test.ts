/*
 * Plays seeded random visits on the running game engine against a local operator, and checks that
 * a slip costs the same wherever its price appears. Each visit gets its own mix of withdrawn
 * options and then up to three random changes per round. A round ends as an incomplete slip that
 * is skipped, a refusal that must come with a message, or a purchase. For a purchase, the total
 * shown beforehand is compared with the summary, cart, shop, result and account charge. The engine
 * is started once, so its records are shared by the visits.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { convertCartJSon2XML } from '@/services/cart/booking/bookingDocument'
import { getTotal } from '@/services/cart/displayCard'
import { buildEndConvertToStrCard } from '@/services/games/cards/buildEndConvertToStrCard'
import { DRAW_TYPES } from '@/services/games/drawTypes'
import { settle } from '@/testing/gameNetwork'
import { connectOperator, seededChoices } from '@/testing/localOperator'
import { watchMessageBox } from '@/testing/watchMessageBox'
import { readWagers, totalCents } from '../../../../operator/bookings/wagers'
import { dieciEmarboService } from '../../../../operator/services/plays/dieciEmarbo/dieciEmarboService'
import { FOLDER } from '../../../../operator/services/plays/dieciEmarbo/rules'
import { startDieciEMarbo } from '.'
import { emitGame } from './gameEvents'
import { selectedDrawTypes } from './options/slipTotals'
import { confirmSlip, setCount, tap, toggleDraws } from './testing'

/**
 * 15 visits of 60 rounds give 900 rounds, out of which more than 50 purchases and more than 50
 * refusals must come.
 */
const VISITS = 15
const CHANGES_PER_VISIT = 60
const STATUS_PAUSE_MS = 3000

const { numbers, options, confirm, detail } = startDieciEMarbo()
const { between, some, one, oneIn } = seededChoices('prices')

/**
 * Each flag is drawn on its own, so a visit can lose EXTRA on one draw type and keep it on
 * another. Such mixed offers are what lead to refusals as well as purchases.
 */
function withdrawByChance() {
  const isOffered = () => !oneIn(5)
  const limitsOf = () => ({
    giocoAbilitato: isOffered(),
    overtimeAbilitato: isOffered(),
    gongAbilitato: isOffered(),
  })
  return {
    numeroSpecialeAbilitato: isOffered(),
    doppioOroAbilitato: isOffered(),
    parametriGiocoPerTipoGiocata: Object.fromEntries(DRAW_TYPES.map((type) => [type, limitsOf()])),
  }
}

/**
 * The option is read after the first event, so it already holds the new state. When EXTRA has just
 * been switched on and there is a stake, its amount is set equal to that stake; when switched off,
 * no amount is sent.
 */
function switchExtra(): void {
  emitGame('viewEmit_10emarbo_ChangeOvertimeSelected')
  if (options.overtimeSelected && options.amount > 0) {
    emitGame('viewEmit_10emarbo_ChangeAmountOvertime', options.amount)
  }
}

/** A card asks also for what is withdrawn, so these do. */
const CHANGES = [
  () => tap(one(numbers.numbers.filter(({ enabled }) => enabled)).number),
  () => emitGame('viewEmit_10emarbo_RandomNumbers', between(1, 10)),
  () => emitGame('viewEmit_10emarbo_ChangeAmount', 50 * between(2, 8)),
  () => emitGame('viewEmit_10emarbo_ChangeSpecialNumber'),
  () => emitGame('viewEmit_10emarbo_ChangeSecondSpecialNumber'),
  switchExtra,
  () =>
    options.overtimeSelected &&
    emitGame('viewEmit_10emarbo_ChangeAmountOvertime', 50 * between(1, 6)),
  () => emitGame('viewEmit_10emarbo_setNumberGong', oneIn(2) ? between(1, 90) : null),
  () => toggleDraws(one(DRAW_TYPES)),
  () => setCount(one(DRAW_TYPES), 'Subscriptions', between(1, 9)),
  () => setCount(one(['FREQUENTE', 'MARBO']), 'Multiples', between(1, 10)),
]

it(
  'a slip that is changed in any order costs what it shows, or is refused for a reason',
  { timeout: 180_000 },
  async () => {
    // In real time, a pause of 3000 ms per purchase would use up the timeout of 180 seconds after
    // 60 purchases.
    vi.useFakeTimers()
    const { operator } = connectOperator(dieciEmarboService, FOLDER, '2026-02-27T10:01')
    const account = operator.accounts.find('giulia', 'Prova123')!
    // Not the balance: an immediate draw may win at once.
    const lastPaidCents = () => -account.movements().find((one) => one.amountCents < 0)!.amountCents
    const box = watchMessageBox()
    onTestFinished(() => emitGame('viewEmit_10emarbo_Exit'))
    const met = { bought: 0, refused: 0 }

    for (let visit = 0; visit < VISITS; visit++) {
      // This has to come before the game is entered, because entering is what reads the post-logon
      // document.
      operator.changeDocument('10emarbo/postLogon.json', withdrawByChance())
      emitGame('viewEmit_10emarbo_Enter')
      await settle()

      for (let count = 0; count < CHANGES_PER_VISIT; count++) {
        for (const change of some(CHANGES, between(1, 3))) change()
        // Without a number, a stake or a selected draw there is nothing to price, so the round
        // counts neither as bought nor as refused.
        const isComplete = numbers.numbersSeleted > 0 && options.amount > 0
        if (!isComplete || selectedDrawTypes(options).length === 0) continue

        // Taken before confirming, so the later prices are measured against what the player saw
        // while filling in the slip.
        const shownCents = options.totalAmount
        // Emptied here so that a message found below must come from this round and not from an
        // earlier one.
        box.history.length = 0
        if (!options.allDataConfirmed) {
          emitGame('viewEmit_10emarbo_UpdateTotalAmount')
          expect(box.history, JSON.stringify(options)).not.toEqual([])
          met.refused += 1
          continue
        }
        await confirmSlip()
        expect(confirm.visible, JSON.stringify(options)).toBe(true)
        const card = { ...confirm.lastCard!.giocata }
        const text = buildEndConvertToStrCard({ typeGame: 'DIECIEMARBO', origin: 'confirm', card })!
        const summaryCents = confirm.card?.importoTotale
        emitGame('viewEmit_10emarbo_buyCard')
        await settle(STATUS_PAUSE_MS)
        met.bought += 1

        const prices = {
          summary: summaryCents,
          cart: getTotal([text]),
          shop: totalCents(readWagers(convertCartJSon2XML([text])).wagers ?? []),
          result: detail.card?.importoAddebito,
          charged: lastPaidCents(),
        }
        // A price that is missing is undefined, which differs from the shown cents too, so an
        // absent result fails the test like a wrong one. The entries that remain name the places
        // that disagree.
        const others = Object.entries(prices).filter(([, cents]) => cents !== shownCents)
        expect(others, `${shownCents} for ${text}`).toEqual([])
        emitGame('viewEmit_10emarbo_closeDetail')
      }
    }
    // The smaller count is tested, so a run that only buys or only refuses cannot pass.
    expect(Math.min(met.bought, met.refused)).toBeGreaterThan(50)
  },
)
