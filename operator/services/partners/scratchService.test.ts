// @vitest-environment node
import { expect, it } from 'vitest'
import type { Platform } from '../../Account'
import { Operator } from '../../Operator'
import type { OperatorRequest } from '../../OperatorRequest'
import { lotteryService } from '../lotteryService'
import { scratchService } from './scratchService'

/**
 * Both services run on one operator, so a session for one can be tried on the other. The tests
 * share this operator and Giulia's account, including what earlier tests did to them.
 */
const operator = new Operator([scratchService, lotteryService])
const giulia = operator.accounts.find('giulia', 'Prova123')!
/**
 * The result is spread into the request fields, which gives the services the account id and token
 * they look up.
 */
const logIn = (platform: Platform) => ({
  accountId: giulia.id,
  token: operator.accounts.openSession(giulia, platform)?.token,
})
const post = (path: string, fields: object) =>
  operator.partnerSite.find('POST', path)?.handler({ fields } as OperatorRequest)

it('sells plays and tickets to who is logged in for them, as long as the money lasts', () => {
  operator.clock.set('2025-12-04T10:00') // lottery tickets are on sale
  const [scratch, lottery] = [logIn('SCF'), logIn('KDV')]
  const refused = { esito: 'KO', messaggio: 'SESSIONE_NON_VALIDA' }
  // The lottery session is refused by the scratch site and the other way round, although account
  // and token are real.
  expect(post('/scalfito/gioca', { ...lottery, gioco: 11083 })).toEqual(refused)
  expect(post('/nivarra/acquista', { ...scratch, biglietto: 'B 310466' })).toEqual(refused)

  // five prices, nothing, the price itself
  for (const balanceCents of [6_000, 5_500, 5_500]) {
    expect(post('/scalfito/gioca', { ...scratch, gioco: 11083 })).toMatchObject({ esito: 'OK' })
    // A play costs 500. From 4,000 the first one wins five times that and leaves 6,000, the second
    // leaves 5,500, and the third wins its price back.
    expect(giulia.balanceCents('SCF')).toBe(balanceCents)
  }
  // The play is entered before its win, so the win comes first among the movements.
  expect(giulia.movements().slice(0, 2)).toMatchObject([
    { type: 'VINCITA', amountCents: 500 },
    { type: 'GIOCATA', amountCents: -500, title: 'Giocata Sette fontane' },
  ])

  // Leaves exactly 500 cents, enough for one ticket but not for two.
  giulia.pay('KDV', giulia.balanceCents('KDV') - 500)
  const buy = (biglietto: string) => post('/nivarra/acquista', { ...lottery, biglietto })
  expect(buy('B 310466')).toMatchObject({ biglietto: { lotteryCode: 'B 310466' } })
  // D 720158 is still on sale, and stock is checked before money, so the refusal can only be about
  // the credit.
  expect(buy('D 720158')).toEqual({ esito: 'KO', messaggio: 'CREDITO_INSUFFICIENTE' })
})

it('marks and unmarks games, the last one first', () => {
  const player = logIn('SCF')
  // Without a game the field is undefined, which matches no game and leaves the list as it is.
  const mark = (gioco?: number) => post('/scalfito/preferiti', { ...player, gioco })
  mark(11080)
  expect(mark(11082)).toMatchObject({ preferiti: [11082, 11080] })
  expect(mark(11080)).toMatchObject({ preferiti: [11082] })
  expect(mark()).toMatchObject({ preferiti: [11082] })
})
