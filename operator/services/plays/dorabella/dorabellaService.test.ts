// @vitest-environment node
import { expect, it } from 'vitest'
import { Operator } from '../../../Operator'
import type { OperatorRequest } from '../../../OperatorRequest'
import { dorabellaService } from './dorabellaService'

const develop = (fields: object) =>
  new Operator([dorabellaService]).site
    .find('POST', '/serviziFE/daily/getSviluppoSistemaRidotto.json')
    ?.handler({ fields } as OperatorRequest)

it('develops as many plays as are asked for, with its own amount for Rodaz', () => {
  const rodaz = { overtimeSelezionato: true, importoOvertime: 100 }
  const numeri = [50, 4, 15, 22, 36, 41, 9]
  expect(develop({ numeri, ...rodaz, importoOvertime: 300, paginazione: { group: 2 } })).toEqual({
    esito: 'OK',
    messaggio: null,
    overtimeSelezionato: true,
    cinquine: [
      { posizione: 1, numeri: [4, 9, 15, 22, 50], ...rodaz },
      { posizione: 2, numeri: [4, 9, 22, 36, 41], ...rodaz },
    ],
  })
  expect(develop({})).toMatchObject({ esito: 'KO' })
})
