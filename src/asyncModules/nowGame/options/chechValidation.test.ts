import { expect, it } from 'vitest'
import type { DrawParameters } from '@/services/games/dieciEmarbo/postLogOnParameters'
import type { TenMarboPlay } from '@/services/proposals/proposalCard'
import { chechValidation } from './chechValidation'

const limits = {
  massimoImportoPostaPerNumeroPronostici: [{ key: 1, value: 300 }],
  massimoImportoPostaPerNumeroPronosticiConNumeroSpeciale: [{ key: 1, value: 250 }],
  massimoImportoPostaPerNumeroPronosticiConDoppioOro: [{ key: 1, value: 200 }],
  massimoImportoPostaPerNumeroPronosticiConOvertime: [{ key: 1, value: 150 }],
} as DrawParameters

it.each([
  ['the limit itself', 300, {}, undefined],
  ['more than the plain limit', 301, {}, 300],
  ['both options at once', 400, { numeroSpeciale: true, importoOvertime: 100 }, 250],
  ['the second limit', 250, { numeroSpeciale: true, importoOvertime: 100 }, 150],
  ['the second gold number', 250, { doppioOro: true }, 200],
])('finds the first limit that is broken: %s', (_, importo, options, broken) => {
  const { importoOvertime = 0, ...gold } = options as { importoOvertime?: number }
  const estrazioni = { IMMEDIATA: { importoOvertime } }
  const play = { importo, estrazioni, ...gold } as unknown as TenMarboPlay
  expect(chechValidation(play, limits, 1)).toBe(broken)
  expect(chechValidation(play, limits, 2)).toBeUndefined() // the tables don't name this count
})
