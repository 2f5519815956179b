import { findService } from '@/core/instanceServices'

/** What the store's home needs of the archive's filters, which the archive installs when it opens. */
interface ArchiveFilters {
  initFilters(options?: { loading: boolean }): void
}

declare module '@/core/instanceServices' {
  interface InstanceServices {
    ArchiveFilterService: ArchiveFilters
    OnlineArchiveFilterService: ArchiveFilters
  }
}

/** The next visit to the archive begins with all plays. */
export function resetArchiveFilters(): void {
  findService('ArchiveFilterService')?.initFilters()
  findService('OnlineArchiveFilterService')?.initFilters({ loading: false })
}
