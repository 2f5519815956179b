/*
 * Takes a slip to the sales point instead of buying it online. Pressing the button only tracks the
 * page; the saved slip appears after the cart's answer, which the test sends over the bus itself.
 */
import { expect, it } from 'vitest'
import { BUS } from '@/core/events/viewBus'
import { settle } from '@/testing/gameNetwork'
import { hear, press } from '@/testing/gameScreens'
import { fillSlip, setCount } from '../engine/testing'
import { openConfirm } from '../summary/testing'

it('tracks the hand-over, and shows the slip once the cart has it', async () => {
  const { text, confirm } = await openConfirm({
    fill() {
      fillSlip('Bari', 'Roma')
      setCount('Subscription', 3)
      setCount('Multiple', 2)
    },
  })
  const pages = hear('TRACKING')
  await press('PUNTO VENDITA')
  expect(pages).toEqual([['GIOCO_MARBO:S4_SCHEDINA_VIRTUALE']])
  expect(text()).not.toContain('SCHEDINA SALVATA!')

  BUS.emit('RESPONSE_ADD_QRCODE_CARD', { status: true, errorDescription: '', bookingId: 'B1' })
  await settle()
  await press('Dettagli schedina')
  expect(confirm.card).toBeNull()
  // 24,00 € is the stake of 2,00 € times 2 wheels, 3 draws and 2 multiples.
  expect(text()).toMatch(
    /SCHEDINA SALVATA!.*Importo 24,00 €51742 per 3 estrazioni .*Ambo:2,00 € BARI ROMA Multiple: 2/,
  )
})
