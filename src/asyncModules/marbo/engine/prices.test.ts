/*
 * Generates slips of three kinds from seeded choices, plays each one through to its purchase, and
 * compares the prices met on the way with the total that the options showed. The fill functions
 * lay numbers and stakes, chooseOptions adds wheels, Zevoro Rez and counts, and cardPrices prices
 * the confirmed card once more for the cart and the shop. The local operator's balance shows what
 * was really charged.
 */
import { expect, it } from 'vitest'
import { convertCartJSon2XML } from '@/services/cart/booking/bookingDocument'
import { getTotal } from '@/services/cart/displayCard'
import { buildEndConvertToStrCard } from '@/services/games/cards/buildEndConvertToStrCard'
import { settle } from '@/testing/gameNetwork'
import { connectOperator, seededChoices } from '@/testing/localOperator'
import { startMarbo } from '.'
import { readWagers, totalCents } from '../../../../operator/bookings/wagers'
import { marboService } from '../../../../operator/services/plays/marbo/marboService'
import { FOLDER } from '../../../../operator/services/plays/marbo/rules'
import { emitGame } from './gameEvents'
import { goesWithOro, isPositional } from './options/bets'
import { chooseSystem, confirmSlip, enterGame, setCount, setStake, tap } from './testing'

type Choices = ReturnType<typeof seededChoices>

const SLIPS_PER_KIND = 120
/**
 * Time to let pass after buying, so that the slip's status has been asked and its detail is there
 * to compare.
 */
const STATUS_PAUSE_MS = 3000

function tapSome(choose: Choices, count: number): void {
  // The enabled flags are read at the moment of the call, so a system or MarboPiu type has to be
  // chosen before the numbers are tapped.
  const free = startMarbo().numbers.numbers.filter(({ enabled }) => enabled)
  tap(...choose.some(free, count).map(({ number }) => number))
}

/** An Estratto goes with any numbers; an Ambo with two, and leaves Zevoro Rez possible. */
function layStakes(choose: Choices): void {
  const { sorti, valueNumbersSelected } = startMarbo().options
  const hasPair = valueNumbersSelected > 1
  // Stakes go in steps of 50 cents from 100 up.
  setStake(hasPair ? 'AMBO' : 'ESTRATTO', 50 * choose.between(2, 20))

  // Bets that have too few numbers get their stakes too, and must cost nothing.
  const offered = choose.oneIn(2) ? sorti.filter(goesWithOro) : sorti
  for (const bet of choose.some(offered, choose.between(0, 3))) {
    // The places are marked before setStake, whose event has the slip checked, so that the check
    // already sees them.
    if (isPositional(bet)) {
      for (const position of choose.some(bet.sorti, choose.between(1, 5))) position.selected = true
    }
    setStake(bet.key, 50 * choose.between(2, 20))
  }
}

function fillPlain(choose: Choices): void {
  tapSome(choose, choose.between(1, 10))
  layStakes(choose)
}

/**
 * The stakes come last, because layStakes reads how many numbers are selected to choose between an
 * Ambo and an Estratto.
 */
function fillSystem(choose: Choices): void {
  const { numbers } = startMarbo()
  chooseSystem(choose.one(numbers.sistems.slice(1)).key)
  // An odd count: both heads of a Vertibile may be among them, and take each other off.
  if (numbers.sistemSelected !== 'GEMELLI') tapSome(choose, choose.one([1, 3, 5, 7]))
  layStakes(choose)
}

/**
 * No stakes are laid here: the chosen type brings its own, and also says how many numbers to tap.
 */
function fillMarboPiu(choose: Choices): void {
  const type = choose.one(startMarbo().marbopiu.typeGames!)
  emitGame('viewEmit_marbo_ChangeMarboPiuGame', type.name)
  tapSome(choose, type.numbers)
}

function chooseOptions(choose: Choices): void {
  for (const wheel of choose.some(startMarbo().options.ruote, choose.between(1, 5))) {
    emitGame('viewEmit_marbo_changeRuotaState', wheel)
  }
  emitGame('viewEmit_marbo_setOro', choose.oneIn(2))
  // Counts start from 2, since a count of 1 multiplies the price no differently from none.
  if (choose.oneIn(2)) setCount('Subscription', choose.between(2, 20))
  if (choose.oneIn(2)) setCount('Multiple', choose.between(2, 10))
}

/** What the confirmed play costs as a card, in the cart and in the shop. Several groups fit none. */
function cardPrices() {
  const { confirm, options } = startMarbo()
  const { giocata } = confirm.lastCard!
  // A single system group takes the place of the slip's numbers, and without any group the slip's
  // own stay. With more groups, the cart and shop prices are left out of the comparison.
  const [numeri = giocata.numeri, ...otherGroups] = options.sistemNumberGroup
  if (otherGroups.length > 0) return {}

  const card = { ...giocata, numeri }
  const cards = [buildEndConvertToStrCard({ typeGame: 'MARBO', origin: 'confirm', card })!]
  const { wagers = [] } = readWagers(convertCartJSon2XML(cards))
  return { cart: getTotal(cards), shop: totalCents(wagers) }
}

it.each([
  ['plain', fillPlain, false],
  ['system', fillSystem, false],
  ['MarboPiu', fillMarboPiu, true],
])(
  'generated %s slips cost the same to the cent, from the options to the balance',
  { timeout: 180_000 },
  async (kind, fill, isMarboPiu) => {
    const { options, confirm, detail, told } = await enterGame()
    const { balanceCents } = connectOperator(marboService, FOLDER, '2026-03-28T12:00')
    const choose = seededChoices(kind)

    for (let count = 0; count < SLIPS_PER_KIND; count++) {
      // The slips of one kind share a game, so each round enters it anew before filling the next
      // slip.
      emitGame('viewEmit_marbo_Enter', isMarboPiu)
      await settle()
      fill(choose)
      chooseOptions(choose)
      // Read before confirming, as the figure against which the later prices are held.
      const shownCents = options.totalAmount
      await confirmSlip()
      expect(confirm.visible, `slip ${count}: ${told()}`).toBe(true)

      // The balance is taken on both sides of the purchase: 5000 before and 4600 after mean that
      // 400 was charged.
      const centsBefore = balanceCents()
      emitGame('viewEmit_marbo_buyCard')
      await settle(STATUS_PAUSE_MS)
      const prices = {
        summary: confirm.card?.importoTotale,
        result: detail.card?.importoAddebito,
        charged: centsBefore - balanceCents(),
        ...cardPrices(),
      }
      // A price that is there but undefined, as when no detail has opened, counts as a difference
      // too.
      const others = Object.entries(prices).filter(([, cents]) => cents !== shownCents)
      expect(others, `${shownCents} for ${JSON.stringify(confirm.lastCard?.giocata)}`).toEqual([])
    }
  },
)
