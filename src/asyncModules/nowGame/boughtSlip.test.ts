import { expect, it, vi } from 'vitest'
import { keepSlip, readSlip } from './boughtSlip'

it('names the last slip also when the storage is full', () => {
  keepSlip('10E-1')
  const setItem = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('QuotaExceededError')
  })
  keepSlip('10E-2')
  expect(readSlip()).toEqual({ idSchedina: '10E-2' })

  setItem.mockRestore()
  keepSlip('10E-3')
  expect(readSlip()).toEqual({ idSchedina: '10E-3' })
})
