import { defineAsyncComponent, type App, type Component } from 'vue'

interface DesignComponents {
  SubHeaderTemp: (typeof import('./SubHeaderTemp.vue'))['default']
  FooterTemp: (typeof import('./FooterTemp.vue'))['default']
  ButtonsTemp: (typeof import('./ButtonsTemp.vue'))['default']
  NumbersTemp: (typeof import('./NumbersTemp.vue'))['default']
  IconsTemp: (typeof import('./IconsTemp.vue'))['default']
  FlexTemp: (typeof import('./FlexTemp.vue'))['default']
  GridTemp: (typeof import('./GridTemp.vue'))['default']
  BottomSheetTemp: (typeof import('./BottomSheetTemp.vue'))['default']
  LogosTemp: (typeof import('./LogosTemp.vue'))['default']
  AccordionTemp: (typeof import('./AccordionTemp.vue'))['default']
  AlertTemp: (typeof import('./AlertTemp.vue'))['default']
  InputsTemp: (typeof import('./InputsTemp.vue'))['default']
  ToolTipsTemp: (typeof import('./ToolTipsTemp.vue'))['default']
  MarboTableExtraction: (typeof import('@/components/shared/MarboTableExtraction/MarboTableExtraction.vue'))['default']
}

declare module 'vue' {
  // Templates know the design components without an import.
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type
  interface GlobalComponents extends DesignComponents {}
}

type Load = () => Promise<{ default: Component }>

const DESIGN_COMPONENTS: Record<keyof DesignComponents, Load> = {
  SubHeaderTemp: () => import('./SubHeaderTemp.vue'),
  FooterTemp: () => import('./FooterTemp.vue'),
  ButtonsTemp: () => import('./ButtonsTemp.vue'),
  NumbersTemp: () => import('./NumbersTemp.vue'),
  IconsTemp: () => import('./IconsTemp.vue'),
  FlexTemp: () => import('./FlexTemp.vue'),
  GridTemp: () => import('./GridTemp.vue'),
  BottomSheetTemp: () => import('./BottomSheetTemp.vue'),
  LogosTemp: () => import('./LogosTemp.vue'),
  AccordionTemp: () => import('./AccordionTemp.vue'),
  AlertTemp: () => import('./AlertTemp.vue'),
  InputsTemp: () => import('./InputsTemp.vue'),
  ToolTipsTemp: () => import('./ToolTipsTemp.vue'),
  MarboTableExtraction: () =>
    import('@/components/shared/MarboTableExtraction/MarboTableExtraction.vue'),
}

/** Screens and modules use the design components by name; each is loaded when first used. */
export function registerDesignComponents(app: App): void {
  for (const [name, load] of Object.entries(DESIGN_COMPONENTS)) {
    app.component(name, defineAsyncComponent(load))
  }
}
