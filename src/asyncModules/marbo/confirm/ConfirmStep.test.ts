/*
 * Takes the confirm step of the game through its ways out: purchase, hand-over to the cart, and
 * favorites. Each test fills a slip, sets the server's answers where they matter, presses buttons
 * by their labels and compares the screen text, the requests or the bus events. What is tracked on
 * arrival can only be heard by a listener set before the step opens.
 */
import { expect, it } from 'vitest'
import { BUS } from '@/core/events/viewBus'
import { REFUSED, settle, word } from '@/testing/gameNetwork'
import { button, hear, press } from '@/testing/gameScreens'
import { emitGame } from '../engine/gameEvents'
import { fillSlip, preValidation, serveCalculator, setCount } from '../engine/testing'
import { fillCadenze, openConfirm } from '../summary/testing'

it('shows the slip as the server has priced it', async () => {
  serveCalculator()
  const { text } = await openConfirm({
    answers: {
      // The server's total is in cents and differs from the slip's own sum: 123456 must appear as
      // 1.234,56 €, which proves whose price is shown.
      preconvalida: (request: never) => ({ ...preValidation(request), importoTotale: 123_456 }),
    },
    fill() {
      fillSlip('Firenze', 'Bari')
      emitGame('viewEmit_marbo_setOro', true)
      setCount('Subscription', 3)
      setCount('Multiple', 2)
    },
  })
  expect(text()).toMatch(/Credito Lidorosa 24,50 €.*del Marbo.*51742 da Martedì 5 Marzo 2024 per 3/)
  expect(text()).toMatch(/Ambo:2,00 € Zevoro Rez:Ambo:2,00 € BARI FIRENZE Multiple: 2 schedine/)
  expect(text()).toMatch(/Con Dedadudozi vincita.*Importo totale 1\.234,56 €/)
})

it('names no win beside ONLINE without a calculator', async () => {
  const { text } = await openConfirm({ fill: () => fillSlip('Firenze') })
  expect(text()).toContain('Importo totale 2,00 €')
  expect(text()).not.toMatch(/vincita/i)
})

// On Bari the option is not played, so the set check box changes nothing and the option is
// reported as left out. On Firenze it is played, and the check box decides between the other two
// outcomes.
it.each([
  ['Bari', true, 'NO_DEDADUDOZI', 'no', 'dedadudozi'],
  ['Firenze', false, 'DEDADUDOZI_NO_FLAG', 'schedina', ''],
  ['Firenze', true, 'DEDADUDOZI_FLAG', 'suggerimento', ''],
])(
  'tracks a purchase on %s (by the check box: %s)',
  async (wheel, isFlag, suffix, how, leftOut) => {
    const pages = hear('TRACKING')
    const purchases = hear('TRACKING-ADOBE-PURCHASE')
    await openConfirm({
      fill(game) {
        game.dedadudoziFlagRuote = isFlag
        fillSlip(wheel)
      },
    })
    await press('ONLINE')
    expect(pages).toEqual([
      ['GIOCO_MARBO:S3_RIEPILOGO', { $OPZIONI_GIOCATA_ADOBE: leftOut }],
      [`GIOCO_MARBO:S4_DETTAGLIO_GIOCATA_${suffix}`],
    ])
    expect(purchases).toMatchObject([[{ transactionId: 'T1', dedadudozi: `dedadudozi | ${how}` }]])
  },
)

it('takes no other way out while the purchase runs', async () => {
  // The status keeps saying that the purchase is being worked on, so the later presses meet a
  // running purchase and send neither a second purchase nor another pre-validation.
  const { game, sent } = await openConfirm({
    answers: { 'statoSchedina/T1': word('ELABORAZIONE') },
  })
  await press('ONLINE', 'ONLINE', 'PUNTO VENDITA', 'Chiudi il riepilogo')
  expect([sent('acquistoGiocata').length, sent('preconvalida').length]).toEqual([1, 1])
  expect(game.currentStateView).toBe('marbo-options-prevalidation_0')
  await settle(18_000)
})

it('hands over to the cart only what has been pre-validated once more', async () => {
  const { answers } = await openConfirm()
  const cards = hear('SAVE_QRCODE_CARD')
  // The step was opened with a good answer; the refusal meets only the pre-validation that the
  // hand-over asks for.
  answers.preconvalida = REFUSED
  await press('PUNTO VENDITA')
  expect(cards).toEqual([])

  answers.preconvalida = preValidation
  await press('PUNTO VENDITA')
  expect(cards).toEqual([[expect.stringContaining('"numeri":[5,17,42]')]])
  // These keys must not reach the card.
  expect(String(cards)).not.toMatch(/salva|sistema|proposta/)
})

it('hands one group of a system over with all its numbers', async () => {
  await openConfirm({ fill: () => fillCadenze(2) })
  const cards = hear('SAVE_QRCODE_CARD')
  await press('PUNTO VENDITA')
  // Group 2 is made of the nine numbers from 2 to 82 that end in 2, and the card must carry them
  // all.
  expect(cards).toEqual([[expect.stringContaining('"numeri":[2,12,22,32,42,52,62,72,82]')]])
})

it('lists several groups, and lets no card be made of them', async () => {
  const { host, game } = await openConfirm({
    fill(game) {
      // A leftover string must be emptied on arrival, or the card of another slip could be saved.
      game.cardStringForFavorites = 'of an earlier summary'
      fillCadenze(1, 2)
    },
  })
  expect(host.findAll('ol').map((group) => group.findAll('li').length)).toEqual([9, 9])
  expect(game.cardStringForFavorites).toBe('')
  expect(button('PUNTO VENDITA')?.element.disabled).toBe(true)
  expect(button('Salva in preferite')?.element.disabled).toBe(true)
  // The purchase brings a favorites button with another label, which has to stay disabled too.
  await press('ONLINE')
  expect(button('Aggiungi alle preferite')?.element.disabled).toBe(true)
})

it('tracks the heart only when it saves', async () => {
  const { favorites } = await openConfirm()
  const pages = hear('TRACKING')
  // Plays the part of the favorites store: removes the saved card if there is one, otherwise adds
  // the new one.
  const toggle = (card: string) => favorites.pop() ?? favorites.push(card)
  BUS.on('SAVE_FAVORITE_CARD', toggle)
  await press('Salva in preferite', 'Salvata in preferite')
  BUS.off('SAVE_FAVORITE_CARD', toggle)
  // Two presses save and then remove the card, so the list ends empty with one tracking entry.
  expect([pages, favorites]).toEqual([[['GIOCO_MARBO:AGGIUNGI_PREFERITI_RIEPILOGO']], []])
})
