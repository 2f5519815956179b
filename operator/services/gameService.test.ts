// @vitest-environment node
import { expect, it } from 'vitest'
import { Operator } from '../Operator'
import type { OperatorRequest } from '../OperatorRequest'
import { gameService } from './gameService'

function start(moment: string) {
  const operator = new Operator([gameService])
  operator.clock.set(moment)
  const post = (path: string, fields: object = {}) =>
    operator.site.find('POST', `/serviziFE/${path}`)?.handler({ fields } as OperatorRequest)
  return { operator, post }
}

const DAY_MS = Date.parse('2025-12-02T00:00+01:00')

it('shows the numbers of a five-minute draw only once it is held', () => {
  const { operator, post } = start('2025-12-02T19:29:50')
  const draws = { dataEstrazione: DAY_MS, numeroRaccolte: 2, progressivoGiornaliero: 234 }
  const ask = () => post('10emarbo/raccolteFrequentiV2.json', draws)
  const expected = (last: unknown) => ({
    esito: 'OK',
    raccolteFrequenti: [
      { progressivoGiornaliero: 233, numeri: expect.any(Array) as unknown },
      last,
    ],
  })
  expect(ask()).toMatchObject(expected({ progressivoGiornaliero: 234, numeri: [] }))
  operator.clock.set('2025-12-02T19:30:00')
  expect(ask()).toMatchObject(expected({ progressivoGiornaliero: 234, concorsoSpeciale: true }))
})

it('knows retailers and sessions', () => {
  const { operator, post } = start('2025-12-02T12:00')
  const [account] = operator.accounts.list()
  const session = operator.accounts.openSession(account!, 'ZEVO')
  const logIn = (fields: object) => post('login.json', { idRivenditore: '1000', ...fields })
  const logged = { token: session?.token, idContoGioco: account?.id }

  expect(logIn({})).toMatchObject({ messaggio: 'RIVENDITORE_CENSITO' })
  expect(logIn(logged)).toMatchObject({ messaggio: 'UTENTE_AUTORIZZATO' })
  expect(logIn({ ...logged, idContoGioco: '1' })).toMatchObject({
    messaggio: 'UTENTE_NON_AUTORIZZATO',
  })
  expect(logIn({ idRivenditore: '77' })).toMatchObject({ esito: 'KO' })
})

it.each([
  '10emarbo/raccolteFrequentiV2.json',
  '10emarbo/raccolteFrequentiGiornaliere.json',
  '10emarbo/raccolteMese.json',
  '10emarbo/estrazioniMensile.json',
  'marbo/estrazioniMensile.json',
  'marbo/calendarioMensile.json',
])('refuses %s without its parameters', (path) => {
  expect(start('2025-12-02T12:00').post(path)).toMatchObject({ esito: 'KO' })
})
