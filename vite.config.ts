import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vitest/config'

export default defineConfig({
  plugins: [vue()],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  define: { __VUE_OPTIONS_API__: false },
  build: {
    target: 'es2022',
    cssTarget: ['safari15', 'chrome100'], // for the prefixes that old web views need
    modulePreload: { polyfill: false },
  },
  test: {
    environment: 'happy-dom',
    include: ['**/*.test.{ts,mjs}'],
    setupFiles: ['src/testing/setup.ts'],
    env: { TZ: 'Europe/Rome' },
    restoreMocks: true,
    testTimeout: 20_000, // a busy machine imports slowly
    hookTimeout: 20_000,
  },
})
