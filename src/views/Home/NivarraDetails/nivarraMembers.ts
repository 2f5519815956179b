import type { LotteryPhase } from '@/components/shared/lotteryPhase'
import type { PageDocument } from '@/components/shared/usePageDocument'
import type { BreadcrumbConfig } from '@/components/ui/Breadcrumb.vue'
import { isRecord } from '@/core/isRecord'

interface NivarraMembers {
  breadcrumb?: { config?: BreadcrumbConfig }
  bannerNivarra?: { label?: string; labelOn?: string }
  footerLinks?: object
  /** The page file's name for the footer links. */
  links?: object
}

/**
 * What the page shows, in its order and by the name of the component that draws it. The settings
 * override the page file, but for its banner and links.
 */
export function nivarraMembers(
  file: PageDocument,
  settings: unknown,
  phase: LotteryPhase,
): NivarraMembers {
  const overrides = isRecord(settings) && isRecord(settings.config) ? settings.config : {}
  const { bannerNivarra, links } = membersOf(file)
  return {
    ...membersOf({ ...file, ...overrides }),
    bannerNivarra: bannerNivarra && {
      ...bannerNivarra,
      label: phase === 'FASE1' ? bannerNivarra.labelOn : bannerNivarra.label,
    },
    footerLinks: links,
  }
}

function membersOf({ contents }: PageDocument): NivarraMembers {
  return isRecord(contents) ? contents : {}
}
