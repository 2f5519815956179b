/*
 * Plays app starts against a stubbed rating prompt and checks when the player is asked and what
 * count stays in storage. The channel is set to iOS before each test and put back afterwards, as
 * the configuration object is shared.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { platform } from '@/platform'
import { RatingAppStoreService } from './RatingAppStoreService'

const DOCUMENT = {
  configurations: { ratingAppStore: { enable: true, ratingPopup: { showTime: 5 } } },
}
const { channel } = ZEVO_CONFIGURATIONS
let showPrompt: ReturnType<typeof vi.fn>

/**
 * A new service stands for a new start of the app, so the count can only come from localStorage.
 */
function start(isOpenedFromPush = false) {
  const service = new RatingAppStoreService()
  service.init(DOCUMENT, isOpenedFromPush)
  return service.state.enabled
}

const counter = () => localStorage.getItem('RatingAppStore')

beforeEach(() => {
  ZEVO_CONFIGURATIONS.channel = 'APP_IOS'
  // The prompt fails each time, which shows that the count goes back to 0 regardless of its
  // outcome.
  showPrompt = vi.spyOn(platform.rating, 'showPrompt').mockRejectedValue(new Error('none'))
})

afterEach(() => {
  ZEVO_CONFIGURATIONS.channel = channel
})

it('asks at every fifth start that no push message caused', () => {
  const askedAt: number[] = []
  for (let count = 1; count <= 10; count += 1) {
    start()
    // A start from a push message must leave the count alone, or the prompt would come too early.
    start(true)
    if (showPrompt.mock.calls.length > askedAt.length) askedAt.push(count)
  }
  expect([askedAt, counter()]).toEqual([[5, 10], '{"counter":0}'])
})

it('asks at the next start when the number was lowered below the count', () => {
  // The stored 7 becomes 8, already past the limit of 5; a test for equality would never ask
  // again.
  localStorage.setItem('RatingAppStore', '{"counter":7}')
  start()
  expect(showPrompt).toHaveBeenCalledOnce()
})

it('is offered on iOS alone, as the configuration says', () => {
  expect(start(true)).toBe(true)
  ZEVO_CONFIGURATIONS.channel = 'APP_ANDROID'
  // Nothing is stored, because another channel returns before the count is touched.
  expect([start(), counter()]).toEqual([false, null])
  ZEVO_CONFIGURATIONS.channel = 'APP_IOS'
  expect(() => new RatingAppStoreService().init({}, false)).toThrow('ratingAppStore')
})
