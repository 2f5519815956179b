// @vitest-environment node
import { expect, it } from 'vitest'
import type { Answer } from '../answers'
import { Operator } from '../Operator'
import type { OperatorRequest } from '../OperatorRequest'
import { homeService } from './homeService'

/**
 * Passes the request object to the handler as it is, so a test gives just the part that is read:
 * `fields` for a POST, `query` for a GET.
 */
function start(moment: string) {
  const operator = new Operator([homeService])
  operator.clock.set(moment)
  return (method: string, path: string, request: object) =>
    operator.site.find(method, path)?.handler(request as OperatorRequest)
}

it('lists the Dorabella draws oldest first, and the one on air without numbers', () => {
  const ask = start('2025-12-04T13:05')
  // Two days back from 4 December, that day included, are the 3rd and the 4th. At 13:05 the first
  // draw of the 4th is on air and the second is still to come, which leaves three entries.
  const fields = { anno: 2025, mese: 12, giorno: 4, delta: 2 }
  const numbers = [expect.any(Number), expect.any(Number), expect.any(Number)] as unknown[]
  const held = expect.arrayContaining(numbers) as unknown
  expect(ask('POST', '/serviziFE/daily/ultimeEstrazioni.json', { fields })).toMatchObject({
    esito: 'OK',
    concorsiEstratti: [
      { dataConcorso: 20251203, progGiornaliero: 1, numeri: held },
      { dataConcorso: 20251203, progGiornaliero: 2, numeri: held },
      { dataConcorso: 20251204, progGiornaliero: 1, numeri: [], numeriOvertime: [] },
    ],
  })
  // A span beyond the limit is refused as a whole, not cut down to it.
  const endless = { ...fields, delta: 1e9 }
  expect(ask('POST', '/serviziFE/daily/ultimeEstrazioni.json', { fields: endless })).toMatchObject({
    esito: 'KO',
  })
})

it('has a bulletin for the days of held Marbo draws only', () => {
  const ask = start('2025-12-04T13:05')
  const bulletin = (data: string) =>
    ask('GET', '/gdl/estrazioni-e-vincite/stampaEstrazione.do', { query: { data } }) as Answer
  expect(bulletin('20251202').body).toContain('martedì 2 dicembre 2025')
  // No draw was held on the 3rd, that of the 4th has not been held by 13:05, and `ieri` is not a
  // date in digits.
  for (const date of ['20251203', '20251204', 'ieri']) {
    expect(bulletin(date).status, date).toBe(404)
  }
})
