import { expect, it } from 'vitest'
import { countDown, countDownTimeStamp, secondTimeConverter } from './countdowns'

it.each([
  [0, '00:00', '00:00'],
  [65, '1:05', '01:05'],
  [3600, '0:00', '00:00'],
  [3725, '2:05', '02:05'],
])('writes %d seconds without their hours', (seconds, text, padded) => {
  expect(secondTimeConverter(seconds)).toBe(text)
  expect(secondTimeConverter(seconds, true)).toBe(padded)
})

it('counts down to zero and stays there', () => {
  expect(countDown(3_725_000, 0)).toBe('02:05')
  expect(countDown(3_600_000, 0)).toBe('00:00')
  expect(countDown(0, 65_000)).toBe('00:00')
  expect(countDownTimeStamp(65_900)).toBe('01:05')
  expect(countDownTimeStamp(3_600_000)).toBe('00:00')
  expect(countDownTimeStamp(999)).toBe('00:00:00')
})
