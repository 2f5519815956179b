/*
 * Drives the game's root through bus events, session storage and prepared server answers, and
 * watches what it emits. Each test stores its link or card first, since the root reads them on
 * entry, then opens the root and waits for the answers to settle. Sections, pages and purchases
 * are collected from the moment the root is opened, so their order and number can be checked.
 */
import { describe, expect, it, onTestFinished } from 'vitest'
import { effectScope } from 'vue'
import { showLayer } from '@/appState'
import { BUS } from '@/core/events/viewBus'
import { CUT, settle, word, type Answers } from '@/testing/gameNetwork'
import { hear } from '@/testing/gameScreens'
import { emitGame } from '../engine/gameEvents'
import { confirmSlip, enterGame, fillSlip, FIVE, postLogOn, SEVEN } from '../engine/testing'
import type { GameInputs } from './gameContext'
import { useDorabellaRoot } from './useDorabellaRoot'

const LINK = 'DEEPLINK_CINQUEEMARBO'
const REPLAY = 'REPLAY_CINQUEEMARBO'
const single = (numeri = FIVE) => ({ giocate: [{ combinazione: 1, numeri }] })
const plurima = (...plays: number[][]) => ({
  tipoModalita: 'PLURIMA',
  cinquine: plays.map((numeri, index) => ({ posizione: index + 1, numeri })),
})

function store(key: string, value: unknown): void {
  // A string is stored as it is, so that `{` reaches the reader as broken JSON.
  sessionStorage.setItem(key, typeof value === 'string' ? value : JSON.stringify(value))
}

/** A new root, entered, whose post-logon has been answered. */
async function openRoot(answers?: Answers) {
  // The engine is entered to get its handles and left again, so that the entry under test is the
  // one that the root makes itself.
  const engine = await enterGame(answers)
  emitGame('viewEmit_5emarbo_Exit')
  const replayed: unknown[] = []
  const sections = hear('CHANGE-VIEW-SECTION')
  const pages = hear('TRACKING')
  const purchases = hear('TRACKING-ADOBE-PURCHASE')
  const scope = effectScope()
  onTestFinished(() => scope.stop())
  showLayer('stack')
  const inputs = { currentSection: 'cinqueEmarbo', remoteConfig: null } as GameInputs
  const game = scope.run(() => useDorabellaRoot(inputs, (card) => replayed.push(card)))!
  game.enterSection()
  await settle()
  return { ...engine, game, replayed, sections, pages, purchases }
}

describe('an entry', () => {
  const REDUCED = { tipoModalita: 'SISTEMA_RIDOTTO' }

  // A readable card wins over the link even when it names no kind, and then opens on PLURIMA. A
  // damaged card counts as none, so the link decides.
  it.each([
    { by: 'a link', link: REDUCED, kind: 'SISTEMA_RIDOTTO' },
    { by: 'a damaged link', link: '{', kind: 'PLURIMA' },
    { by: 'a link and a card without kind', link: REDUCED, card: single(), kind: 'PLURIMA' },
    { by: 'a link and a damaged card', link: REDUCED, card: '{', kind: 'SISTEMA_RIDOTTO' },
    { by: 'a CLASSICA card', card: { ...single(), tipoModalita: 'CLASSICA' }, kind: 'PLURIMA' },
  ])('by $by opens on $kind, and uses the records up', async ({ link, card, kind }) => {
    if (link) store(LINK, link)
    if (card) store(REPLAY, card)
    const { numbers, pages } = await openRoot()
    await settle(500)
    expect(numbers.typeCard).toBe(kind)
    // Exactly one page is expected: the entry sets `typeGame` before the engine changes its kind,
    // so the watcher finds both equal and does not track a second time.
    expect(pages).toEqual([[`DORA_BELLA:S1_SCELTA_NUMERI_${kind}`]])
    expect([sessionStorage.getItem(LINK), sessionStorage.getItem(REPLAY)]).toEqual([null, null])
  })

  it('that asks for no kind keeps the last, until the game has been left', async () => {
    const { numbers, pages } = await openRoot()
    emitGame('viewEmit_5emarbo_Change_Card_Confirm', 'SISTEMA_INTEGRALE')
    await settle()
    expect(pages.at(-1)).toEqual(['DORA_BELLA:S1_SCELTA_NUMERI_SISTEMA_INTEGRALE'])

    // Entering again without leaving keeps the kind. Leaving resets it to PLURIMA, which the entry
    // after it then opens on.
    BUS.emit('CURRENT-SELECTED', 'cinqueEmarbo')
    expect(numbers.typeCard).toBe('SISTEMA_INTEGRALE')
    BUS.emit('EXIT-CURRENT-SELECTED', 'cinqueEmarbo')
    BUS.emit('CURRENT-SELECTED', 'cinqueEmarbo')
    expect(numbers.typeCard).toBe('PLURIMA')
    await settle()
  })

  it('that fails keeps the card for the next', async () => {
    // The entry fails at the post-logon, so the card must stay in storage: the second entry
    // replays it, and its `proposal` and `action` come out as the proposal `M`.
    store(REPLAY, { ...single(), proposal: true, action: 'EDITING' })
    const { game, answers, replayed } = await openRoot({ postLogon: CUT })
    await settle(500)
    expect(replayed).toEqual([])

    answers.postLogon = postLogOn()
    BUS.emit('CURRENT-SELECTED', 'cinqueEmarbo')
    await settle(500)
    expect([replayed, game.proposal]).toMatchObject([[single()], 'M'])
  })
})

// Each card breaks a rule of the slots. The reversed play counts as a repeat because order does
// not distinguish combinations. The eleven plays are all different, their last number running from
// 5 to 15, so it is their count alone that is too high.
it.each([
  ['no plays', {}],
  ['a number off the board', single([1, 2, 3, 4, 56])],
  ['a number twice', single([1, 2, 3, 4, 4])],
  ['six numbers in a play', single([...FIVE, 1])],
  ['an unfinished play', plurima(FIVE, [1, 2])],
  ['a play twice', plurima(FIVE, [...FIVE].reverse())],
  ['eleven plays', plurima(...Array.from({ length: 11 }, (_, index) => [1, 2, 3, 4, 5 + index]))],
  ['a system of ten', { tipoModalita: 'SISTEMA_INTEGRALE', numeri: [...SEVEN, 51, 52, 53] }],
])('drops a card with %s', async (_fault, card) => {
  store(REPLAY, card)
  const { replayed } = await openRoot()
  await settle(500)
  // The record has to go as well, or the same card would be tried again on the next entry.
  expect([replayed, sessionStorage.getItem(REPLAY)]).toEqual([[], null])
})

it('stays on the summary when the cart refuses the booking, and tracks both tries', async () => {
  const { game, confirm, sections, purchases } = await openRoot()
  fillSlip()
  await confirmSlip()
  game.setCardStringForFavorites({
    typeGame: 'CINQUEEMARBO',
    origin: 'confirm',
    card: confirm.lastCard!,
  })
  game.saveQrcodeLocal()

  // The same booking is answered twice, first refused and then accepted. The refusal leaves the
  // section on the summary, and just the second answer moves on to the booking's detail.
  BUS.emit('RESPONSE_ADD_QRCODE_CARD', { status: false, errorDescription: 'GUASTO', bookingId: '' })
  expect(sections.at(-1)).toEqual(['cinqueEmarbo-options-prevalidation_0'])
  BUS.emit('RESPONSE_ADD_QRCODE_CARD', { status: true, errorDescription: '', bookingId: 'B1' })
  expect(sections.at(-1)).toEqual(['cinqueEmarbo-detail-booking_1'])
  // The slip was filled without Rodaz, hence `nessuna` in the options of the accepted booking.
  expect(purchases.flat()).toMatchObject([
    { transactionStatus: 'ko', transactionError: 'GUASTO' },
    {
      transactionStatus: 'ok',
      transactionId: 'B1',
      extra: expect.stringContaining('nessuna') as string,
    },
  ])
})

it('tracks a refused purchase without the kind and without the options of the play', async () => {
  const { pages, purchases } = await openRoot({ acquistoGiocata: word('CREDITO_INSUFFICIENTE') })
  fillSlip()
  await confirmSlip()
  // Puts the player on the summary, the screen from which the purchase is sent.
  BUS.emit(
    'NEW-VIEW-SECTION',
    'cinqueEmarbo-options-prevalidation_0',
    'cinqueEmarbo-options',
    false,
    null,
  )
  emitGame('viewEmit_5emarbo_buyCard')
  await settle()
  // The root's own `tracking` would append the kind, as in `_PLURIMA`; the error page goes out
  // without it.
  expect(pages.at(-1)?.[0]).toBe('DORA_BELLA:GIOCA_ONLINE_ERRORE')
  // The whole object is compared, so `extra` or `estrazione` would fail the test: those fields are
  // added just for a play that was bought.
  expect(purchases.flat()).toEqual([
    {
      transactionType: 'giocata',
      transactionGame: 'dorabella',
      transactionGameDetail: 'singola',
      transactionId: null,
      transactionStatus: 'ko',
      transactionError: 'CREDITO_INSUFFICIENTE',
    },
  ])
})

it("puts the server's values into an information as text, wherever their token stands", async () => {
  const { game } = await openRoot()
  // The value carries markup on purpose. It is escaped before it replaces the token, so the link
  // shows as text while the entry's own `<strong>` stays markup.
  game.openInfo('INFO_ESTRAZIONI', [{ token: '%PRIMA@', txt: '<a href="x">13</a>' }])
  expect(game.infoOpen?.desc).toContain('<strong> Ore &lt;a href=&quot;x&quot;&gt;13&lt;/a&gt; ')
  expect(game.infoOpen?.desc).not.toMatch(/<a|%PRIMA@/)
})

// A configured win of 750,000 is taken over; without a table of wins the root falls back to
// 1,000,000.
it.each([
  [{ NUMERO_PRONOSTICI_5: { PRONOSTICI_INDOVINATI_5: 750_000 } }, 750_000],
  [null, 1_000_000],
])('knows the largest win of a reduced system (%#)', async (importoVincita, euro) => {
  const { game } = await openRoot({ postLogon: postLogOn({ importoVincita }) })
  expect(game.vincitaMaxRidotti).toBe(euro)
})
