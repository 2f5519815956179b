/*
 * Mounts the real message box and checks that an insisted message comes up once a locked one
 * before it is gone, and again after its own button was pressed.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { nextTick } from 'vue'
import '@/core/AlertController'
import MessageAlert from '@/components/layout/messages/MessageAlert.vue'
import { closeMessage, showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { insistOn } from './insistOn'

it('waits behind another locked message, and outlasts its own press', async () => {
  const { CREDITO_INSUFFICIENTE, HOME_RICARICA_TUTTO } = ZEVO_MESSAGES
  const box = mount(MessageAlert)
  showMessage(CREDITO_INSUFFICIENTE, { locked: true, buttons: true })
  insistOn(HOME_RICARICA_TUTTO, [{ properties: 'Ok', action: 'CLOSE-ALERT' }])
  await nextTick()
  expect(box.text()).toContain(CREDITO_INSUFFICIENTE.desc)

  // The first press answers the message in front, the second the insisted one itself. After
  // either, the insisted one must be there.
  for (let press = 1; press <= 2; press += 1) {
    await box.get('button').trigger('click')
    await nextTick()
    closeMessage()
    await nextTick()
    expect(box.text()).toContain(HOME_RICARICA_TUTTO.desc)
  }
  box.unmount()
})
