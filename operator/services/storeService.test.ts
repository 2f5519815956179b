// @vitest-environment node
import { expect, it } from 'vitest'
import type { Platform } from '../Account'
import { Operator } from '../Operator'
import type { OperatorRequest } from '../OperatorRequest'
import { lotteryService } from './lotteryService'
import { storeService } from './storeService'

/**
 * Both services share one operator, so its accounts and sessions serve both tests.
 */
const operator = new Operator([storeService, lotteryService])
/**
 * Calls the registered handler directly, without a server. The cast lets a test give just the
 * fields that the handler reads.
 */
const ask = (method: string, path: string, request: object) =>
  operator.partnerSite.find(method, path)?.handler(request as OperatorRequest)

it('names the nearest shop first, and refuses a search without a position', () => {
  const inNaples = { variables: { latitudine: 40.85, longitudine: 14.27 } }
  expect(ask('POST', '/slgraph', { fields: inNaples })).toMatchObject({
    data: { list: { pdvs: [105, 103, 101, 102, 104].map((id_ps) => ({ id_ps })) } },
  })
  expect(ask('POST', '/slgraph', { fields: {} })).toMatchObject({ status: 400 })
})

it("lists a player's lottery tickets, by query or form, only with her lottery session", () => {
  const giulia = operator.accounts.find('giulia', 'Prova123')!
  // Opens a new session at each call, so the query and the form below carry credentials from
  // separate logins and must still get equal answers.
  const credentials = (platform: Platform, gameAccount = giulia.id) => ({
    gameAccount,
    token: operator.accounts.openSession(giulia, platform)?.token,
  })
  const path = '/cache/user/getTickets'

  const answer = ask('GET', path, { query: credentials('KDV') })
  expect(answer).toMatchObject({ success: true, userTickets: [{}, {}, {}, {}] })
  expect(ask('POST', path, { fields: credentials('KDV') })).toEqual(answer)
  // A session of another platform, a KDV session with another account number, and no credentials
  // at all.
  for (const query of [credentials('ZEVO'), credentials('KDV', '555002'), {}]) {
    expect(ask('GET', path, { query })).toEqual({ success: false })
  }
})
