import { defineConfig } from '@playwright/test'

/** Their browser has options of its own. They would come last, with the longest test among them. */
const WITH_CAMERA = /(evening|verifyCamera)\.spec/

export default defineConfig({
  testDir: 'e2e',
  outputDir: 'test-results/browser',
  fullyParallel: true,
  projects: [
    { name: 'camera', testMatch: WITH_CAMERA },
    { name: 'app', testIgnore: WITH_CAMERA },
  ],
  workers: '100%', // a good part of each test is waiting
  forbidOnly: Boolean(process.env.CI),
  reporter: [['list'], ['json', { outputFile: 'test-results/browser.json' }]],
  // Only a fault waits that long, or a busy computer.
  timeout: 60_000,
  expect: { timeout: 15_000 },
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'it-IT',
    timezoneId: 'Europe/Rome',
    screenshot: 'only-on-failure',
    launchOptions: {
      executablePath: process.env.CHROMIUM_PATH ?? '/usr/bin/chromium',
      args: ['--allow-loopback-in-peer-connection'], // live video without a network
    },
  },
})
