import type { LogoName } from '@/components/ui/logos'
import { isScreenSection, type MenuContext } from '@/core/sections'

/** The entries of the home configuration's `mainHeader` block. */
export type RulesEntry = 'descrizione10eMarbo' | 'descrizioneMarbo' | 'descrizioneDorabella'

export interface HeaderSection {
  /** Null on the shell's own screens. */
  context: MenuContext | null
  cssClass: string
  logo?: LogoName
  rules?: RulesEntry
  /** Help and close stand in place of the back arrow, the rules link and the balance. */
  infoEndCloseVisible: boolean
  /** False: the arrow keeps its place, but cannot be seen or tapped. */
  backVisible: boolean
  /** The section draws a bar of its own, and the coloured band where it wants one. */
  hasOwnBar: boolean
}

interface SectionRow {
  sections: readonly MenuContext[]
  /** A part of `sections`: the results of a play, which lead on only by their own buttons. */
  withoutBack?: readonly MenuContext[]
  cssClass?: string
  logo?: LogoName
  rules?: RulesEntry
  infoEndCloseVisible?: true
  hasOwnBar?: true
}

const ROWS: readonly SectionRow[] = [
  {
    sections: [
      'dieciEmarbo',
      'dieciEmarbo-options',
      'dieciEmarbo-options-prevalidation_0',
      'dieciEmarbo-detail_1',
      'dieciEmarbo-detail-booking_1',
    ],
    cssClass: 'header--blue--bg header-short-dieciEmarbo',
    logo: '10emarbo',
    rules: 'descrizione10eMarbo',
    infoEndCloseVisible: true,
  },
  {
    sections: ['marbo', 'marbo-options', 'marbo-detail_1', 'marbo-detail-booking_1'],
    withoutBack: ['marbo-detail_1', 'marbo-detail-booking_1'],
    cssClass: 'header--orange--bg header--marbo',
    logo: 'marbo',
    rules: 'descrizioneMarbo',
  },
  {
    sections: ['marboPiu'],
    cssClass: 'header--orange--bg header--marboPiu',
    logo: 'marbopiu',
    rules: 'descrizioneMarbo',
  },
  {
    sections: [
      'cinqueEmarbo',
      'cinqueEmarbo-options',
      'cinqueEmarbo-detail_1',
      'cinqueEmarbo-detail-booking_1',
    ],
    withoutBack: ['cinqueEmarbo-detail_1', 'cinqueEmarbo-detail-booking_1'],
    cssClass: 'header--dailygame--bg header--dailygame',
    logo: 'dorabella',
    rules: 'descrizioneDorabella',
  },
  {
    sections: ['nowGame', 'verificaVincite', 'verificaVincite-Detail', 'verificaVinciteSF'],
    hasOwnBar: true,
  },
  {
    sections: [
      '/generic/archive10eMarbo',
      '/generic/archiveMarbo',
      '/generic/archive5eMarbo',
      '/generic/stats10eMarbo',
      '/generic/statsMarbo',
      '/generic/stats5eMarbo',
    ],
    logo: 'brivana',
    hasOwnBar: true,
  },
  { sections: ['home'], logo: 'brivana' },
  { sections: ['myCards'] },
  {
    sections: ['/generic/My10eMarbo', 'My10eMarbo', 'iframeWrapper-game'],
    cssClass: 'header--blue--bg header--My10eMarbo',
  },
  { sections: ['vetrinaSF'], cssClass: 'header--scf--online' },
  { sections: ['vetrinaBigliettiSF'], cssClass: 'header--scf' },
  {
    sections: ['vetrinaNivarra'],
    cssClass: 'header--nivarra',
    logo: 'nivarra',
  },
]

/** The look on every screen that no row names. */
export const PLAIN_SECTION: HeaderSection = {
  context: null,
  cssClass: '',
  logo: 'brivana',
  infoEndCloseVisible: false,
  backVisible: true,
  hasOwnBar: false,
}

const neutralLook = (section: MenuContext) => `header--neutral header--${section}`

export function findHeaderSection(shown: MenuContext): HeaderSection | undefined {
  // The pages of a showcase are numbered: "vetrinaSF-1" looks like "vetrinaSF".
  const section = shown.replace(/-\d+$/, '') as MenuContext
  const row = ROWS.find(({ sections }) => sections.includes(section))
  if (!row) {
    return isScreenSection(section)
      ? { ...PLAIN_SECTION, cssClass: neutralLook(section) }
      : undefined
  }
  const { cssClass = neutralLook(section), logo, rules, withoutBack } = row
  return {
    context: section,
    cssClass,
    logo,
    rules,
    infoEndCloseVisible: row.infoEndCloseVisible ?? false,
    backVisible: !withoutBack?.includes(section),
    hasOwnBar: row.hasOwnBar ?? false,
  }
}
