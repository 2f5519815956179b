import type { ConfiguredAction } from '@/services/navigation/configuredActions'

export interface InfoBoxButton {
  title?: string
  icon?: string
  subClass?: string
  action?: ConfiguredAction
}

/** What the operator configures for an info box; each kind of box reads its part. */
export interface InfoBoxItem {
  title?: string
  /** Stands in for a missing title, and takes the place of the logo. */
  subTitle?: string
  logo?: string
  description?: string
  secondDescription?: string
  buttons?: InfoBoxButton[]
  onTap?: InfoBoxButton & { trackingData?: { type: string; name: string } }
  allTappable?: boolean
}

export function headingOf({ title, subTitle, logo }: InfoBoxItem): string | undefined {
  return title || (logo ? undefined : subTitle)
}

export function logoOf({ subTitle, logo }: InfoBoxItem): string | undefined {
  return subTitle ? undefined : logo
}

export function opensTutorial({ action }: InfoBoxButton): boolean {
  return action?.type?.includes('tutorial') ?? false
}
