/*
 * Runs replayed cards through the real root, the engine and the options step, with the server's
 * answers faked. Each test stores a card in the session, asks for the replay and waits for it to
 * end. It then looks at three things: what was sent to the pre-validation, which screen is
 * visible, and what the slip holds. The groups cover a card that goes through, a card whose
 * options are no longer offered, and the ways in which the cover must lift.
 */
import { describe, expect, it } from 'vitest'
import { showLayer } from '@/appState'
import { LAYERS } from '@/core/constants'
import { CUT, ok, settle, word } from '@/testing/gameNetwork'
import { press } from '@/testing/gameScreens'
import { postLogOn } from '../engine/testing'
import type { DieciEMarboRoot } from '../root/useDieciEMarboRoot'
import { openOptions } from './testing'

/**
 * Holds more than a slip can take: two kinds of count on FREQUENTE, two different EXTRA amounts,
 * and counts on a draw that is not selected. The tests show which of them survive.
 */
const CARD = {
  tipo: 'DIECIEMARBO',
  numeri: [5, 6, 8],
  importo: 200,
  numeroGong: 31,
  estrazioni: {
    FREQUENTE: { selezionata: true, numeroAbbonamenti: 3, numeroMultiple: 2, importoOvertime: 100 },
    MARBO: { selezionata: true, numeroMultiple: 4, importoOvertime: 150 },
    IMMEDIATA: { selezionata: false, numeroAbbonamenti: 5, importoOvertime: 200 },
  },
}

const everywhere = (limits: object) => ({ FREQUENTE: limits, MARBO: limits, IMMEDIATA: limits })

/** The root offers a card for half a second. */
const endReplay = () => settle(500)

/**
 * The changes overwrite whole top-level fields of the card, so a changed `estrazioni` would
 * replace all three draws.
 */
function replay(game: DieciEMarboRoot, changes: object = {}) {
  sessionStorage.setItem('REPLAY_DIECIEMARBO', JSON.stringify({ ...CARD, ...changes }))
  game.rePlayGame()
}

describe('a replayed card', () => {
  it('replaces the slip and goes to the pre-validation under the cover', async () => {
    const { game, sent, confirm, text } = await openOptions()
    // Fills the slip first with choices that the card lacks, to prove that they do not leak into
    // the replayed one.
    await press('1 €', 'Immediata', 'EXTRA')
    replay(game, { proposal: true, action: 'PLAY' })
    await endReplay()

    // Of two counts above 1 on FREQUENTE, the 3 subscriptions win and the multiples go back to 1.
    // A slip has one EXTRA amount, and the 150 of the last selected draw replaces the 100.
    // IMMEDIATA is not selected, so its 5 subscriptions are ignored.
    const estrazioni = {
      FREQUENTE: { selezionata: true, numeroAbbonamenti: 3, numeroMultiple: 1 },
      MARBO: { selezionata: true, numeroAbbonamenti: 1, numeroMultiple: 4, importoOvertime: 150 },
      IMMEDIATA: { selezionata: false, numeroAbbonamenti: 1 },
    }
    const giocata = { numeri: [5, 6, 8], importo: 200, numeroGong: 31, proposta: 'Y', estrazioni }
    expect(sent('preconvalida')).toMatchObject([{ body: { giocata } }])
    // The confirm step is up and the game is no longer the visible one.
    expect([confirm.visible, game.visible]).toEqual([true, false])
    expect(text()).not.toContain('Ulteriori 15 numeri')
  })

  // The last row has both flags and must end as doppioOro alone, because fillOptions looks at that
  // flag first.
  it.each([
    { flags: { numeroSpeciale: true }, numeroSpeciale: true, doppioOro: false },
    { flags: { doppioOro: true }, numeroSpeciale: false, doppioOro: true },
    { flags: { numeroSpeciale: true, doppioOro: true }, numeroSpeciale: false, doppioOro: true },
  ])('keeps its gold option: $flags', async ({ flags, ...giocata }) => {
    const { game, sent } = await openOptions()
    replay(game, flags)
    await endReplay()
    expect(sent('preconvalida')).toMatchObject([{ body: { giocata } }])
  })

  // Either mark means that the player is editing: the action says so, or the card's id matches the
  // one kept in the session.
  it.each([{ action: 'EDITING' }, { idEdit: 77 }])('stays on the slip with %o', async (marks) => {
    const { game, sent, options } = await openOptions()
    sessionStorage.setItem('EDIT_DIECIEMARBO_CARD_ID', '77')
    replay(game, marks)
    await endReplay()
    // The amount of 200, GONG at 200 and EXTRA at 150 make 550 cents a play; 3 subscriptions and 4
    // multiples make 7 plays, so 3850.
    expect(options.totalAmount).toBe((200 + 200 + 150) * (3 + 4))
    expect(sent('preconvalida')).toHaveLength(0)
  })
})

describe('a card with an option that the operator has withdrawn', () => {
  const CLOSED = { giocoAbilitato: false }
  const gold = (numeroSpecialeAbilitato: boolean, doppioOroAbilitato: boolean) => ({
    ...postLogOn(),
    numeroSpecialeAbilitato,
    doppioOroAbilitato,
  })

  // The totals show what is left. A refused gold option keeps 3850, and without GONG it is 350 * 7
  // = 2450. Without the Marbo draw 550 * 3 = 1650 remain, and without both draws 0. Where 4
  // multiples exceed the maximum of 3, the draw stays with a count of 1, which gives 550 * (3 +
  // 1).
  it.each([
    ['Vudeva Riv', gold(true, false), { doppioOro: true }, 3850],
    ['Zevoro Rez', gold(false, true), { numeroSpeciale: true }, 3850],
    ['GONG', postLogOn(everywhere({ gongAbilitato: false })), {}, 2450],
    ['Legata al Marbo', postLogOn({ MARBO: { giocoAbilitato: false } }), {}, 1650],
    ['5 Minuti, Legata al Marbo', postLogOn({ FREQUENTE: CLOSED, MARBO: CLOSED }), {}, 0],
    [
      '4 multiple (Legata al Marbo)',
      postLogOn({ MARBO: { massimoNumeroMultiple: 3 } }),
      {},
      (200 + 200 + 150) * 4,
    ],
  ])('waits on the slip without %s, and says so', async (name, postLogon, changes, totalAmount) => {
    const { game, sent, options, told } = await openOptions({ postLogon })
    replay(game, changes)
    await endReplay()
    expect([options.totalAmount, game.visible, sent('preconvalida')]).toEqual([
      totalAmount,
      true,
      [],
    ])
    expect(told()).toContain(`non sono disponibili: ${name}.`)
  })

  // These messages come from the slip's own check and not from the list of missing options:
  // leftOut does not look at EXTRA, and a GONG barred on one draw alone is still on the slip.
  it.each([
    ['EXTRA', everywhere({ overtimeAbilitato: false }), "L'opzione EXTRA su 10eMarbo 5 Minuti"],
    ['GONG on a draw', { MARBO: { gongAbilitato: false } }, "L'opzione Vure non è disponibile."],
  ])('waits on the slip, and is told of %s', async (_, limits, text) => {
    const { game, sent, told } = await openOptions({ postLogon: postLogOn(limits) })
    replay(game)
    await endReplay()
    expect([game.visible, sent('preconvalida')]).toEqual([true, []])
    expect(told()).toContain(text)
  })
})

describe('the cover of a replay goes', () => {
  // Four ways for the pre-validation to fail, the last with an answer that breaks while it is
  // read. In each the amount of 200 must still be there, so the player can try again.
  it.each([
    { end: 'a closed game', preconvalida: word('WARNING_GIOCO_CHIUSO') },
    { end: 'a lost answer', preconvalida: CUT },
    { end: 'an answer without plays', preconvalida: ok() },
    { end: 'an answer that cannot be read', preconvalida: ok({ giocate: [null] }) },
  ])('after $end, and the slip stays', async ({ preconvalida }) => {
    const { game, confirm, options } = await openOptions({ preconvalida })
    replay(game)
    await endReplay()
    expect([game.visible, confirm.visible, options.amount]).toEqual([true, false, 200])
  })

  // The game is left before the half second is over, so the replay finds it hidden or gone. It
  // must then send nothing, yet still lift the cover.
  it.each([
    { how: 'left', leave: (game: DieciEMarboRoot) => game.exitSection() },
    { how: 'hidden', leave: () => showLayer(LAYERS.MAIN) },
  ])('without a request when the game is $how meanwhile', async ({ leave }) => {
    const { game, sent } = await openOptions()
    replay(game)
    leave(game)
    await endReplay()
    expect(game.visible).toBe(true)
    expect(sent('preconvalida')).toHaveLength(0)
  })
})
