/*
 * Feeds purchase results to responseResolver and compares the ticket details it builds, game by
 * game, then checks that unusable requests give undefined instead of an exception. The built-in
 * draw times apply, so Marbo means 20:00.
 */
import { expect, it } from 'vitest'
import { modelDefaultConfig } from '../cycle/trackingConfig'
import { fiveMinuteRun, ms, slip, tenMarboSlip } from '../testing'
import { responseResolver, type SaveRequest } from './OnlineTicketFactory'

const read = (request: SaveRequest) => responseResolver(request, modelDefaultConfig.extractions)
const NOON = { dataConcorso: ms('2026-05-02T13:00'), progGiornaliero: 1 }

// In the first case `abbonamenti` is 4, since the single Marbo contest adds nothing to the run of
// four. That run, 147 to 150, makes one entry under its last draw, while Marbo gets an entry for
// each contest day.
it.each([
  [
    '10eMarbo on all its draws',
    tenMarboSlip('A', {
      FREQUENTE: fiveMinuteRun(150, 4),
      MARBO: { numeroAbbonamenti: 1, codiceConcorsoFinale: 20260502 },
      IMMEDIATA: {},
    }),
    {
      abbonamenti: 4,
      multiple: 0,
      scontrini: [
        { progGiornaliero: 150, detailScontrino: { progGiornalieroInizio: 147 } },
        { tipoGiocata: 'MARBO', dataConcorso: ms('2026-05-01T20:00') },
        { tipoGiocata: 'MARBO', dataConcorso: ms('2026-05-02T20:00') },
        { tipoGiocata: 'IMMEDIATA', dataConcorso: ms('2026-05-01') },
      ],
    },
  ],
  [
    'MarboPiu',
    slip('A', { tipoGiocoImp: 'MarboPiu' }),
    { tipo: 'MARBOPIU', scontrini: [{ tipoGiocata: 'MARBOPIU', dataConcorso: ms('2026-05-01') }] },
  ],
  [
    'one Dorabella combination',
    slip(
      'A',
      { tipoGioco: 'DAILYGAME', tipoModalita: 'CLASSICA', ricevitoria: undefined },
      { ricevitoria: '1001', combinazioni: [{ scontrini: [NOON] }] },
    ),
    { tipo: 'DORABELLA', scontrini: [NOON] },
  ],
  [
    'several Dorabella combinations',
    slip(
      'A',
      { tipoGioco: 'CINQUEEMARBO', tipoModalita: 'PLURIMA', numeroAbbonamenti: 2 },
      { ricevitoria: '1001', scontrini: [NOON, NOON] },
    ),
    { abbonamenti: 2, scontrini: [NOON, NOON] },
  ],
])('lists the draws of %s', (_, request, detail) => {
  const purchase = { idSchedina: 'A', contoGioco: '7', idRivenditore: '1001', totalAmount: 300 }
  // Members not named here are ignored, but the list of draws must have exactly the expected
  // length.
  expect(read(request)?.detail).toMatchObject({ ...purchase, ...detail })
})

// The unknown game has no reader; a lacking account or contest list stops the reading midway.
it.each([
  ['an unknown game', slip('A', { tipoGioco: 'BINGO' })],
  ['Marbo without the contests', { ...slip('A'), options: undefined }],
  ['a slip of no account', slip('A', { contoGioco: null })],
  ['a cleared record', { ...slip('A'), detail: { card: null } }],
])('makes no ticket of %s', (_, request) => {
  expect(read(request)).toBeUndefined()
})
