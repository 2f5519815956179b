/*
 * Holds back the drawings of a stub generator to check that a picture finished late is not shown
 * beside a newer booking id. Each toDataURL call queues a resolver, and picturesAfter releases one
 * by its index before it reads the images.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { stubService } from '@/testing/stubService'
import QrCodeCart from './QrCodeCart.vue'

it('never shows the picture of an earlier booking beside a new id', async () => {
  const drawings: (() => void)[] = []
  const generator = {
    value: '',
    toDataURL() {
      // Taken at the call, because getQrcodeData overwrites the value on this one generator for
      // the next booking.
      const picture = `/${this.value}`
      return new Promise<string>((resolve) => drawings.push(() => resolve(picture)))
    },
  }
  stubService('QRCODE', generator)
  const code = mount(QrCodeCart, { props: { bookingId: 'B1' } })
  async function picturesAfter(drawing: number) {
    drawings[drawing]?.()
    await flushPromises()
    return code.findAll('img').map((picture) => picture.attributes('src'))
  }

  expect(await picturesAfter(0)).toEqual(['/PRNMRBB1'])
  await code.setProps({ bookingId: 'B2' })
  await code.setProps({ bookingId: 'B3' })
  // The drawing for B2 ends when B3 is already asked for, so no picture may appear.
  expect(await picturesAfter(1)).toEqual([])
  expect(await picturesAfter(2)).toEqual(['/PRNMRBB3'])
})
