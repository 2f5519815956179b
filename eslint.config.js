/*
 * Checks script and Vue files with the recommended sets of ESLint, typescript-eslint and the Vue
 * plugin, then adds rules of its own for narrower groups of files. TypeScript and Vue files are
 * parsed with type information, which rules such as `no-floating-promises` need to recognise a
 * promise. The layer rules come from a script of this repository and are spread in near the end.
 */
import js from '@eslint/js'
import prettier from 'eslint-config-prettier'
import vue from 'eslint-plugin-vue'
import globals from 'globals'
import { configs, parser } from 'typescript-eslint'
import { layerRules } from './scripts/layers.mjs'

/**
 * Where two entries match a file, the later one decides a rule, so `prettier` stands last to
 * switch off formatting rules set above it. The first entry holds nothing but `ignores`, which
 * makes it count for the whole run.
 */
export default [
  { ignores: ['**/dist/', 'node_modules/', 'test-results/'] },
  js.configs.recommended,
  ...configs.recommended,
  ...vue.configs['flat/recommended'],
  {
    files: ['**/*.{ts,vue}'],
    languageOptions: {
      parserOptions: {
        parser,
        projectService: true,
        tsconfigRootDir: import.meta.dirname,
        extraFileExtensions: ['.vue'],
      },
    },
    rules: {
      '@typescript-eslint/no-floating-promises': 'error',
      '@typescript-eslint/no-misused-promises': ['error', { checksVoidReturn: false }],
      '@typescript-eslint/no-explicit-any': 'error',
      // `import { type X }` still loads the file, and would slip past the layers
      '@typescript-eslint/no-import-type-side-effects': 'error',
      '@typescript-eslint/switch-exhaustiveness-check': [
        'error',
        { considerDefaultExhaustiveForUnions: true },
      ],
      'no-undef': 'off',
      'vue/multi-word-component-names': 'off',
      'vue/require-default-prop': 'off',
      'vue/no-v-html': 'error',
      'vue/no-restricted-syntax': [
        'error',
        {
          selector:
            'VElement[name="iframe"] > VStartTag:not(:has(VAttribute[key.argument.name="src"][value.expression.callee.name="frameAddress"]))',
          message: 'A frame takes its address as :src="frameAddress(…)".',
        },
      ],
    },
  },
  {
    files: ['**/*.{js,mjs}'],
    languageOptions: { globals: globals.node },
  },
  {
    files: ['src/**/*.{ts,vue}'],
    ignores: ['src/core/waiting.ts', 'src/testing/**', 'src/**/*.test.ts'],
    rules: {
      'no-restricted-properties': [
        'error',
        { object: 'ZEVO_MESSAGES', property: 'LOADING', message: 'Use @/core/waiting.' },
      ],
    },
  },
  ...layerRules(),
  prettier,
]
