/*
 * Stubs `fetch` with one answer per case and checks the verdict on all draw types beside
 * `enabled`, which a single offer sets.
 */
import { expect, it, vi } from 'vitest'
import { PostLogonService } from './PostLogonService'

const offering = (MARBO: boolean) => ({
  FREQUENTE: { gongAbilitato: true },
  MARBO: { gongAbilitato: MARBO },
  IMMEDIATA: { gongAbilitato: true },
})

// An `esito` of OK is not enough: with a word in `messaggio` the offers are not taken over.
it.each([
  ['offered on every draw', null, offering(true), true, true],
  ['not offered on one draw', null, offering(false), false, true],
  ['an answer with a word', 'ERRORE', offering(true), false, false],
])('reports the Vure: %s', async (_case, messaggio, parameters, isEverywhere, enabled) => {
  const answer = { esito: 'OK', messaggio, parametriGiocoPerTipoGiocata: parameters }
  vi.stubGlobal('fetch', () => Promise.resolve(Response.json(answer)))
  const postLogon = new PostLogonService()
  expect(await postLogon.getGongStatus()).toBe(isEverywhere)
  expect(postLogon.model.gongStatus.enabled).toBe(enabled)
})
