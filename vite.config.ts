import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { configDefaults, defineConfig } from 'vitest/config'

/** These need a process of their own: the operator's servers, commands, and a page's real history. */
const ownProcessTests = [
  'operator/**/*.test.ts',
  'scripts/**/*.test.{ts,mjs}',
  '**/useStackLayer.test.ts',
  '**/HistoryNavigation.test.ts',
]

export default defineConfig({
  plugins: [vue()],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  define: { __VUE_OPTIONS_API__: false },
  build: {
    target: ['es2022', 'safari15.4'], // iPhones keep the web view of their system
    cssTarget: ['safari15', 'chrome100'], // for the prefixes that old web views need
    modulePreload: { polyfill: false },
    rolldownOptions: { checks: { bundlerTimings: false } },
  },
  test: {
    environment: 'happy-dom',
    setupFiles: ['src/testing/setup.ts'],
    env: { TZ: 'Europe/Rome' },
    restoreMocks: true,
    testTimeout: 20_000, // a busy machine imports slowly
    hookTimeout: 20_000,
    projects: [
      { extends: true, test: { name: 'own process', include: ownProcessTests } },
      {
        extends: true,
        test: {
          name: 'shared process',
          include: ['**/*.test.{ts,mjs}'],
          exclude: [...configDefaults.exclude, ...ownProcessTests],
          pool: 'vmForks',
        },
      },
    ],
  },
})
