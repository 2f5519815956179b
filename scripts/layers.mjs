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

/** Only the two tables of loaders reach into a module's folder, not even a type leaves it. */
const FOREIGN_MODULE = {
  selector: '[source.value=/(^|\\x2F)(remoteModules\\x2F|asyncModules\\x2F(?!sections$|index$))/]',
  message: 'Only the loaders in asyncModules use a module: share it from a lower layer.',
}

/** The linter's settings that hold the layers, and keep screens and modules out of each other. */
export function layerRules(modules = foldersIn('asyncModules'), screens = foldersIn('views')) {
  const layers = LAYERS.flat().map((place) => ({
    files: [`src/${place}/**/*.{ts,vue}`, `src/${place}.{ts,vue}`],
    ignores: place === 'components' ? [...TESTS, 'src/components/ui/**'] : TESTS,
    rules: { 'no-restricted-imports': ['error', { patterns: upwardImports(place) }] },
  }))
  return [
    ...layers,
    outsideRules(),
    ...modules.map((name) => neighbourRules('asyncModules', name, modules)),
    ...screens.map((name) => neighbourRules('views', name, screens, [FOREIGN_MODULE])),
    remoteModuleRules(),
  ]
}

/** Nobody reaches into a downloaded module either, or the app would carry it along. */
function outsideRules() {
  return {
    files: ['src/**/*.{ts,vue}'],
    ignores: [...TESTS, 'src/asyncModules/**'],
    rules: { 'no-restricted-syntax': ['error', FOREIGN_MODULE] },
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

/** For one folder of a place whose folders use nothing of each other. */
function neighbourRules(place, name, neighbours, refused = []) {
  const others = neighbours.filter((other) => other !== name).join('|')
  // A selector cannot hold a slash, so it is written as \x2F.
  const regex = `^(@\\x2F${place}\\x2F|(\\.\\.\\x2F)+)(${others})(\\x2F|$)`
  const message = `${place}: none uses the folder of another, what they share lies in a lower layer.`
  const patterns = [...upwardImports(place), { regex, caseSensitive: true, message }]
  const selector = `ImportExpression[source.value=/${regex}/]`
  return {
    files: [`src/${place}/${name}/**/*.{ts,vue}`],
    ignores: TESTS,
    rules: {
      'no-restricted-imports': ['error', { patterns }],
      'no-restricted-syntax': ['error', { selector, message }, ...refused],
    },
  }
}

function foldersIn(folder) {
  return readdirSync(join(projectFolder, 'src', folder), { withFileTypes: true })
    .filter((entry) => entry.isDirectory())
    .map((entry) => entry.name)
}
