import { shallowRef, watch, type Component, type ShallowRef } from 'vue'
import BoxGiocateInPuntoVendita from '@/components/home/BoxGiocateInPuntoVendita/BoxGiocateInPuntoVendita.vue'
import EstrazioniDiecieMarbo from '@/components/home/EstrazioniDiecieMarbo.vue'
import EstrazioniDorabella from '@/components/home/EstrazioniDorabella.vue'
import EstrazioniMarbo from '@/components/home/EstrazioniMarbo.vue'
import FastAccess from '@/components/home/FastAccess.vue'
import { NOW_LIST_GAMES_HEIGHT } from '@/components/shared/NowListGames/height'
import PlayGames from '@/components/shared/PlayGames/PlayGames.vue'
import { QUICK_GAMES_HEIGHT } from '@/components/shared/QuickGames/height'
import FooterLinks from '@/components/ui/FooterLinks.vue'
import { nextTask } from '@/core/nextTask'
import { settledWithin } from '@/core/settledWithin'
import { ZEVO_STORE } from '@/core/store'

export interface SectionKind {
  /** Empty until the section's code has arrived. */
  component: ShallowRef<Component | undefined>
  fetch?: () => Promise<void>
  waitsForView?: boolean
  /** Of the placeholder. */
  height?: string
}

const atOnce = (component: Component): SectionKind => ({ component: shallowRef(component) })

type Load = () => Promise<{ default: Component }>

/** A kind whose code comes once its place scrolls into view, and then serves the whole run. */
function lazyHomeComponent(load: Load, height = '120px'): SectionKind {
  const component = shallowRef<Component>()
  return {
    component,
    waitsForView: true,
    height,
    fetch: async () => {
      component.value ??= (await load()).default
    },
  }
}

/** Without a draw the other sections come all the same. */
const LONGEST_FIRST_SCREEN_MS = 1500

const hasFirstNumbers = () => ZEVO_STORE.COUNTDOWN_FREQUENTE.listExtrations !== null

/** The slow phone's processor and line are the first screen's until it shows the numbers of a draw. */
async function firstNumbersShown(): Promise<void> {
  if (!hasFirstNumbers()) {
    await new Promise((resolve) => watch(hasFirstNumbers, resolve, { once: true }))
  }
  await new Promise((resolve) => requestAnimationFrame(resolve))
  await nextTask() // by then the frame is painted
}

/** Drawn soon behind the first screen: it has to follow draws and links unseen, too. */
const belowFirstScreen = (component: Component): SectionKind => ({
  ...lazyHomeComponent(async () => {
    await settledWithin(LONGEST_FIRST_SCREEN_MS, firstNumbersShown())
    return { default: component }
  }),
  waitsForView: false,
  height: '320px', // as a card that loads, else the sections below would come into view for a moment
})

/** Its place is as high as the shelf: else the next one would come into view, too, and load its page. */
const partnersShelf = (load: Load) => lazyHomeComponent(load, '330px')

/** What the operator's list can place on the home, by `componentName`. */
export const SECTION_KINDS: Readonly<Record<string, SectionKind>> = {
  PlayGames: atOnce(PlayGames),
  fastAccess: atOnce(FastAccess),
  bannerTop: lazyHomeComponent(() => import('@/components/home/BannerTop.vue'), '192px'),
  estrazione10emarbo: atOnce(EstrazioniDiecieMarbo),
  estrazioneDR: belowFirstScreen(EstrazioniDorabella),
  estrazioneMarbo: belowFirstScreen(EstrazioniMarbo),
  footerLinks: atOnce(FooterLinks),
  BoxNivarra: lazyHomeComponent(
    () => import('@/components/home/BoxNivarra/BoxNivarra.vue'),
    '320px',
  ),
  BoxGiocateInPuntoVendita: belowFirstScreen(BoxGiocateInPuntoVendita),
  NowListGames: lazyHomeComponent(
    () => import('@/components/shared/NowListGames/NowListGames.vue'),
    NOW_LIST_GAMES_HEIGHT,
  ),
  QuickGames: lazyHomeComponent(
    () => import('@/components/shared/QuickGames/QuickGames.vue'),
    QUICK_GAMES_HEIGHT,
  ),
  scfClassic: partnersShelf(() => import('@/components/home/scf/scfClassic.vue')),
  scfOnline: partnersShelf(() => import('@/components/home/scf/scfOnline.vue')),
  banner: lazyHomeComponent(() => import('@/components/Banner.vue')),
  giochiForFun: lazyHomeComponent(() => import('@/components/home/GiochiForFun.vue')),
  inEvidence: lazyHomeComponent(() => import('@/components/home/InEvidence.vue')),
  topWins: lazyHomeComponent(() => import('@/components/home/TopWins.vue')),
}
