/*
 * Supplies the list of amounts offered on the keypad, starting from six defaults. When the
 * configuration event reports the 'SERVICE' stage, the stored remote list replaces them whole,
 * provided that it passes the check.
 */
import { shallowReadonly, shallowRef } from 'vue'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { setting, storedConfiguration } from '@/core/configuration/remoteConfiguration'
import { useBus } from '@/core/events/viewBus'

/** The quick amounts, in cents. The operator's own count only when they are announced meanwhile. */
export function useAmountList() {
  const amountList = shallowRef<readonly number[]>([100, 150, 200, 250, 300, 350])

  useBus(PUBLIC_EVENTS_ZEVO.MAIN_VIEW.viewEmit_configurationReady, (stage) => {
    if (stage !== 'SERVICE') return
    const remote = setting(storedConfiguration(), 'importi_piu_giocati')?.dieciEmarbo
    // One bad entry rejects the whole list, so [100, "200"] leaves the previous amounts in place.
    if (Array.isArray(remote) && remote.every(isAmount)) amountList.value = remote
  })

  return shallowReadonly(amountList)
}

function isAmount(cents: unknown): cents is number {
  // NaN fails the comparison too.
  return typeof cents === 'number' && cents > 0
}
