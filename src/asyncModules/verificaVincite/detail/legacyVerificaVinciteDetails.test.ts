/*
 * Mounts the detail view of a checked receipt and compares its text with what the answer should
 * bring. `show` mounts the view first and hands over the result in a second step, so the view must
 * react to a changed `gameResult`. Later tests cover the marked numbers of the draw and the
 * delayed forgetting of a result.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { heard, setUpCards } from '@/components/shared/cards/testing'
import type { ReceiptVerifyResponse } from '@/services/verification/receipt/receiptAnswer'
import { receiptAnswer } from '@/services/verification/testing'
import FooterTemp from '@/Templates/FooterTemp.vue'
import LegacyVerificaVinciteDetails from './legacyVerificaVinciteDetails.vue'

enableAutoUnmount(afterEach)

const DETAIL = 'verificaVincite-Detail'

async function show(gameResult: ReceiptVerifyResponse) {
  setUpCards()
  const view = mount(LegacyVerificaVinciteDetails, {
    props: { currentStateView: DETAIL },
    global: { components: { FooterTemp } },
  })
  await view.setProps({ gameResult })
  // All white space goes, so a part to look for must lose its own too. The loop below does this
  // for `shown`; the parts in `missing` have to be written without spaces, or their absence would
  // prove nothing.
  return { view, text: () => view.text().replace(/\s+/g, '') }
}

/**
 * Both wheels have drawn the same numbers, so a mark in one row alone comes from the choice of the
 * wheel.
 */
const WHEELS = ['ROMA', 'NAZIONALE'].map((ruota) => ({ ruota, numeriEstratti: [7, 1, 2, 3, 4] }))

// Each row holds a name, the answer, the parts that must appear and those that must not. The units
// differ between fields: `importoTotale: 300` is shown as 3,00 and `importoBase: 200` as 2,00, yet
// `importoDoppioOro: 1` as 1,00.
it.each<[string, ReceiptVerifyResponse, string[], string[]]>([
  [
    'a Marbo play, with Zevoro Rez or without',
    receiptAnswer('PERDENTE', 'MARBO', 'QRCODE', { numeroOro: true, posteOro: { AMBO: 100 } }),
    ['Hai giocato 6,00 €'],
    ['ZevoroRez'],
  ],
  [
    'a 10eMarbo play tied to the Marbo draw',
    receiptAnswer('PERDENTE', '10EMARBO', 'QRCODE', {
      tipoGiocata: 'MARBO',
      importoDoppioOro: 1,
      importoGiocata: undefined, // the service fills in either amount
      importoTotale: 300,
    }),
    [
      'Hai giocato 3,00 €',
      'Importo:1,00',
      'Vudeva Riv: SI',
      'Legata al Marbo: 3,00€',
      'dalla n.99 del 05/05/2026',
    ],
    [],
  ],
  [
    'the win of several plays, without them',
    receiptAnswer('VINCENTE', '10EMARBO_MULTIBET'),
    ['Complimenti! hai vinto 83,33', "Controlla un'altra ricevuta"],
    ['Haigiocato', 'GIOCADINUOVO'],
  ],
  [
    'a Dorabella combination with its price',
    receiptAnswer('PERDENTE', 'DORABELLA', 'QRCODE', {
      tipoModalita: 'PLURIMA',
      importoBase: 200,
      cinquine: [{ posizione: 1, numeri: [4, 5], overtimeSelezionato: true }],
    }),
    ['1° 4 5 2,00€'],
    ['Numerigiocati'],
  ],
  [
    'no loss beside a special prize',
    {
      ...receiptAnswer('PERDENTE'),
      vincita: { importoVincita: 0, vincitaSpeciale: true, ricevitoria: null },
    },
    ['Ops! Esito non disponibile'],
    ['Peccato'],
  ],
])('shows %s', async (_case, answer, shown, missing) => {
  const { text } = await show(answer)
  for (const part of shown) expect(text()).toContain(part.replace(/\s/g, ''))
  for (const part of missing) expect(text()).not.toContain(part)
})

// The wheel played, the wheel of the symbols, and the rows that carry marks. `TUTTE` in either
// place marks `ROMA` but not `NAZIONALE`, which is marked when it is named itself. `BARI` and
// `MILANO` have no row in this draw, so that pair marks nothing.
it.each([
  ['TUTTE', 'MILANO', ['ROMA']],
  ['BARI', 'TUTTE', ['ROMA']],
  ['NAZIONALE', 'MILANO', ['NAZIONALE']],
  ['BARI', 'MILANO', []],
])('marks the numbers of %s while the symbols are for %s', async (wheel, symbolsWheel, marked) => {
  const play = { ruote: [{ ruota: wheel, dedadudozi: false }] }
  const { view } = await show({
    ...receiptAnswer('PERDENTE', 'MARBO', 'QRCODE', play),
    estrazioneMarbo: WHEELS,
    estrazioneDedadudozi: { ruota: symbolsWheel, simboli: [3] },
  })
  const rows = view.findAll('tbody tr').filter((row) => row.find('mark').exists())
  expect(rows.map((row) => row.get('th').text())).toEqual(marked)
})

it('forgets a result a second after it was left, but not a newer one', async () => {
  vi.useFakeTimers()
  const again = heard('verificaVincite-scanagain')
  const promotions = heard('MODULE-SECTION-PROMO')
  const { view, text } = await show({ ...receiptAnswer('VINCENTE'), presenteInRilettura: true })
  await view.get('footer button').trigger('click')
  expect(again).toHaveLength(1)

  // Starts the wait of one second. The newer result comes after 400 ms and must outlast the 2000
  // ms that follow, though the first wait ends within them.
  await view.setProps({ currentStateView: 'verificaVincite' })
  await vi.advanceTimersByTimeAsync(400)
  await view.setProps({ gameResult: receiptAnswer('PERDENTE', 'DORABELLA', 'BARCODE', null) })
  await vi.advanceTimersByTimeAsync(2000)
  expect(text()).toContain('Giocatanonvincente')
  expect(text()).not.toContain('Haigiocato')
  expect(promotions).toEqual([])
  // One event for each of the two results; leaving the view has added none.
  expect(view.emitted('gotoView')).toEqual([['Detail'], ['Detail']])

  await view.setProps({ currentStateView: DETAIL })
  await view.setProps({ currentStateView: 'verificaVincite' })
  // No newer result has come this time, so the view is empty once the second is over.
  await vi.advanceTimersByTimeAsync(1000)
  expect(text()).toBe('')
})
