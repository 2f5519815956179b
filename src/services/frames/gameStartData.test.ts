/*
 * Checks that start and login data leave out account and token while the player is logged out.
 */
import { expect, it } from 'vitest'
import { CLIENT } from '@/core/store'
import { gameLoginData, gameStartData } from './gameStartData'

it('tells a game nothing of an account that is not logged in', () => {
  // Referer and session both still name the account, so only the flag can keep it out.
  Object.assign(CLIENT, {
    logged: false,
    ZEVOReferer: 'https://service.test?idRivenditore=34&token=abc&idContoGioco=12',
    stateClient: { idContoGioco: '12', vendorId: '34', token: 'abc' },
  })
  const trakingData = expect.objectContaining({ user: null }) as unknown
  expect(gameStartData().user).toEqual({ idRivenditore: '34' })
  expect(gameLoginData()).toEqual({ idRivenditore: '34', logged: false, trakingData })
})
