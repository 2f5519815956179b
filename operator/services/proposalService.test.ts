// @vitest-environment node
import { expect, it } from 'vitest'
import { Operator } from '../Operator'
import type { OperatorRequest } from '../OperatorRequest'
import { proposalService } from './proposalService'

/**
 * Both tests share this operator, so the clock that the second one sets would stay set for any
 * test added after it.
 */
const operator = new Operator([proposalService])
const ask = (codiceRicevitoria: string, codiceCanale = 'BRIVANA') =>
  operator.site
    .find('POST', '/BachecaPdvPg/getProposteGiocataPdv')
    ?.handler({ fields: { codiceCanale, codiceRicevitoria } } as unknown as OperatorRequest)

it('proposes nothing for an unknown point of sale, and refuses another channel', () => {
  // An unknown shop still gets OK with all three lists null; only a wrong channel gives KO.
  expect(ask('9999')).toMatchObject({
    esito: 'OK',
    proposteDiGiocataPdv: { mrb: null, mrb10: null, drb: null },
  })
  expect(ask('1000', 'ALTRO')).toEqual({ esito: 'KO' })
})

it('has the wheel of the month in promotion until its last minute', () => {
  // The last minute of March: the promotion ends at 23:59:59.999, so its end must still lie after
  // the timestamp, and the wheel must still be that of month 3.
  operator.clock.set('2026-03-31T23:59')
  const { timestamp, proposteDiGiocataPdv } = ask('1000') as PublishedProposals
  const { dettaglioGiocata: play } = proposteDiGiocataPdv.mrb.modelliGiocata[1]!
  expect(play.ruotaDedadudozi).toBe('FIRENZE')
  expect(play.ruote).toContain('FIRENZE')
  expect(play.dataFineDedadudozi).toBeGreaterThan(timestamp)
})

interface PublishedProposals {
  timestamp: number
  proposteDiGiocataPdv: { mrb: { modelliGiocata: { dettaglioGiocata: Record<string, unknown> }[] } }
}
