/*
 * Mounts the dialog and loading components and presses their buttons to check what AppDialog and
 * LoadingService do behind them. Each dialog test makes its own AppDialog, while the loading state
 * comes from the service registry, where clearDialog looks it up as well. Changes to either
 * service reach the page with the next tick, so the tests wait for it before they look.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, it } from 'vitest'
import { defineComponent, h, nextTick } from 'vue'
import Dialog from '@/components/layout/messages/Dialog.vue'
import GlobalLoading from '@/components/layout/messages/GlobalLoading.vue'
import { service } from '@/core/instanceServices'
import { expectConsole } from '@/testing/expectConsole'
import { AppDialog } from './AppDialog'

enableAutoUnmount(afterEach)

/**
 * The render function reads the reactive model, so opening or clearing a dialog draws the page
 * again. The name serves as the key, so dialogs that are open together need different names.
 */
function showDialogs(dialogs: AppDialog) {
  return mount(
    defineComponent(() => () => [
      h(GlobalLoading),
      ...dialogs.model.map((data) => h(Dialog, { key: data.name, data, onHandler: data.handler })),
    ]),
  )
}

it('answers with the first button pressed, and stays open when that button says so', async () => {
  const dialogs = new AppDialog()
  const buttons = [
    {
      title: 'COPIA',
      action: 'copy',
      actionClose: false,
      handlerClass: { status: false, class: 'disabled' },
    },
    { title: 'CHIUDI', action: 'close' },
  ]
  const page = showDialogs(dialogs)
  const answer = dialogs.openDialog({
    name: 'info',
    title: 'Info di Sistema',
    description: '',
    buttons,
  })
  // The answer is not awaited yet: it settles only with a press, and the buttons must be on the
  // page first.
  await nextTick()

  const [copy, close] = page.findAll('button')
  // Settles the answer with "copy", but actionClose false leaves the dialog in the model.
  await copy?.trigger('click')
  expect(copy?.classes()).toContain('disabled')
  // The handler resolves a second time, which a settled promise ignores; as show is now false, it
  // also removes the dialog.
  await close?.trigger('click')
  expect(dialogs.model).toEqual([])
  expect(page.find('[role="alertdialog"]').exists()).toBe(false)
  expect((await answer).choose.action).toBe('copy')
  expect(buttons[0]?.handlerClass?.status).toBe(false) // the caller's list opens the next one, too
})

it('clears all dialogs and the loading state together', async () => {
  const dialogs = new AppDialog()
  const page = showDialogs(dialogs)
  for (const name of ['one', 'two']) {
    // Not awaited, because a dialog that is cleared away never settles its promise.
    void dialogs.openDialog({ name, title: name, description: '', buttons: [] })
  }
  service('LoadingService').Loading(true)
  await nextTick()
  expect(page.findAll('[role="alertdialog"]')).toHaveLength(2)
  expect(page.find('[role="status"]').exists()).toBe(true)

  dialogs.clearDialog()
  await nextTick()
  // Matches an element with any role, so it covers the dialogs and the loading state at once.
  expect(page.find('[role]').exists()).toBe(false)
})

it('covers the screen until every operation has ended', async () => {
  const page = mount(GlobalLoading)
  const loading = service('LoadingService')
  const isCovered = async () => {
    await nextTick()
    return page.find('[role="status"]').exists()
  }
  loading.Loading(true)
  loading.Loading(true)
  // The counter goes from 2 to 1, so the screen stays covered until the second operation ends,
  // too.
  loading.Loading(false)
  expect(await isCovered()).toBe(true)
  loading.Loading(false)
  expect(await isCovered()).toBe(false)

  expectConsole('warn', /component remove loading but not activate/)
  // At 0 a further end only warns. A counter of -1 would swallow the next start and leave the
  // screen open.
  loading.Loading(false)
  expect(loading.state.counter).toBe(0)
})
