import { expect, it } from 'vitest'
import { QrCodeImage } from './QrCodeImage'

it('draws the code that was asked for, even if the next one is set at once', async () => {
  const generator = new QrCodeImage()
  const draw = (value: string) => {
    generator.value = value
    return generator.toDataURL()
  }
  const [first, second] = await Promise.all([draw('slip 1'), draw('slip 2')])
  expect(first).not.toBe(second)
  expect(first).toBe(await draw('slip 1'))
})
