// @vitest-environment node
import { expect, it } from 'vitest'
import { Operator } from '../Operator'
import type { OperatorRequest } from '../OperatorRequest'
import { promotionService } from './promotionService'

it('takes the right letters once, in time, and for their own receipt', () => {
  const operator = new Operator([promotionService])
  // Calls the handler with nothing but the fields, which is all that these routes read.
  const ask = (method: 'GET' | 'POST', path: string, fields: object = {}) =>
    operator.site.find(method, path)?.handler({ fields } as OperatorRequest)
  const draw = (elemento: string, contesto = 'VERIFICA_VINCITA_QRCODE_B') =>
    ask('POST', '/serviziFE/getCaptcha.json', { elemento, contesto })
  const latest = () =>
    (ask('GET', '/operator/captchas') as { value: string; letters: string }[])[0]!
  const check = (elemento: string, value: string, user: string) =>
    ask('POST', '/serviziFE/verificaCaptcha.json', { elemento, value, user })

  expect(draw('R1', 'VERIFICA')).toMatchObject({ esito: 'KO' })
  expect(draw('R1')).toMatchObject({ esito: 'OK', messaggio: null })
  const { value, letters } = latest()
  // Another receipt's name is turned down before the letters are compared, so this does not count
  // as a wrong try and the loop below still starts from zero.
  expect(check('R2', value, letters)).toMatchObject({ esito: 'KO' })
  // Three wrong tries get the plain message, and the fourth goes over the limit. The count changes
  // the message only: the right letters are still taken afterwards.
  for (const messaggio of [
    'CAPTCHA_ERRATO',
    'CAPTCHA_ERRATO',
    'CAPTCHA_ERRATO',
    'TROPPI_TENTATIVI',
  ]) {
    expect(check('R1', value, 'WRONG')).toEqual({ esito: 'OK', messaggio })
  }
  expect(check('R1', value, letters)).toMatchObject({
    messaggio: null,
    promo: { codice: expect.any(String) },
  })
  expect(check('R1', value, letters)).toMatchObject({ esito: 'KO' })

  // The first captcha was used up, so the new one is now first in the list. 121 seconds is one
  // more than its lifetime.
  draw('R1')
  const next = latest()
  operator.clock.set(operator.clock.now() + 121_000)
  expect(check('R1', next.value, next.letters)).toEqual({
    esito: 'OK',
    messaggio: 'CAPTCHA_SCADUTO',
  })
})
