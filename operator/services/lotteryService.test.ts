// @vitest-environment node
import { expect, it } from 'vitest'
import type { Answer } from '../answers'
import { Operator } from '../Operator'
import type { OperatorRequest } from '../OperatorRequest'
import { lotteryCheckService } from './lotteryCheckService'
import { lotteryService } from './lotteryService'

// The clock stands one minute before the final draw, then exactly on it, which shows that the sale
// closes at the moment of the draw and not after it.
it('sells a number once, until the final draw, and then tells and pays what it has won', () => {
  const operator = new Operator([lotteryService])
  const giulia = operator.accounts.find('giulia', 'Prova123')!
  // Opens a session for each request. The account id is sent under two names because buying reads
  // accountId and the ticket list reads gameAccount.
  const ask = (method: string, path: string, fields: object = {}) => {
    const token = operator.accounts.openSession(giulia, 'KDV')?.token
    const player = { accountId: giulia.id, gameAccount: giulia.id, token }
    const request: Partial<OperatorRequest> = { fields: { ...player, ...fields } }
    return operator.partnerSite.find(method, path)?.handler(request as OperatorRequest)
  }
  const buy = (biglietto: string) => ask('POST', '/nivarra/acquista', { biglietto })
  // The first three are enough: after two purchases they are both new tickets and the newest of
  // Giulia's samples.
  const outcomes = () => {
    const { userTickets } = ask('POST', '/cache/user/getTickets') as {
      userTickets: { lotteryCode: string; esito: string }[]
    }
    return userTickets.slice(0, 3).map(({ lotteryCode, esito }) => [lotteryCode, esito])
  }

  operator.clock.set('2026-01-06T19:59')
  expect(buy('G 045927')).toMatchObject({ esito: 'OK' })
  expect(buy('G 045927')).toEqual({ esito: 'KO', messaggio: 'BIGLIETTO_VENDUTO' })
  // The number that follows G 045927 is 45927 + 130363 = 176290, on sale as soon as the first is
  // sold.
  expect(buy('G 176290')).toMatchObject({ esito: 'OK' }) // has taken its place
  expect(outcomes()[0]).toEqual(['G 176290', 'Si estrae il 6 gennaio 2026'])
  expect(giulia.balanceCents('KDV')).toBe(1_500)

  operator.clock.set('2026-01-06T20:00')
  expect(buy('B 310466')).toEqual({ esito: 'KO', messaggio: 'VENDITA_CHIUSA' })
  expect(outcomes()).toEqual([
    ['G 176290', 'Non vincente'],
    ['G 045927', 'Hai vinto 20.000,00 €'],
    ['M 771205', 'Non vincente'],
  ])
  // The 1,500 cents left after two purchases plus the prize of 2,000,000. The win is also the
  // newest movement.
  expect(giulia.balanceCents('KDV')).toBe(2_001_500)
  expect(giulia.movements()[0]).toMatchObject({ type: 'VINCITA', ticketId: 'G 045927' })
})

// Follows one ticket through the year: nothing drawn, then the broadcast prize of 10.000 €, then
// the final prize of 20.000 € on top. The lower-case l shows that the page accepts a series in
// either case.
it('judges a paper ticket by its printed series and number', async () => {
  const operator = new Operator([lotteryCheckService])
  const outcome = async (moment: string, serie: string, numero: string) => {
    operator.clock.set(moment)
    const request: Partial<OperatorRequest> = { query: { serie, numero } }
    const page = operator.partnerSite.find('GET', '/nivarra/seriale')!
    const { body } = (await page.handler(request as OperatorRequest)) as Answer
    // Takes the outcome out of the page's markup, so this pattern depends on Esito being the last
    // entry of its list.
    return /<dt>Esito<dd>(.*)<\/dl>/.exec(String(body))?.[1]
  }
  expect(await outcome('2025-11-10', 'l', '382904')).toContain('estrazione finale del 06/01/2026')
  expect(await outcome('2025-12-05', 'l', '382904')).toBe('Ha vinto 10.000,00 €')
  expect(await outcome('2026-01-08', 'l', '382904')).toBe('Ha vinto 30.000,00 €')
  expect(await outcome('2026-01-08', 'R', '118352')).toBe('Non vincente')
  expect(await outcome('2026-01-08', 'R', '118353')).toContain('Nessun biglietto')
})
