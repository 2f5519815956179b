import config from '../playwright.config'

/** `npm run screenshots` walks to the README's pictures with the steps of the browser tests. */
export default {
  ...config,
  testDir: '.',
  testMatch: 'screenshots.ts',
  outputDir: '../test-results/screenshots',
  reporter: 'list',
}
