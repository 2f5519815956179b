import { findService } from '@/core/instanceServices'

/** The next visit to the archive begins with all plays. There are no filters before the first one. */
export function resetArchiveFilters(): void {
  findService('ArchiveFilterService')?.initFilters()
  findService('OnlineArchiveFilterService')?.initFilters()
}
