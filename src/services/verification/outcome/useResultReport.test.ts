/*
 * Checks the page names built from raw answers, then runs the report in an effect scope that
 * stands in for a screen. Fake timers step through the promotion's delay, and the events heard on
 * the bus show what was sent.
 */
import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { heard } from '@/components/shared/cards/testing'
import { receiptAnswer } from '../testing'
import { resultPageName, useResultReport } from './useResultReport'

// 'toString' exists on every object's prototype, so its row proves that only a table's own words
// are used.
it.each([
  [receiptAnswer('VINCENTE', '10EMARBO'), 'barcode/qrcode 10eMarbo vincente'],
  [receiptAnswer('PERDENTE', 'DORABELLA', 'BARCODE'), 'barcode/Dorabella perdente'],
  [receiptAnswer('ERRORE_INDETERMINABILE', 'MARBO', 'BARCODE'), 'barcode/Marbo '],
  [receiptAnswer('ERRORE_SCONTRINO_ERRATO', 'MARBOPIU'), 'qrcode/Dorabella vecchio gioco errato'],
  [receiptAnswer('toString', 'MARBO'), 'qrcode/Marbo '],
])('names the page of a result', (answer, end) => {
  expect(resultPageName(answer)).toBe(`Verifica vincite/esito ${end}`)
})

it('seeks a promotion only for a play that is shown, and for none that was left', () => {
  vi.useFakeTimers()
  const pages = heard('TRACKING')
  const promotions = heard('MODULE-SECTION-PROMO')
  const show = (messaggio: string, play: object | null) => {
    const answer = {
      ...receiptAnswer(messaggio, 'MARBO', 'BARCODE', play),
      presenteInRilettura: true,
    }
    const screen = effectScope()
    screen.run(() => useResultReport(() => answer))
    return screen
  }

  // One answer lacks its play, the other has a play but an outcome that hides it.
  for (const [word, play] of [
    ['PERDENTE', null],
    ['ERRORE_SCONTRINO_VECCHIO', {}],
  ] as const) {
    const screen = show(word, play)
    vi.advanceTimersByTime(1000)
    screen.stop()
  }
  // Stopping the scope at once must cancel the pending promotion.
  show('VINCENTE', {}).stop()
  vi.advanceTimersByTime(1000)
  expect(promotions).toEqual([])

  const screen = show('ERRORE_INDETERMINABILE', {})
  // Exactly the delay, so the timer has fired before the scope stops.
  vi.advanceTimersByTime(500)
  screen.stop()
  // The service sent ERRORE_INDETERMINABILE; the promotion carries the word decided from it, as
  // there is a play but no draw yet.
  const context = {
    nameModuleSection: 'VERIFICAVINCITE_DETAIL',
    properties: ['BARCODE', 'MARBO', 'ERRORE_CONCORSO_NON_ESTRATTO'],
    data: expect.objectContaining({ codeNumber: 'S-1', typeScan: 'BARCODE' }) as unknown,
  }
  expect(promotions).toEqual([[context]])
  expect(pages.at(-1)).toEqual(['VERIFICAVINCITE:VERIFICA_VINCITE_ESITO_BARCODE'])
})
