import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { CLIENT, type PlatformSession } from '@/core/store'
import { getBill, getMissedBills } from './balances'
import { openSession } from './platformSessions'
import { RETAILER, startAccount } from './testing'

let account: ReturnType<typeof startAccount>

/** A retailer that keeps every request waiting. Undefined answers without a balance. */
function openAccount() {
  const answers: ((balance?: string) => void)[] = []
  vi.stubGlobal('fetch', () => {
    return new Promise<Response>((resolve) => {
      answers.push((balance) => {
        const members = balance
          ? `<codiceRisultato>1</codiceRisultato><saldoContoGioco>${balance}</saldoContoGioco>`
          : '<codiceRisultato>9</codiceRisultato>'
        resolve(new Response(`<rivenditore>${members}</rivenditore>`))
      })
    })
  })
  return answers
}

beforeEach(() => {
  account = startAccount({})
  CLIENT.currentRetailer = RETAILER
  openSession('ZEVO', { idContoGioco: '55', token: 'T' } as PlatformSession)
  CLIENT.logged = true
})
afterEach(() => account.stop())

it('keeps the newest balance when an earlier answer comes late', async () => {
  const answers = openAccount()
  const earlier = getBill('ZEVO', { isCovered: false })
  const later = getBill('ZEVO')
  await vi.waitFor(() => expect(answers).toHaveLength(2))
  answers[1]!('122.00')
  await later
  answers[0]!('124.50')
  await earlier
  expect(CLIENT.stateClient?.saldoContoGioco).toBe(122)
})

it('shows no balance as the new one while another platform still waits for its own', async () => {
  const answers = openAccount()
  openSession('SCF', { idContoGioco: '55', token: 'S' } as PlatformSession)
  const first = getBill('ZEVO')
  const second = getBill('SCF')
  await vi.waitFor(() => expect(answers).toHaveLength(2))
  answers[0]!('122.00')
  await first
  expect(CLIENT.updatingBill).toBe(true)
  answers[1]!()
  await second
  expect(CLIENT.updatingBill).toBe(false)
})

it('asks again for a balance that has not come, one at a time, until it is there', async () => {
  const answers = openAccount()
  async function answerWith(balance?: string) {
    await vi.waitFor(() => expect(answers).toHaveLength(1))
    answers.pop()!(balance)
    await vi.waitFor(() => expect(CLIENT.updatingBill).toBe(false))
  }
  function askForMissed() {
    getMissedBills()
    getMissedBills()
    return CLIENT.updatingBill
  }

  void getBill('ZEVO')
  await answerWith(undefined)
  expect(askForMissed()).toBe(true)
  await answerWith('124.50')
  expect(CLIENT.stateClient?.saldoContoGioco).toBe(124.5)
  expect(askForMissed()).toBe(false)
})
