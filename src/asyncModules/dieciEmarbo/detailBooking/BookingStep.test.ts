/*
 * Follows a slip from the confirm step to the cart, with the test itself giving the cart's answer
 * over the bus. The order matters: the page must not claim success before that answer.
 */
import { expect, it } from 'vitest'
import { BUS } from '@/core/events/viewBus'
import { SHARETARGET } from '@/services/navigation/shareTarget'
import { hear, press } from '@/testing/gameScreens'
import { settle } from '@/testing/gameNetwork'
import { openConfirm } from '../summary/testing'

it('tracks the hand-over, shows the slip once the cart has it, and leads to the cart', async () => {
  const { host, confirm } = await openConfirm()
  const pages = hear('TRACKING')
  await press('PUNTO VENDITA')
  expect(pages).toEqual([['DIECI_E_MARBO:S4_SCHEDINA_VIRTUALE']])
  expect(host.text()).not.toContain('Schedina salvata!')

  BUS.emit('RESPONSE_ADD_QRCODE_CARD', { status: true, errorDescription: '', bookingId: 'B1' })
  await settle()
  await press('Per quali estrazioni')
  // The confirm record is already empty here, so the draw shown below cannot come from it.
  expect(confirm.card).toBeNull()
  expect(host.text()).toMatch(
    /^Schedina salvata!Mostra il QR code.*5 minuti n. 57 del 03\/05\/2024/,
  )

  const updates = hear('UPDATE-CART')
  const sections = hear('CHANGE-VIEW-SECTION')
  await press('VEDI SCHEDINE')
  await settle(100)
  expect([updates, sections]).toEqual([[[]], [['myCart']]])
  // The share target tells the cart which of its tabs to open.
  expect(SHARETARGET('LOAD')).toEqual({ target: 'myCards', subTarget: 'FAVORITES-QRCODE' })
})
