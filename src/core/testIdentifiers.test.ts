import { expect, it, vi } from 'vitest'
import { expectConsole } from '@/testing/expectConsole'
import { buildE2eId, TEST_ID_MAPS } from './testIdentifiers'

it.each([
  ['section', 'global-popup-alert'],
  ['btn2', 'global-popup-alert_button_2'],
  ['lbl4', 'global-popup-alert_lbl_4'],
  ['ctn2', 'global-popup-alert_ctn_2'],
])('finds "%s" of the message box', (key, identifier) => {
  expect(buildE2eId(key, TEST_ID_MAPS['global-popup-alert'])).toBe(identifier)
})

it('still names a control that its screen does not know', () => {
  vi.useFakeTimers({ now: 1764700200000 })
  const { auth } = TEST_ID_MAPS
  expect(buildE2eId('other', auth)).toBe('_1764700200000')
  expectConsole('warn', /no e2e data/)
  expect(buildE2eId('btn1', auth)).toBe('_1764700200000')
  vi.useRealTimers()
})
