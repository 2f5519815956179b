/*
 * Plays hundreds of slips filled by chance through the whole game against a local operator, and
 * demands the same price in the options, the confirmed card, the cart text, the wagers read from
 * the booking, the result and the account. Each round fills, confirms and buys one slip. A set of
 * the sorts met shows at the end whether the choices covered every combination of mode, Rodaz,
 * draw and count.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { convertCartJSon2XML } from '@/services/cart/booking/bookingDocument'
import { getTotal } from '@/services/cart/displayCard'
import { buildEndConvertToStrCard } from '@/services/games/cards/buildEndConvertToStrCard'
import { settle } from '@/testing/gameNetwork'
import { connectOperator, seededChoices } from '@/testing/localOperator'
import { watchMessageBox } from '@/testing/watchMessageBox'
import { readWagers, totalCents } from '../../../../operator/bookings/wagers'
import { dorabellaService } from '../../../../operator/services/plays/dorabella/dorabellaService'
import { FOLDER } from '../../../../operator/services/plays/dorabella/rules'
import { startCinqueEMarbo } from '.'
import { confirmedPlay } from './confirm/confirmRecord'
import { emitGame } from './gameEvents'
import { confirmSlip, fillSlip, setCount } from './testing'

const SLIP_COUNT = 300
const KINDS = ['PLURIMA', 'PLURIMA', 'SISTEMA_INTEGRALE', 'SISTEMA_RIDOTTO'] as const
/** The operator is still processing at the first status request. */
const POLL_PAUSE_MS = 3000

/**
 * One engine serves every round, so entering the game also has to clear what the slip before left
 * behind.
 */
const { numbers, options, confirm, detail } = startCinqueEMarbo()
const { between, some, one, oneIn } = seededChoices('prices')

const pick = (count: number) => some(numbers.numbers, count).map(({ number }) => number)

async function fillSlipByChance(): Promise<void> {
  const kind = one(KINDS)
  emitGame('viewEmit_5emarbo_Enter', kind)
  await settle()

  if (oneIn(2)) emitGame('viewEmit_5emarbo_setAllExtra')
  if (kind === 'PLURIMA') {
    // Behind the first slot some stay unfinished or empty.
    const further = Array.from({ length: oneIn(2) ? 0 : between(1, 9) }, () =>
      pick(oneIn(3) ? between(0, 4) : 5),
    )
    // The first slot gets all five numbers, so unfinished ones behind it do not leave the slip
    // without a play.
    fillSlip(pick(5), ...further)
    for (const slot of numbers.slotCombinations.slots) {
      if (oneIn(4)) emitGame('viewEmit_5emarbo_setSingleExtra', slot)
    }
  } else {
    fillSlip(pick(between(6, 9)))
  }

  const type = one([undefined, 'PRIMA', 'SECONDA'] as const)
  if (type) emitGame('viewEmit_5emarbo_setEstrazione', { type, value: true })
  // The limit is read after the slip is filled, because updateTotals sets it by mode; a count
  // above it is cut.
  if (oneIn(2)) setCount('SubscriptionSelected', between(2, options.maxSubscription + 1))
  if (oneIn(3)) setCount('MultipleSelected', between(2, 5))
}

function cardText(): string {
  const card = confirmedPlay(confirm) ?? {}
  return buildEndConvertToStrCard({ typeGame: 'CINQUEEMARBO', origin: 'confirm', card }) ?? ''
}

async function buyShownSlip(): Promise<void> {
  const system = confirm.card?.giocateSistemaIntegrale
  // Only a card with this part asks for its development before the purchase, with the number of
  // plays passed under the name cinquine.
  if (system) {
    const request = { ...system, cinquine: system.numeroCinquine }
    emitGame('viewEmit_5emarbo_Get_Sviluppo_Integrale', request)
    await settle()
  }
  emitGame('viewEmit_5emarbo_buyCard')
  // The fake clock has to pass the pause before a further status request can bring the result.
  await settle(POLL_PAUSE_MS)
}

it('has one price in the options, the summary, the cart, the shop and the account', async () => {
  vi.useFakeTimers()
  const { balanceCents } = connectOperator(dorabellaService, FOLDER, '2026-02-27T10:00')
  watchMessageBox()
  onTestFinished(() => emitGame('viewEmit_5emarbo_Exit'))
  const sortsMet = new Set<string>()

  for (let count = 0; count < SLIP_COUNT; count++) {
    await fillSlipByChance()
    // Read before confirming, as the price to which all the later ones are held.
    const cents = options.totalAmount
    await confirmSlip()
    const card = cardText()
    // Taken before the purchase, so that the difference afterwards is the charge for this slip
    // alone.
    const openingCents = balanceCents()
    await buyShownSlip()

    const prices = {
      summary: confirm.card?.importoTotale,
      cart: getTotal([card]),
      shop: totalCents(readWagers(convertCartJSon2XML([card])).wagers ?? []),
      result: detail.card?.importoAddebito,
      account: openingCents - balanceCents(),
    }
    expect(prices, card).toEqual({
      summary: cents,
      cart: cents,
      shop: cents,
      result: cents,
      account: cents,
    })
    const { tipoModalita, overtimeSelezionato, tipoAbbonamento, numeroAbbonamenti } = confirm.card!
    // Joined to text, since a set would count equal arrays as different.
    sortsMet.add([tipoModalita, overtimeSelezionato, tipoAbbonamento, numeroAbbonamenti > 1].join())
  }

  // Four modes, with Rodaz and without, three choices of draw, one draw and several.
  expect(sortsMet.size).toBe(4 * 2 * 3 * 2)
}, 180_000) // a busy machine needs most of a minute
