/*
 * Drives the mounted quick-play screen from a play left in session storage to the requests that
 * its buttons send. openSection stores the text before mounting, because the screen takes the play
 * from there, and replaces the network with fixed answers. Time is faked, so the tests must move
 * it on themselves with settle or press.
 */
import { mount } from '@vue/test-utils'
import { expect, it, onTestFinished, vi } from 'vitest'
import { showLayer } from '@/appState'
import { LAYERS } from '@/core/constants'
import { IMMEDIATE, proposalsAnswer, tenMarboModel } from '@/services/proposals/testing'
import { ok, replaceNetwork, settle, word } from '@/testing/gameNetwork'
import { button, press } from '@/testing/gameScreens'
import { watchMessageBox } from '@/testing/watchMessageBox'
import NowGame from '../template.vue'

const KEY = 'REPLAY_DIECIEMARBO_NOW'
const BLOCK = { selezionata: true, numeroMultiple: 1, numeroAbbonamenti: 1, importoOvertime: 0 }
/**
 * Holds little more than takePlay checks for. The Vure number is there for the test that withdraws
 * this option.
 */
const PLAY = {
  numeri: [9, 2],
  importo: 100,
  estrazioni: { IMMEDIATA: BLOCK },
  numeroGong: 31,
  totalAmount: 200,
}

async function openSection(stored: string, limits = {}) {
  vi.useFakeTimers()
  const box = watchMessageBox()
  showLayer(LAYERS.STACK)
  sessionStorage.setItem(KEY, stored)
  // The pre-validation refuses with a word, so nothing is ever bought here and "ACQUISTA" can be
  // pressed several times in one test.
  const requestsTo = replaceNetwork({
    postLogon: ok({
      parametriGiocoPerTipoGiocata: { IMMEDIATA: { giocoAbilitato: true, ...limits } },
    }),
    preconvalida: word('CONCORSO_CHIUSO'),
    getProposteGiocataPdv: proposalsAnswer({ mrb10: [tenMarboModel(IMMEDIATE)] }),
  })
  const props = { remoteConfig: null, client: {} as never, audioStatus: 'on' }
  // Focus works only for elements in the document, and one test reads document.activeElement.
  const host = mount(NowGame, { attachTo: document.body, props })
  onTestFinished(() => host.unmount())
  await settle(3000) // as long as Vue waits for its developer tools
  return { host, requestsTo, box }
}

it('marks a proposal as changed when its numbers are others, or stand in another order', async () => {
  const { host, requestsTo } = await openSection(JSON.stringify(PLAY))
  expect(host.text()).toContain('Vure 31')
  // Taking the play also removes it, so a second visit would not find it again.
  expect(sessionStorage.getItem(KEY)).toBeNull()

  // The first purchase goes out unedited; the dialog is then confirmed without a change, which
  // must still count as the proposal itself.
  await press('ACQUISTA', 'Modifica', 'CONFERMA')
  // The first tap on 9 takes it out and the second puts it back at the end: [9, 2] becomes [2, 9],
  // the same numbers in another order, and the marker turns from Y to M.
  await press('ACQUISTA', 'Modifica', '9', '9', 'CONFERMA')
  await press('ACQUISTA')
  const sent = requestsTo('preconvalida').map(({ body }) => (body as { giocata: unknown }).giocata)
  expect(sent).toMatchObject([
    { numeri: [9, 2], proposta: 'Y' },
    { numeri: [9, 2], proposta: 'Y' },
    { numeri: [2, 9], proposta: 'M' },
  ])
  await settle(1300) // "ACQUISTA" takes taps again
})

// Only an explicit false withdraws an option; PLAY has number 31 for Vure, so the whole play is
// blocked.
it('sells no play with an option that the operator has withdrawn', async () => {
  const { box } = await openSection(JSON.stringify(PLAY), { gongAbilitato: false })
  expect(box.shown?.message?.desc).toContain('non è disponibile Vure')
  expect(button('ACQUISTA')?.element.disabled).toBe(true)
})

it.each(['', '{"numeri":[9', '{"numeri":[]}'])('offers other plays for %j', async (stored) => {
  const { host, requestsTo } = await openSection(stored)
  expect(host.text()).toContain('Non hai ancora scelto una giocata')
  expect(button('ACQUISTA')).toBeUndefined()
  expect(requestsTo('getProposteGiocataPdv')).toHaveLength(1)

  await host.get('.strip button').trigger('click')
  await settle(1300) // "ACQUISTA" takes taps by then
  expect(button('ACQUISTA')).toBeDefined()
  expect(document.activeElement).toBe(host.get('h1').element) // the pressed play has gone
})
