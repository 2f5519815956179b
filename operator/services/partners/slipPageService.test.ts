// @vitest-environment node
import { expect, it } from 'vitest'
import type { Platform } from '../../Account'
import type { Answer } from '../../answers'
import { Operator } from '../../Operator'
import type { OperatorRequest } from '../../OperatorRequest'
import { slipPageService } from './slipPageService'

// One slip is opened by its owner, then refused for four reasons, one in each case.
it('tells the details of a slip to its owner alone, in the showcase of its game', () => {
  const operator = new Operator([slipPageService])
  // Returns the credentials under the names that the page reads, which differ from those of the
  // lottery.
  const logIn = (username: string, platform: Platform) => {
    const account = operator.accounts.find(username, 'Prova123')!
    const { token } = operator.accounts.openSession(account, platform)!
    return { idContoGioco: account.id, token }
  }
  // The slip and its retailer go in the address, the credentials in the body, as the second
  // version of the page expects.
  const open = (showcase: string, fields: object) => {
    const path = `/${showcase}/dettaglio/dettaglioGiocataV2.do`
    const query = { idTransazione: 'DRB-0412-7781', idRivenditore: '1001' }
    const { handler } = operator.site.find('POST', path)!
    return (handler({ query, fields } as unknown as OperatorRequest) as Answer).body
  }

  const owner = logIn('giulia', 'ZEVO')
  expect(open('vetrinaDorabella', owner)).toContain('Hai vinto')
  // In turn: the showcase of another game, another player, a session for another platform, and a
  // token that was not issued.
  for (const [showcase, player] of [
    ['vetrinaMarbo', owner],
    ['vetrinaDorabella', logIn('marco', 'ZEVO')],
    ['vetrinaDorabella', logIn('giulia', 'KDV')],
    ['vetrinaDorabella', { ...owner, token: 'made up' }],
  ] as const) {
    expect(open(showcase, player)).toContain('Accesso negato')
  }
})
