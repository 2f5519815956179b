/*
 * Checks what importing the configuration module does to the page's state, and how its text
 * substitution treats special characters. The module is imported inside the tests because it reads
 * the address while it is being evaluated.
 */
import { afterEach, expect, it, vi } from 'vitest'

/**
 * Taken before a test changes the address, so that the hook below can put it back.
 */
const startAddress = location.href
afterEach(() => history.replaceState(null, '', startAddress))

// The flag looks for the text "dev=" anywhere in the query, so "isdev=1" is enough to set it.
it('starts from the page address and clears up after an old version', async () => {
  history.replaceState(null, '', '?isdev=1')
  localStorage.setItem('undefined', 'stray')
  // Without the reset, a copy evaluated earlier would be handed back, with its flag already fixed
  // and its clean-up already done.
  vi.resetModules()
  const { ZEVO_CONFIGURATIONS } = await import('./configurations')

  expect(ZEVO_CONFIGURATIONS.dev).toBe(true)
  expect(localStorage.getItem('undefined')).toBeNull()
})

// In a plain replacement string "$&" stands for the matched text, so the expected result shows
// that it was not expanded.
it('fills every placeholder of a text with the value as it stands', async () => {
  const { PARSER_CONFIGURATIONS } = await import('./configurations')
  const text = '{"a":"{hostResource}x","b":"{hostResource}y","c":"{hostService}"}'

  expect(PARSER_CONFIGURATIONS(text, '{hostResource}', '$&/')).toBe(
    '{"a":"$&/x","b":"$&/y","c":"{hostService}"}',
  )
})
