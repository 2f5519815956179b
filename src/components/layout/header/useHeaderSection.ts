import { onScopeDispose, reactive } from 'vue'
import { appState } from '@/appState'
import { isRecord } from '@/core/isRecord'
import type { MenuContext } from '@/core/sections'
import { useBus } from '@/core/events/viewBus'
import {
  findHeaderSection,
  PLAIN_SECTION,
  type HeaderSection,
  type RulesEntry,
} from './headerSections'

interface RulesAction {
  type: string
  target: string
  hideNavBar: boolean
}

/** The bar turns blue when the framed game has slid in. */
const LATE_LOOK = { section: '/generic/My10eMarbo', delayMs: 200 }

/** The section that the header stands for, from its creation to the end of the app. */
export function useHeaderSection() {
  const header = reactive<HeaderSection & { descrizione: RulesAction | null }>({
    ...findHeaderSection('home')!,
    descrizione: null,
  })
  let lateLook: ReturnType<typeof setTimeout> | undefined

  function apply(name: MenuContext, unlisted: Partial<HeaderSection>) {
    const { cssClass, ...section } = {
      rules: undefined,
      infoEndCloseVisible: false,
      backVisible: true,
      hasOwnBar: false,
      ...(findHeaderSection(name) ?? unlisted),
    }
    Object.assign(header, section)
    header.descrizione = section.rules ? readRules(section.rules) : null
    if (cssClass === undefined) return
    clearTimeout(lateLook)
    const show = () => (header.cssClass = cssClass)
    if (name === LATE_LOOK.section) lateLook = setTimeout(show, LATE_LOOK.delayMs)
    else show()
  }

  // A step inside a game keeps the game's look; any other screen of the router has the plain one.
  useBus('NEW-VIEW-SECTION', (section) => apply(section, {}))
  useBus('CHANGE-MENU-CONTEXT', (context) => apply(context, PLAIN_SECTION))
  onScopeDispose(() => clearTimeout(lateLook))

  // A link may have opened a game while the app was still loading, before there was a header.
  if (appState.currentContext !== 'home') apply(appState.currentContext, {})

  return header
}

function readRules(entry: RulesEntry): RulesAction | null {
  const header = appState.remoteConfig?.HOME_CONFIGURATIONS_CMS?.globalConfigurations?.mainHeader
  if (!isRecord(header)) {
    console.error('openInfo CMS :', 'the home configuration has no mainHeader')
    return null
  }
  const action = header[entry]
  if (!isRecord(action)) return null
  return {
    type: String(action.type),
    target: String(action.target),
    hideNavBar: Boolean(action.hideNavBar),
  }
}
