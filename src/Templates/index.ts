/*
 * Makes the design components known to the whole app by name, so that templates can use them
 * without importing them. An interface gives their types, a table their implementations, and one
 * function registers the table with an app. Three components are bundled directly; the others are
 * loaded when first rendered.
 */
import { defineAsyncComponent, type App, type Component } from 'vue'
import AlertTemp from './AlertTemp.vue'
import BottomSheetTemp from './BottomSheetTemp.vue'
import ButtonsTemp from './ButtonsTemp.vue'

/**
 * `typeof import` takes only the type, so nothing is loaded by it. As the table below is keyed by
 * this interface, a component that is added here but not there, or the other way round, doesn't
 * compile.
 */
interface DesignComponents {
  SubHeaderTemp: (typeof import('./SubHeaderTemp.vue'))['default']
  FooterTemp: (typeof import('./FooterTemp.vue'))['default']
  ButtonsTemp: typeof ButtonsTemp
  NumbersTemp: (typeof import('./NumbersTemp.vue'))['default']
  IconsTemp: (typeof import('./IconsTemp.vue'))['default']
  FlexTemp: (typeof import('./FlexTemp.vue'))['default']
  GridTemp: (typeof import('./GridTemp.vue'))['default']
  BottomSheetTemp: typeof BottomSheetTemp
  LogosTemp: (typeof import('./LogosTemp.vue'))['default']
  AccordionTemp: (typeof import('./AccordionTemp.vue'))['default']
  AlertTemp: typeof AlertTemp
  InputsTemp: (typeof import('./InputsTemp.vue'))['default']
  ToolTipsTemp: (typeof import('./ToolTipsTemp.vue'))['default']
  MarboTableExtraction: (typeof import('@/components/shared/MarboTableExtraction/MarboTableExtraction.vue'))['default']
}

/**
 * Extends Vue's own interface, which lets the type checker test the props of these components in
 * templates. It registers nothing at run time.
 */
declare module 'vue' {
  // Templates know the design components without an import.
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type
  interface GlobalComponents extends DesignComponents {}
}

/**
 * Each loader needs its own literal `import()`, from which the bundler makes a separate script; a
 * path put together at run time couldn't be split this way.
 */
const whenUsed = (load: () => Promise<{ default: Component }>) => defineAsyncComponent(load)

/**
 * The first three belong to the first script: two also serve the home, and the ways out of a game must
 * not wait for the network.
 */
const DESIGN_COMPONENTS: Record<keyof DesignComponents, Component> = {
  AlertTemp,
  BottomSheetTemp,
  ButtonsTemp,
  SubHeaderTemp: whenUsed(() => import('./SubHeaderTemp.vue')),
  FooterTemp: whenUsed(() => import('./FooterTemp.vue')),
  NumbersTemp: whenUsed(() => import('./NumbersTemp.vue')),
  IconsTemp: whenUsed(() => import('./IconsTemp.vue')),
  FlexTemp: whenUsed(() => import('./FlexTemp.vue')),
  GridTemp: whenUsed(() => import('./GridTemp.vue')),
  LogosTemp: whenUsed(() => import('./LogosTemp.vue')),
  AccordionTemp: whenUsed(() => import('./AccordionTemp.vue')),
  InputsTemp: whenUsed(() => import('./InputsTemp.vue')),
  ToolTipsTemp: whenUsed(() => import('./ToolTipsTemp.vue')),
  MarboTableExtraction: whenUsed(
    () => import('@/components/shared/MarboTableExtraction/MarboTableExtraction.vue'),
  ),
}

/** Screens and modules use the design components by name. */
export function registerDesignComponents(app: App): void {
  // Has to run before the app is mounted, or the first templates wouldn't find these names.
  for (const [name, component] of Object.entries(DESIGN_COMPONENTS)) app.component(name, component)
}
