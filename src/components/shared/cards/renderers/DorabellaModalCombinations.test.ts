/*
 * Drives the dialog through its exposed `open` method, with the server's answer mocked, and checks
 * the request, the text, the full-screen events and the waiting state. Opening is asynchronous:
 * the dialog appears once the answer is in, which leaves room for repeated calls and for leaving
 * early.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { request } from '@/core/http/request'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { isWaiting } from '@/core/waiting'
import { heard, SYSTEM } from '../testing'
import DorabellaModalCombinations from './DorabellaModalCombinations.vue'

vi.mock('@/core/http/request')
vi.mock('@/core/messageRequests')
enableAutoUnmount(afterEach)
// Clears calls and prepared answers, so that the count of requests starts at zero in the next
// test.
afterEach(() => void vi.resetAllMocks())

const DEVELOPED = { esito: 'OK', messaggio: null, cinquine: [{ posizione: 1, numeri: [1, 2] }] }

const show = () => mount(DorabellaModalCombinations, { attachTo: document.body })
const dialog = () => document.querySelector('[role=dialog]')

it('asks once for the whole system, and gives the screen back when it is removed', async () => {
  vi.mocked(request).mockResolvedValue(DEVELOPED)
  const fullScreen = heard('toggle-fullscreen')
  const list = show()

  // A system with 0 combinations asks for nothing. Of the two calls that follow, the second comes
  // while the first is waiting and is ignored, hence one request in all.
  await list.vm.open({ ...SYSTEM, numeroCinquine: 0 }, 'ridotti')
  void list.vm.open(SYSTEM, 'ridotti')
  void list.vm.open(SYSTEM, 'ridotti')
  expect(isWaiting()).toBe(true)
  await flushPromises()

  expect(request).toHaveBeenCalledOnce()
  const { url, data } = vi.mocked(request).mock.lastCall![0]
  expect(url).toMatch(/getSviluppoSistemaRidotto\.json$/)
  // `group` is the system's 6 combinations, so a single page holds them all.
  expect(data).toEqual({
    numeri: SYSTEM.numeri,
    overtimeSelezionato: true,
    importoOvertime: 100,
    paginazione: { index: 0, group: 6, records: 0 },
  })
  expect(dialog()?.textContent).toContain('1 giocate generate')
  expect(dialog()?.textContent).not.toContain('Rodaz')

  list.unmount()
  expect(fullScreen).toEqual([[true], [false]])
})

it('ignores an answer that comes after the player has left', async () => {
  vi.mocked(request).mockResolvedValue(DEVELOPED)
  const fullScreen = heard('toggle-fullscreen')
  const list = show()

  const asked = list.vm.open(SYSTEM, 'integrali')
  // Removed while the request is pending: the full screen must not be switched on afterwards, and
  // the waiting must still end.
  list.unmount()
  await asked
  expect(fullScreen).toEqual([])
  expect(isWaiting()).toBe(false)
})

// A refusal shows the text of its code, and a missing list the general error. 'constructor' is a
// name that plain objects inherit, so the lookup must yield undefined for it and not the inherited
// function.
it.each([
  [{ esito: 'KO', messaggio: 'SEZIONE_DISABILITATA' }, ZEVO_MESSAGES.SEZIONE_DISABILITATA],
  [{ ...DEVELOPED, messaggio: 'constructor' }, undefined],
  [{ ...DEVELOPED, cinquine: null }, ZEVO_MESSAGES.ERRORE_GENERICO],
])('stays closed and tells the player of %j', async (answer, message) => {
  vi.mocked(request).mockResolvedValue(answer)

  await show().vm.open(SYSTEM, 'integrali')
  expect(showMessage).toHaveBeenLastCalledWith(message, { buttons: true })
  expect(dialog()).toBeNull()
  expect(isWaiting()).toBe(false)
})
