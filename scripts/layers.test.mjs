// @vitest-environment node
import { Linter } from 'eslint'
import { parser } from 'typescript-eslint'
import { expect, it } from 'vitest'
import { layerRules } from './layers.mjs'

/**
 * The parser entry comes first because some of the cases below hold `import type`, which the
 * linter's default parser can't read. The two lists name the async modules and the view folders
 * for which the layer rules are built.
 */
const settings = [
  { files: ['**/*.ts'], languageOptions: { parser } },
  ...layerRules(['marbo', 'nowGame'], ['Home', 'Store']),
]
/**
 * Lints a line of code as if it stood at that path under src: the path decides which layer's rules
 * apply, and nothing is read from disk. Code that can't be parsed gives a message whose ruleId is
 * null, so a broken sample fails in both tables instead of passing unnoticed.
 */
const refusals = (file, code) =>
  new Linter().verify(code, settings, `src/${file}`).map(({ ruleId }) => ruleId)

// The same border is tried through several forms, as each needs its own pattern or rule: alias and
// relative paths, side-effect imports, re-exports, types and `import()`. A type is no free pass:
// views/Store may not even take one from marbo's rules.
it.each([
  ['core/a.ts', "import { a } from '@/services/AppDialog'"],
  ['core/draws/a.ts', "import { a } from '../../appState'"],
  ['platform/a.ts', "import '@/components/ui/Loading.vue'"],
  ['services/a.ts', "import { router } from '@/router'"],
  ['appState.ts', "export { a } from '@/views/Home/homeInstance'"],
  ['components/ui/a.ts', "import { tabs } from '../layout/tabs'"],
  ['Templates/a.ts', "import { a } from '@/components/home/useDrawCard'"],
  ['components/layout/a.ts', "import { a } from '@/asyncModules'"],
  ['views/a.ts', "import { a } from '@/asyncModules/marbo'"],
  ['services/a.ts', "import type { A } from '@/asyncModules/marbo/rules'"],
  ['router/a.ts', "void import('../asyncModules/marbo')"],
  ['startApp.ts', "import { a } from '@/asyncModules/marbo/rules'"],
  ['views/a.ts', "import App from '@/App.vue'"],
  ['asyncModules/marbo/a.ts', "import { a } from '@/views/Home/homeInstance'"],
  ['asyncModules/marbo/a.ts', "import type { A } from '../nowGame/a'"],
  ['asyncModules/marbo/steps/a.ts', "void import('@/asyncModules/nowGame')"],
  ['views/Store/a.ts', "import { a } from '../Home/a'"],
  ['views/Store/MyCart/a.ts', "import type { A } from '@/views/Home/a'"],
  ['views/Store/a.ts', "void import('../Home/Home.vue')"],
  ['views/Store/a.ts', "import type { A } from '@/asyncModules/marbo/rules'"],
  ['startApp.ts', "void import('@/remoteModules/offers/index')"],
  ['asyncModules/marbo/a.ts', "import { a } from '@/remoteModules/offers/index'"],
  ['remoteModules/offers/a.ts', "import { ref } from 'vue'"],
  ['remoteModules/offers/a.ts', "export { BUS } from '@/core/events/viewBus'"],
  ['remoteModules/offers/a.ts', "void import('./b')"],
])('%s is refused: %s', (file, code) => {
  expect(refusals(file, code)).toContainEqual(expect.stringMatching(/^no-restricted-/))
})

// The counterparts that keep the rules from growing too strict: core may name a type of a view,
// and a file called `./remoteModules` inside services/loading is not taken for the folder of that
// name.
it.each([
  ['core/a.ts', "import type { A } from '@/views/Home/homeInstance'"],
  ['router/a.ts', "void import('@/views/Home/Home.vue')"],
  ['Templates/a.ts', "import AppIcon from '@/components/ui/AppIcon.vue'"],
  ['views/a.ts', "void import('@/asyncModules/sections')"],
  ['views/Store/MyCart/a.ts', "import { a } from '@/views/Store/a'"],
  ['asyncModules/index.ts', "void import('./marbo')"],
  ['asyncModules/marbo/steps/a.ts', "import { a } from '@/asyncModules/marbo/rules'"],
  ['services/loading/a.ts', "import { a } from './remoteModules'"],
  ['remoteModules/offers/a.ts', "import type { A } from 'vue'; import { b } from './b'"],
])('%s may: %s', (file, code) => {
  expect(refusals(file, code)).toEqual([])
})
