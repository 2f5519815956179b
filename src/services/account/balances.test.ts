import { expect, it, vi } from 'vitest'
import { CLIENT, type PlatformSession } from '@/core/store'
import { getBill } from './balances'
import { openSession } from './platformSessions'
import { RETAILER, startAccount } from './testing'

it('keeps the newest balance when an earlier answer comes late', async () => {
  const account = startAccount({})
  CLIENT.currentRetailer = RETAILER
  openSession('ZEVO', { idContoGioco: '55', token: 'T' } as PlatformSession)
  const answers: ((balance: string) => void)[] = []
  vi.stubGlobal('fetch', () => {
    return new Promise<Response>((resolve) => {
      answers.push((balance) => {
        const members = `<codiceRisultato>1</codiceRisultato><saldoContoGioco>${balance}</saldoContoGioco>`
        resolve(new Response(`<rivenditore>${members}</rivenditore>`))
      })
    })
  })

  const earlier = getBill('ZEVO', { isCovered: false })
  const later = getBill('ZEVO')
  await vi.waitFor(() => expect(answers).toHaveLength(2))
  answers[1]!('122.00')
  await later
  answers[0]!('124.50')
  await earlier
  expect(CLIENT.stateClient?.saldoContoGioco).toBe(122)
  account.stop()
})
