import { inject, provide, ref, type InjectionKey, type Ref } from 'vue'
import { isRecord } from '@/core/isRecord'
import { useBus } from '@/core/viewBus'

const TRACKED_PAGE: InjectionKey<Ref<string>> = Symbol('tracked page')

/** Follows under which name the operator tracks the screens below. */
export function followTrackedPage(): void {
  const pageName = ref('')
  useBus('TRACKING-FIREBASE', ({ action, data: { page } }) => {
    if (action === 'pageChanged' && isRecord(page)) pageName.value = String(page.page_name ?? '')
  })
  provide(TRACKED_PAGE, pageName)
}

/** Empty outside the archive, and while the operator's names are not known. */
export function useTrackedPage(): Ref<string> {
  return inject(TRACKED_PAGE, () => ref(''), true)
}
