/*
 * Plays sequences of window and pop-up steps against the real video service and checks the volume
 * and visibility they leave behind. The steps change the service's own videoProps, the same object
 * that hideUnderPopups holds, so their order within a row matters. Each row starts with a new
 * service and new counts.
 */
import { createMemoryHistory, createRouter } from 'vue-router'
import { expect, it } from 'vitest'
import { DieciEMarboVideoService } from '@/services/DieciEMarboVideoService'
import { hideUnderPopups } from './hideUnderPopups'

type Step = 'open' | 'close' | 'save' | 'restore' | 'dialog' | 'no dialog' | 'box' | 'no box'

// Traced for the fourth row: dialog and box halve the volume twice, from 1 to 0.5 to 0.25. After
// 'no dialog' the box still counts as shown, so 0.25 stays; 'no box' brings the count to 0 and
// puts back the remembered 1 in one go.
it.each<[Step[], number, boolean]>([
  [['open', 'dialog'], 0.5, false],
  [['open', 'dialog', 'box'], 0.25, false],
  [['open', 'dialog', 'box', 'no dialog'], 0.25, false],
  [['open', 'dialog', 'box', 'no dialog', 'no box'], 1, true],
  // two dialogs, closed one after the other
  [['open', 'dialog', 'dialog', 'dialog', 'no dialog'], 1, true],
  // closings without an opening, or with one from before the window was there
  [['open', 'no dialog', 'no box'], 1, true],
  [['dialog', 'open', 'no dialog'], 1, true],
  // closed while a forbidden screen has put the window aside, or after leaving that screen
  [['open', 'box', 'save', 'no box', 'restore'], 1, true],
  [['open', 'box', 'save', 'restore', 'no box'], 1, true],
  [['open', 'box', 'close', 'no box'], 1, false],
])('%j leaves the volume at %d, shown: %s', (steps, volume, isVisible) => {
  const router = createRouter({ history: createMemoryHistory(), routes: [] })
  const service = new DieciEMarboVideoService(router)
  const { videoProps } = service
  const follow = hideUnderPopups(videoProps)
  const setOpen = (isOpen: boolean) =>
    Object.assign(videoProps, { floatingEnabled: isOpen, floatingVisible: isOpen })
  const deeds: Record<Step, () => void> = {
    open: () => setOpen(true),
    close: () => setOpen(false),
    save: () => service.savePrevStateAndDisable(),
    restore: () => service.restorePrevState(),
    dialog: () => follow('POPUP-VISIBLE', true),
    'no dialog': () => follow('POPUP-VISIBLE', false),
    box: () => follow('GLOBAL-POPUP-VISIBLE', true),
    'no box': () => follow('GLOBAL-POPUP-VISIBLE', false),
  }

  for (const step of steps) deeds[step]()
  expect(videoProps).toMatchObject({ volumeFloating: volume, floatingVisible: isVisible })
})
