/*
 * Mounts the card with a play and checks the words it shows, how its heart follows the favourites,
 * and what its actions emit, store and track. `show` passes the play through the same text reader
 * as a stored card, `read` flattens the rendered card to words, and `choose` works the action
 * menu. The tests call `setUpCards` before `show`, and later change the favourites and the store
 * it returned to see the mounted card react.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, describe, expect, it } from 'vitest'
import { nextTick } from 'vue'
import { readDisplayCard } from '@/services/cart/displayCard'
import CardTemplate from './CardTemplate.vue'
import type { CardHost, ShownCard } from './shownCard'
import { button, DIECI, draw, heard, MARBO, setUpCards, SYSTEM } from './testing'

enableAutoUnmount(afterEach)

const text = (card: object) => JSON.stringify(card)

function show(
  card: object,
  from: CardHost = 'Cart',
  { saved, ...more }: Record<string, unknown> = {},
) {
  const item: ShownCard = readDisplayCard(text(card))!
  // Lets a test pass the receipt object itself in place of the stored text.
  if (saved) item.saved = saved
  // `indexExpand` equals the card's own index of 2, so this card is the open one.
  const toggleInfo = { indexExpand: 2, open: true }
  return mount(CardTemplate, {
    props: { item, index: 2, from, toggleInfo, ...more },
    attachTo: document.body,
  })
}

/** What a screen reader finds in the card, piece by piece. */
function read(node: Node): string[] {
  // Blank text between elements is dropped, so the layout of the template does not affect the
  // expected words.
  if (node instanceof Text) return node.data.trim() ? [node.data.trim()] : []
  if (node instanceof Element && node.matches('[role=img]')) {
    return [`(${node.getAttribute('aria-label')})`]
  }
  // An image with a label has already returned above, so nothing inside it is read twice.
  return Array.from(node.childNodes).flatMap(read)
}

const words = ({ element }: { element: Node }) => read(element).join(' ')
const hasHeart = (card: { element: Node }) => words(card).includes('(Preferita)')

/**
 * Vue renders after the click, so the entries of the menu can be found only one tick later; the
 * second tick lets the card react before the caller checks it.
 */
async function choose(action: string) {
  button('Altre azioni')!.click()
  await nextTick()
  button(action)!.click()
  await nextTick()
}

describe('what a card says', () => {
  // The tick follows the amount: `rodaz(0)` is a play without it, `rodaz(100)` one that pays 1,00
  // € more.
  const rodaz = (importoOvertime: number) => ({
    overtimeSelezionato: importoOvertime > 0,
    importoOvertime,
  })
  // Takes the Vure away from DIECI, so that the stake and the given draws alone make the price.
  const tenNumbers = (estrazioni: object, more = {}) => ({
    ...DIECI,
    numeroGong: null,
    estrazioni,
    ...more,
  })
  // Shared by the Dorabella plays. In the one with two rows, the first costs 1,00 € and the second
  // 1,00 € plus 1,00 € for the Rodaz; two slips make 6 €.
  const numeri = [1, 2, 3, 4, 5]

  // Amounts go in as cents and come out as euros. The first card stakes 1,00 + 1,50 + 1,00 = 3,50
  // €, times 2 wheels, 2 draws and 3 slips: 42 €. The first 10eMarbo card stakes 3,00 € a draw, so
  // its draws cost (3 + 1) × 2 = 8 € and (3 + 2) × 3 = 15 €, together 23 €, while its Rodaz line
  // shows the average of 1,50 €.
  it.each([
    [
      'Marbo with every option',
      {
        ...MARBO,
        sorti: [
          { key: 'ESTRATTO_DETERMINATO_3', value: 50 },
          { key: 'ESTRATTO_DETERMINATO_1', value: 100 },
          { key: 'AMBO', value: 100 },
        ],
        numeroOro: true,
        abbonamenti: 2,
        multiple: 3,
      },
      'Marbo 42 € 5 17 Ambo: 1,00 € Estratto determinato: 1,50 € - 1° 3° ' +
        'Zevoro Rez: Ambo: 1,00 € ' +
        'Ruote: BARI NAPOLI (Dedadudozi) Abbonamento: 2 estrazioni Multiple: 3 schedine',
    ],
    [
      'MarboPiu',
      { ...MARBO, ruote: ['ROMA'], giocataPromozionale: 'MARBO_PIU_2_EURO' },
      'Marbo Più 1 € 5 17 Ambo: 1,00 € Ruote: ROMA',
    ],
    [
      '10eMarbo with the average Rodaz of its draws',
      tenNumbers(
        {
          FREQUENTE: draw({ importoOvertime: 100, numeroAbbonamenti: 2 }),
          IMMEDIATA: draw({ importoOvertime: 200, numeroMultiple: 3 }),
        },
        { doppioOro: true },
      ),
      '10eMarbo 23 € 7 12 10eMarbo base 1,00 € Zevoro Rez 1,00 € Vudeva Riv 1,00 € Rodaz 1,50 € ' +
        'Estrazione: 5 minuti 2 estrazioni Immediata 3 multiple',
    ],
    [
      '10eMarbo with Rodaz on the five-minute draw alone',
      tenNumbers({ FREQUENTE: draw({ importoOvertime: 50 }), MARBO: draw() }),
      '10eMarbo 2,50 € 7 12 10eMarbo base 1,00 € Rodaz 0,50 € Estrazione: 5 minuti Legata al Marbo',
    ],
    [
      '10eMarbo without a chosen draw',
      tenNumbers({ MARBO: draw({ selezionata: false, importoOvertime: 50, importoGong: 50 }) }),
      '10eMarbo 0 € 7 12 10eMarbo base 1,00 € Estrazione:',
    ],
    [
      'a single Dorabella play by subscription',
      {
        tipo: 'CINQUEEMARBO',
        abbonamenti: 5,
        giocate: [{ combinazione: 1, numeri, importo: 100 }],
      },
      'DoraBELLA 5 € Giocata Singola 1 2 3 4 5 1,00 € ' +
        'Abbonamento 5 estrazioni Dalla prima estrazione disponibile',
    ],
    [
      'several Dorabella plays in the evening',
      {
        tipo: 'CINQUEEMARBO',
        tipoModalita: 'PLURIMA',
        importo: 100,
        multiple: 2,
        tipoAbbonamento: 2,
        cinquine: [
          { posizione: 1, numeri, ...rodaz(0) },
          { posizione: 2, numeri, ...rodaz(100) },
        ],
      },
      'DoraBELLA 6 € Giocata Plurima Rodaz 1° 1 2 3 4 5 (Senza Rodaz) 1,00 € ' +
        '2° 1 2 3 4 5 (Con Rodaz) 2,00 € Multiple 2 schedine (Sera) 20:30',
    ],
    [
      'a full system',
      SYSTEM,
      'DoraBELLA 12 € Sistema integrale Rodaz 1 2 3 4 5 6 (Con Rodaz) 12,00 € ' +
        '6 Giocate generate Prima estrazione disponibile',
    ],
    [
      'a reduced system for both draws',
      { ...SYSTEM, ...rodaz(0), tipoModalita: 'SISTEMA_RIDOTTO', tipoAbbonamento: 3 },
      'DoraBELLA 6 € Sistema ridotto 1 2 3 4 5 6 6,00 € 6 Giocate generate',
    ],
    ['an unknown Dorabella mode', { ...SYSTEM, tipoModalita: 'ALTRO' }, 'DoraBELLA 0 €'],
    ['a 10eMarbo receipt with several bets', { ...DIECI, tipoModalita: 'MULTI' }, ''],
  ])('%s', (_name, card, expected) => {
    setUpCards()
    // The promoted wheel is NAPOLI, which explains the extra label after that name in the first
    // case; the other cards do not play it.
    expect(words(show(card, 'Cart', { ruotaDedadudoziInPromozione: 'NAPOLI' }))).toBe(expected)
  })

  // The warning belongs to the cart, where the store's word counts. In a list inside a game the
  // `gongStatus` of `modelCard` wins over the store, and a scanned receipt does not warn at all.
  it.each([
    ['Cart', undefined, true],
    ['FavoriteCards', { context: '10emarbo', gongStatus: true }, false],
    ['QrResult', undefined, false],
  ] as const)('with the store’s Vure off, %s %o warns: %s', (from, modelCard, warns) => {
    setUpCards().store.dieciEmarbo.gongStatus = false
    const said = words(show(DIECI, from, { modelCard }))
    // The Vure and its price stay on the card whether it warns or not.
    expect(said).toContain('Vure 31 10eMarbo base 1,00 € Vure: 1,00 €')
    expect(said.includes('Vure non è piu giocabile')).toBe(warns)
  })
})

describe('the heart', () => {
  // The stored play and the shown one differ in `idEdit` alone, so both the heart and the removal
  // have to compare plays without that stamp.
  it('knows a favourite whose edit was left unsaved, and removes it', async () => {
    const { favorites } = setUpCards([{ ...MARBO, idEdit: 1000 }])
    const card = show({ ...MARBO, idEdit: 2000 })
    expect(hasHeart(card)).toBe(true)

    await choose('Rimuovi dalle preferite')
    expect(favorites).toEqual([])
    expect(hasHeart(card)).toBe(false)
  })

  // The first two games are stored as they are. DIECI loses its `numeroGong` and the Vure of its
  // draw, and the heart must still light up although the stored text now differs from the card's.
  it.each([
    [MARBO, MARBO],
    [SYSTEM, SYSTEM],
    [DIECI, { ...DIECI, estrazioni: { FREQUENTE: draw() }, numeroGong: null }],
  ])('with the Vure off changes only a 10eMarbo play (%#)', async (play, stored) => {
    const { favorites, store } = setUpCards()
    store.dieciEmarbo.gongStatus = false
    const card = show(play)

    await choose('Aggiungi alle preferite')
    expect(favorites).toEqual([text(stored)])
    expect(hasHeart(card)).toBe(true)
  })

  // With the Vure off, DIECI counts as the stored play without it: true. With the Vure on, it is a
  // different play: false. Once the entry is replaced by DIECI itself: true again.
  it('follows a late word on the Vure, and a favourite that is replaced', async () => {
    const withoutVure = { ...DIECI, estrazioni: { FREQUENTE: draw() }, numeroGong: null }
    const { favorites, store } = setUpCards([withoutVure])
    store.dieciEmarbo.gongStatus = false
    const card = show(DIECI)

    store.dieciEmarbo.gongStatus = true
    // Without this wait both changes would fall into one update, and the `false` in between would
    // not be emitted.
    await nextTick()
    favorites[0] = text(DIECI)
    await nextTick()
    expect(card.emitted('favoriteStatus')).toEqual([[true], [false], [true]])
  })
})

it('hands the actions of a cart card to the cart, once for a double tap', async () => {
  setUpCards()
  const tracked = heard('APP-TRACKING')
  const card = show(MARBO)
  expect(button('Gioca')).toBeUndefined()

  await choose('Modifica')
  await choose('Elimina')
  // The second tap of a double tap, which must bring neither another event nor another tracking
  // entry.
  button('Elimina')!.click()

  // An edit hands over the display card, a removal the stored text; both add the index.
  expect(card.emitted('editCard')).toEqual([[card.props('item'), 2]])
  expect(card.emitted('deleteCartItem')).toEqual([[text(MARBO), 2]])
  expect(tracked).toEqual([
    ['DYNAMIC:EVENT', { type: 'marbo app:carrello:click', name: 'carrello:modifica' }],
    ['DYNAMIC:EVENT', { type: 'marbo app:carrello:click', name: 'carrello:elimina' }],
  ])
})

// The session key and the link have to name the same game. The promotional field is what turns the
// second play from Marbo into MarboPiu, although its `tipo` stays the same.
it.each([
  [DIECI, 'REPLAY_DIECIEMARBO', '10eMarbo'],
  [{ ...MARBO, giocataPromozionale: 'MARBO_PIU_2_EURO' }, 'REPLAY_MARBOPIU', 'MarboPiu'],
  [SYSTEM, 'REPLAY_CINQUEEMARBO', 'sistemiIntegraliDorabella'],
])('replays a favourite in its game (%#)', (play, key, link) => {
  setUpCards([play])
  const opened = heard('OPEN-DEEP-LINK')
  show(play, 'FavoriteCards')

  button('Gioca')!.click()
  expect(sessionStorage.getItem(key)).toBe(text(play))
  expect(opened).toEqual([[link]])
})

// The id left in the session equals the card's stamp, so a replay that kept it would be taken for
// an edit of this favourite.
it('plays a favourite whose edit was cut short, and does not edit it again', () => {
  setUpCards()
  sessionStorage.setItem('EDIT_MARBO_CARD_ID', '1000')
  show({ ...MARBO, idEdit: 1000 }, 'FavoriteCards')

  button('Gioca')!.click()
  expect(sessionStorage.getItem('EDIT_MARBO_CARD_ID')).toBeNull()
})

it('keeps and replays a scanned receipt as the games write it, and leaves the ticket alone', async () => {
  const { favorites } = setUpCards()
  const tracked = heard('APP-TRACKING')
  const giocate = [{ combinazione: 1, numeri: [1, 2, 3, 4, 5], importo: 100 }]
  // Frozen, because deleting a field of it then throws in a module: the ticket fields must be
  // removed from a copy.
  const ticket = Object.freeze({
    scontrino: 'AB12',
    tipoModalita: 'CLASSICA',
    dataEstrazione: '20251204',
    tipo: 'CINQUEEMARBO',
    giocate,
  })
  const card = show(ticket, 'QrResult', { saved: ticket })
  // Here the card draws no buttons of its own; its host calls these two methods instead.
  const host = card.vm as unknown as Record<'playAgain' | 'addFavorite', () => void>
  expect(card.findAll('button')).toEqual([])

  host.addFavorite()
  await nextTick()
  host.playAgain()
  // Texts are compared, so the order of the keys matters: `tipo` comes last. The two ticket fields
  // and the mode CLASSICA are gone.
  const play = text({ giocate, tipo: 'CINQUEEMARBO' })
  expect(favorites).toEqual([play])
  expect(sessionStorage.getItem('REPLAY_CINQUEEMARBO')).toBe(play)

  host.addFavorite()
  await nextTick()
  // The first `false` comes from mounting. The same method adds and then removes, and the replay
  // between them leaves the status alone.
  expect(card.emitted('favoriteStatus')).toEqual([[false], [true], [false]])
  expect(tracked.map(([, fields]) => fields)).toEqual(
    ['aggiungi alle preferite', 'rimetti nel carrello', 'rimuovi alle preferite'].map((action) => ({
      type: 'dorabella:preferite:click',
      name: `preferite:${action}`,
    })),
  )
})
