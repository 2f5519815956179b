/*
 * Mounts the shelf of quick plays against a replaced network and a stubbed win calculator. The
 * answer to the logon request decides what the calculator is given, the proposals decide which
 * cards appear, and a click either stores the play for the quick play and opens it or, inside the
 * quick play, asks the parent for the next step.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { parseCard } from '@/services/cart/savedCard'
import { IMMEDIATE, marboModel, proposalsAnswer, tenMarboModel } from '@/services/proposals/testing'
import { CUT, ok, replaceNetwork, word } from '@/testing/gameNetwork'
import { stubService } from '@/testing/stubService'
import NowListGames from './NowListGames.vue'

enableAutoUnmount(afterEach)

const PARAMETERS = {
  numeroSpecialeAbilitato: true,
  parametriGiocoPerTipoGiocata: {
    FREQUENTE: {},
    MARBO: {},
    IMMEDIATA: { moltiplicatoreGong: 65 },
  },
}
const PLAY = tenMarboModel({ ...IMMEDIATE, marcatureUnivoche: [1, 2, 3, 4, 5, 6], doppioOro: true })
/**
 * Of these four proposals only PLAY may reach the shelf; the first test matches its text from
 * start to end, so a second card would fail it.
 */
const ANSWER = proposalsAnswer({
  mrb: [marboModel()],
  mrb10: [
    PLAY,
    tenMarboModel({ ...IMMEDIATE, numeroAbbonamentiImmediata: 2 }),
    tenMarboModel({ estrazioneImmediata: true }),
  ],
})

const calcola = vi.fn()

beforeEach(() => {
  // The win of 270 is shown as 2,70 €, so the calculator answers in hundredths of a euro.
  calcola.mockReset().mockReturnValue({ esito: 'OK', maxPiuMinVincita: 270 })
  vi.stubGlobal('calcoloMinMax10eMarbo', { calcola })
})

async function show(props = {}, postLogon: unknown = ok(PARAMETERS), answer: unknown = ANSWER) {
  const sent = replaceNetwork({ postLogon, getProposteGiocataPdv: answer })
  const shelf = mount(NowListGames, { props: { title: 'Gioca subito', ...props } })
  await flushPromises()
  return { shelf, sent }
}

// The refused answer carries the full PARAMETERS, so false and 0 come from the refusal itself and
// not from missing fields. The card is shown in all three cases.
it.each([
  ['with the parameters', ok(PARAMETERS), [true, 65]],
  ['refused by a word', word('GIOCO_CHIUSO', PARAMETERS), [false, 0]],
  ['without an answer', CUT, [false, 0]],
])('shows the plays on one immediate draw, %s', async (_, postLogOn, [isOffered, factor]) => {
  const { shelf } = await show({}, postLogOn)
  expect(shelf.text()).toMatch(/^Gioca subito\s*7€\s*Vinci max\s*2,70 €$/)
  expect(calcola.mock.lastCall).toMatchObject([
    { numeroSpecialeAttivo: isOffered, moltiplicatoreGong: factor },
  ])
})

it('shows only the price when the win is not known', async () => {
  calcola.mockReturnValue({ esito: 'KO' })
  const { shelf } = await show()
  expect(shelf.get('button').text()).toBe('7€')
})

it('takes the play into the quick play, with numbers drawn anew', async () => {
  const execAction = vi.fn()
  stubService('ActionsService', { execAction })
  const { shelf } = await show()
  // A fixed value makes the draw repeatable.
  vi.spyOn(Math, 'random').mockReturnValue(0.5)
  await shelf.get('button').trigger('click')

  const stored = parseCard(sessionStorage.getItem('REPLAY_DIECIEMARBO_NOW'))
  expect(stored).toMatchObject({ doppioOro: true, importo: 100, totalAmount: 700 })
  // Each pick falls in the middle of the numbers still left: index 45 of 90 is 46, index 44 of the
  // remaining 89 is 45, index 44 of 88 is 47. There are six because the proposal has six; its own
  // 1 to 6 are not kept.
  expect(stored?.numeri).toEqual([46, 45, 47, 44, 48, 43])
  expect(execAction).toHaveBeenCalledWith('OPEN-SECTION', { target: 'NowGame' })
})

it('inside the quick play only asks for another step', async () => {
  const { shelf } = await show({ from: 'detail' })
  await shelf.get('button').trigger('click')
  expect(shelf.attributes('id')).toBe('proposteNow_detail')
  expect(shelf.emitted('changeComp')).toEqual([['options']])
})

// Marbo proposals hold no quick play, so the filter leaves an empty list. That has to look like a
// missing answer, without even the title.
it.each([
  ['other plays', proposalsAnswer({ mrb: [marboModel()] })],
  ['nothing', CUT],
])('shows nothing when %s came', async (_, answer) => {
  const { shelf } = await show({}, ok(PARAMETERS), answer)
  expect(shelf.text()).toBe('')
})
