/*
 * Checks the switches of the log, which live in `localStorage` and partly take effect while the
 * module loads. A restart of the app is therefore played by resetting the modules and importing
 * the logger anew.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { expectConsole } from '@/testing/expectConsole'

/**
 * `disableConsoleLog` overwrites these three functions, so the real ones are kept here and put
 * back after each test.
 */
const { log, info, debug } = console

beforeEach(() => {
  vi.resetModules()
  localStorage.clear()
})
afterEach(() => {
  Object.assign(console, { log, info, debug })
})

const loadLogger = () => import('./Logger')

it('keeps info lines off from the first module on, until it is switched on again', async () => {
  const written = vi.spyOn(console, 'info').mockReturnValue()
  const first = await loadLogger()
  first.logInfo('before')
  expectConsole('warn', /Log level info DISABLED/)
  first.Logger.disableConsoleLog()
  first.logInfo('after')

  // The switch had replaced the spy by an empty function. With the spy back in place, only the
  // stored switch can silence the restarted module.
  console.info = written
  vi.resetModules()
  const restarted = await loadLogger()
  restarted.logInfo('after the restart')
  expect(written.mock.calls).toEqual([['before']])

  // Stubbed because enabling reloads the page, which is what gives the console its functions back.
  const reload = vi.spyOn(location, 'reload').mockReturnValue()
  restarted.Logger.enableConsoleLog()
  expect(reload).toHaveBeenCalledOnce()
  console.info = written
  vi.resetModules()
  const enabled = await loadLogger()
  enabled.logInfo('on again')
  expect(written).toHaveBeenLastCalledWith('on again')
})

it('leaves out excluded callers, each as often as it was added', async () => {
  const written = vi.spyOn(console, 'info').mockReturnValue()
  const { Logger } = await loadLogger()
  expectConsole('warn', /Add excluded caller/)
  expectConsole('warn', /Remove excluded caller/)

  // Added twice and removed once, the name stays on the list; removing an unknown name changes
  // nothing.
  Logger.addExcludedCaller('Slider')
  Logger.addExcludedCaller('Slider')
  Logger.removeExcludedCaller('Slider')
  Logger.removeExcludedCaller('nobody')
  expect(localStorage.getItem('loggerExcludedCaller')).toBe('["Slider"]')

  Logger.log('Slider', 1)
  Logger.log('Scheduler', 2)
  expect(written.mock.calls).toEqual([['Scheduler', 2]])
})

it('replaces a damaged list of callers and goes on logging with it', async () => {
  const written = vi.spyOn(console, 'info').mockReturnValue()
  const { Logger } = await loadLogger()
  // Broken JSON excludes nobody, so the line is still written. Only changing the list reports the
  // damage and stores a new list.
  localStorage.setItem('loggerExcludedCaller', '["Sli')
  Logger.log('Slider', 1)
  expect(written).toHaveBeenCalledWith('Slider', 1)

  expectConsole('error', /cannot be read/)
  expectConsole('warn', /Add excluded caller/)
  Logger.addExcludedCaller('Slider')
  expect(localStorage.getItem('loggerExcludedCaller')).toBe('["Slider"]')
})
