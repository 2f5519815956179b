import { readdirSync } from 'node:fs'
import { join } from 'node:path'
import { projectFolder } from './commands.mjs'

/**
 * The folders and files of `src`, from low to high. A layer may name the types of a higher one and
 * load it with `import()`, nothing else: one static import could pull a game into the first load.
 */
const LAYERS = [
  ['core', 'platform'],
  ['services', 'appState', 'appComputed'],
  ['components/ui', 'Templates'],
  ['components', 'router', 'shared'],
  ['views', 'asyncModules'],
  ['App', 'startApp', 'main', 'dev', 'testing', 'remoteModules'],
]

/** Screens and modules stand side by side: neither imports the other. */
const APART = { views: ['asyncModules'], asyncModules: ['views'] }

const TESTS = ['**/*.test.ts', '**/testing.ts']

/** The linter's settings that hold the layers, and keep each module out of the others' folders. */
export function layerRules(modules = foldersIn('asyncModules')) {
  const layers = LAYERS.flat().map((place) => ({
    files: [`src/${place}/**/*.{ts,vue}`, `src/${place}.{ts,vue}`],
    ignores: place === 'components' ? [...TESTS, 'src/components/ui/**'] : TESTS,
    rules: { 'no-restricted-imports': ['error', { patterns: upwardImports(place) }] },
  }))
  const inside = modules.map((name) => moduleRules(name, modules))
  return [...layers, outsideRules(), ...inside, remoteModuleRules()]
}

/**
 * Only the two tables of loaders reach into a module's folder, not even a type leaves it. Nobody
 * reaches into a downloaded one, or the app would carry it along.
 */
function outsideRules() {
  const selector =
    '[source.value=/(^|\\x2F)(remoteModules\\x2F|asyncModules\\x2F(?!sections$|index$))/]'
  const message = 'Only the loaders in asyncModules use a module: share it from a lower layer.'
  return {
    files: ['src/**/*.{ts,vue}'],
    ignores: [...TESTS, 'src/asyncModules/**'],
    rules: { 'no-restricted-syntax': ['error', { selector, message }] },
  }
}

/** A downloaded module is one file: it would bring a second copy of what it imports, bus and all. */
function remoteModuleRules() {
  const message = 'Take only types from outside the folder: the host hands over the rest.'
  const outside = { regex: '^(?!\\./)', allowTypeImports: true, message }
  return {
    files: ['src/remoteModules/**/*.ts'],
    ignores: TESTS,
    rules: {
      'no-restricted-imports': ['error', { patterns: [outside] }],
      'no-restricted-syntax': ['error', { selector: 'ImportExpression', message }],
    },
  }
}

function upwardImports(place) {
  const height = LAYERS.findIndex((layer) => layer.includes(place))
  const above = [...LAYERS.slice(height + 1).flat(), ...(APART[place] ?? [])]
  // Seen from the UI kit, its neighbours in `components` are only "../" away.
  const neighbours = place === 'components/ui' ? foldersIn('components') : []
  return [...above, ...neighbours.filter((name) => name !== 'ui' && !above.includes(name))].map(
    (higher) => ({
      regex: `^(@/|(\\.\\./)+)${higher}(?!/ui/)(/|\\.vue$|$)`,
      caseSensitive: true,
      allowTypeImports: true,
      message: `${place} lies below or beside ${higher}: take only its types, or use import().`,
    }),
  )
}

function moduleRules(name, modules) {
  const others = modules.filter((other) => other !== name).join('|')
  // A selector cannot hold a slash, so it is written as \x2F.
  const regex = `^(@\\x2FasyncModules\\x2F|(\\.\\.\\x2F)+)(${others})(\\x2F|$)`
  const message = 'No module uses the folder of another: what they share lies in a lower layer.'
  const patterns = [...upwardImports('asyncModules'), { regex, caseSensitive: true, message }]
  const selector = `ImportExpression[source.value=/${regex}/]`
  return {
    files: [`src/asyncModules/${name}/**/*.{ts,vue}`],
    ignores: TESTS,
    rules: {
      'no-restricted-imports': ['error', { patterns }],
      'no-restricted-syntax': ['error', { selector, message }],
    },
  }
}

function foldersIn(folder) {
  return readdirSync(join(projectFolder, 'src', folder), { withFileTypes: true })
    .filter((entry) => entry.isDirectory())
    .map((entry) => entry.name)
}
