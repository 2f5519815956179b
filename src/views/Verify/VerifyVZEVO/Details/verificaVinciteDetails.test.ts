/*
 * Mounts the result screen of a receipt with made-up answers and checks what the player sees,
 * hears and can do from there. The `show` helper does the setting up: it makes a router that
 * stands on the verify route, prepares the favourites, mounts the screen with the answer as
 * `gameResult`, and returns small readers and a `press` by label. A test calls it once or several
 * times and then compares texts, marks on the played numbers, events or service calls. The
 * configuration and the record of played sounds are shared by the whole module, so they are reset
 * after a test, and listeners have to be in place before the press that they observe.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { appState } from '@/appState'
import { heard, setUpCards } from '@/components/shared/cards/testing'
import type {
  ReceiptGame,
  ReceiptVerifyResponse,
} from '@/services/verification/receipt/receiptAnswer'
import { receiptAnswer } from '@/services/verification/testing'
import FooterTemp from '@/Templates/FooterTemp.vue'
import { stubService } from '@/testing/stubService'
import { watchMessageBox } from '@/testing/watchMessageBox'
import { verifyContext } from '../../verifyContext'
import type { ReceiptResult } from '../receiptResult'
import VerificaVinciteDetails from './verificaVinciteDetails.vue'

// Screens stay mounted until their test ends, so a test that calls `show` several times has them
// side by side; none outlives its test.
enableAutoUnmount(afterEach)

/**
 * Holds the file names of the sounds, not their addresses. It lives outside the tests and so
 * gathers calls until `afterEach` clears it.
 */
const played = vi.fn()

// The spy sits on the prototype because the screen makes or finds its own media element, which a
// test can't reach beforehand. It needs a `function` with its own `this` to read the `src` of
// whichever element is played.
beforeEach(() => {
  vi.spyOn(HTMLMediaElement.prototype, 'play').mockImplementation(function (
    this: HTMLMediaElement,
  ) {
    played(this.src.split('/').at(-1))
    // Browsers reject `play()` when the user hasn't touched the page yet. The screen has to catch
    // that, for Vitest fails a run that leaves a rejection unhandled.
    return Promise.reject(new Error('no tap'))
  })
  const audioVerificaVincita = { mainFolder: 'https://sounds.test/' }
  appState.remoteConfig = { configurations: { audioVerificaVincita } }
})

afterEach(() => {
  appState.remoteConfig = null
  played.mockClear()
})

/**
 * `more` adds further properties of the result, such as messages or a scanned QR code, and `sound`
 * is the player's audio setting, which reaches the screen through the provided context and not as
 * a property.
 */
async function show(
  gameResult: ReceiptVerifyResponse,
  more: Partial<ReceiptResult> = {},
  sound = true,
) {
  const routes = ['home', 'verify'].map((name) => ({ name, path: `/${name}`, component: {} }))
  const router = createRouter({ history: createMemoryHistory(), routes })
  // The push is awaited before mounting, so that the screen starts on a resolved route and a later
  // move to `home` is a real change.
  await router.push('/verify')
  const { favorites } = setUpCards()
  const connectionStatus = { rtt: null, change: false }
  const screen = mount(VerificaVinciteDetails, {
    props: { gameResult, ...more },
    global: {
      plugins: [router],
      components: { FooterTemp },
      stubs: { MarboTableExtraction: true },
      provide: { [verifyContext as symbol]: { connectionStatus, audioEnabled: sound } },
    },
  })
  // Lets promises that have already settled run their handlers, so that the readers below see the
  // screen after its first asynchronous work.
  await flushPromises()
  const press = async (label: string) => {
    // The label has to be the button's whole text. If no button bears it, `found` is undefined and
    // the click throws, so a missing button fails the test by itself.
    const found = screen.findAll('button').find((one) => one.text() === label)
    await found!.trigger('click')
    await flushPromises()
  }
  const text = () => screen.text().replace(/\s+/g, ' ')
  // Sums up a played number as its text and its mark. The mark is taken from the class:
  // `number--matched` on a 3 gives `3 matched`, while a 12 without such a class gives `12 `, which
  // `trim` cuts to `12`. Only the first word of the text counts, so anything else written inside
  // the element is left out.
  const marks = () =>
    screen.findAll('.played .number').map((one) => {
      const [, mark = ''] = /number--(\w+)/.exec(one.classes().join(' ')) ?? []
      return `${one.text().split(' ')[0]} ${mark}`.trim()
    })
  return { screen, router, favorites, press, text, marks }
}

/**
 * The plays of 10eMarbo below hold 3, 9 and 12. Against this draw 3 is among the drawn numbers, 9
 * only among those of the overtime, and 12 in neither, so one draw covers the three possible
 * marks.
 */
const DRAW = {
  numeriEstratti: [3, 40],
  numeriEstrattiOvertime: [9],
  gongEstratto: 31,
  progressivoGiornaliero: 99,
}

// A row holds a name, the answer, the texts that must appear and those that must not. Amounts in
// the answers are in cents: an `importoTotale` of 350 has to read `3,50 €`, an `importoOvertime`
// of 50 `0,50€`. In the Dorabella row the drawn 9 and 8 keep their order and read `98`, while 44
// and 6 of the overtime are sorted and read `644`. The last row makes sure that a broken amount or
// day is left out and doesn't surface as `NaN` or `Invalid`.
it.each<[string, ReceiptVerifyResponse, string[], string[]]>([
  [
    'a Marbo play with its stakes',
    receiptAnswer('VINCENTE', 'MARBO'),
    ['Complimenti! hai vinto 83,33', 'Hai giocato 3,00 €', 'Estratto det: 1,00 € 1° 3°'],
    ['Zevoro Rez', 'Terno'],
  ],
  [
    'Zevoro Rez, which doubles the stake',
    receiptAnswer('VINCENTE', 'MARBO', 'QRCODE', {
      numeroOro: true,
      posteOro: { ESTRATTO_DETERMINATO_1: 100 },
      tipoGiocataPromozionale: 'MARBO_PIU_3_EURO',
    }),
    ['Hai giocato 6,00 €', 'Zevoro Rez: Estratto det: 1,00 € 1°', 'Marbo Più 3€'],
    [],
  ],
  [
    'a MarboPiu answer in the frame of Marbo',
    { ...receiptAnswer('VINCENTE', 'MARBOPIU'), MARBOPIU: receiptAnswer('', 'MARBO').MARBO },
    ['Estrazione Marbo Più', 'Complimenti!', 'Hai giocato 3,00 €', 'GIOCA DI NUOVO'],
    [],
  ],
  [
    'the outcome of a game that it does not know',
    receiptAnswer('VINCENTE', 'BINGO' as ReceiptGame),
    ['Complimenti! hai vinto 83,33', 'Verifica un altro scontrino'],
    ['GIOCA DI NUOVO', 'Hai giocato'],
  ],
  [
    'a 10eMarbo play tied to the Marbo draw, with every option',
    {
      ...receiptAnswer('VINCENTE', '10EMARBO', 'QRCODE', {
        tipoGiocata: 'MARBO',
        importoDoppioOro: 100,
        importoOvertime: 50,
        importoTotale: 350,
      }),
      dataExtraction: DRAW,
      vincita: { importoVincita: 100, vincitaSpeciale: true, ricevitoria: null },
    },
    [
      'ESTRAZIONE DI martedì 05/05/2026',
      'Premio speciale',
      'Hai giocato 3,50 €',
      '10eMarbo: 1,00€ Zevoro Rez: 1,00€ Vudeva Riv: 1,00€ Rodaz: 0,50€',
      'Estrazione Legata al Marbo del 05/05/2026',
    ],
    ['dalla n.'],
  ],
  [
    'a Dorabella draw with its Rodaz numbers in order',
    {
      ...receiptAnswer('PERDENTE', 'DORABELLA', 'QRCODE', {
        progGiornaliero: 2,
        dataOraEstrazione: '2026-05-05T20:30',
        numConcorsi: 3,
      }),
      numeriEstratti: [9, 8],
      numeriOvertime: [44, 6],
      vincita: { importoVincita: 0, ricevitoria: 'RM0417' },
    },
    ['martedì 05/05 20:30', '98 Rodaz 644', 'Hai giocato 3,00 €', 'Ricevitoria: RM0417'],
    [],
  ],
  [
    'a win beside damaged amounts and days',
    receiptAnswer('VINCENTE', 'DORABELLA', 'QRCODE', {
      dataEstrazione: '',
      progGiornaliero: 1,
      dataOraEstrazione: 'stasera',
      importoTotale: undefined,
    }),
    ['Complimenti! hai vinto 83,33', 'Numeri giocati'],
    ['Hai giocato', 'NaN', 'Invalid', 'undefined'],
  ],
])('shows %s', async (_case, answer, shown, missing) => {
  const { text } = await show(answer)
  // Wanted texts are compared without white space, because neighbouring elements may or may not be
  // parted by some and an amount can hold a no-break space. Unwanted ones are looked up in the
  // text with its single spaces kept.
  const compact = (part: string) => part.replace(/\s/g, '')
  for (const part of shown) expect(compact(text())).toContain(compact(part))
  for (const part of missing) expect(text()).not.toContain(part)
})

it('marks a 10eMarbo play by its own draw, and a subscription not at all', async () => {
  // Only the stake on the overtime differs between the two calls. With 100 the 9 is marked as
  // extra; with 0 the same 9 stays plain, although the draw still lists it.
  const showSingle = (importoOvertime: number) => {
    const answer = receiptAnswer('PERDENTE', '10EMARBO', 'QRCODE', { importoOvertime })
    return show({ ...answer, dataExtraction: DRAW })
  }
  const single = await showSingle(100)
  expect(single.marks()).toEqual(['3 matched', '9 extra', '12'])
  expect(single.screen.find('.judged').exists()).toBe(true)
  const withoutRodaz = await showSingle(0)
  expect(withoutRodaz.marks()).toEqual(['3 matched', '9', '12'])

  // Five draws can't be judged by the one that came with the answer, so the numbers stay unmarked
  // and `.judged` is absent. The total is null here, yet the stake still has to be told.
  const play = { numeroAbbonamenti: 5, importoTotale: null }
  const subscription = await show({
    ...receiptAnswer('PERDENTE', '10EMARBO', 'QRCODE', play),
    dataExtraction: DRAW,
  })
  expect(subscription.marks()).toEqual(['3', '9', '12'])
  expect(subscription.text()).toContain('per 5 estrazioni')
  // With the `g` flag `match` returns every occurrence, so this finds a heading that is shown
  // twice, and fails as well when there is none, since the result is then null.
  expect(subscription.text().match(/Hai giocato/g)).toHaveLength(1)
  expect(subscription.text()).not.toContain('ESTRAZIONE N.')
  expect(subscription.screen.find('.judged').exists()).toBe(false)
})

it('marks the Rodaz only on the combinations that play it', async () => {
  // Builds one combination with its own overtime flag, which has to outweigh the flag of the whole
  // play: that one is true below.
  const line = (posizione: number, numeri: number[], overtimeSelezionato: boolean) => ({
    posizione,
    numeri,
    overtimeSelezionato,
  })
  // Both combinations hold 44, the only overtime number drawn. It becomes `44 extra` in the first
  // and stays `44` in the second, whose flag is false, while the 9 of the second is matched in the
  // ordinary draw.
  const cinquine = [line(1, [8, 44], true), line(2, [9, 44], false)]
  const play = { tipoModalita: 'PLURIMA', overtimeSelezionato: true, cinquine }
  const { marks, screen } = await show({
    ...receiptAnswer('PERDENTE', 'DORABELLA', 'QRCODE', play),
    numeriEstratti: [9],
    numeriOvertime: [44],
  })
  expect(marks()).toEqual(['8', '44 extra', '9 matched', '44'])
  // The tick tells its state to a screen reader by its label alone, so the labels are compared, in
  // the order of the combinations.
  expect(screen.findAll('.tick').map((one) => one.attributes('aria-label'))).toEqual([
    'con Rodaz',
    'senza Rodaz',
  ])
})

it('tells the operator’s text in place of several old plays', async () => {
  // The same answer is shown twice, and only the archiving state added below differs. Without it
  // the operator's text is ignored, even though the messages hold one.
  const answer = receiptAnswer('PERDENTE', '10EMARBO_MULTIBET')
  const messages = { cmsMessages: { '10emarbo': { multibetOldReceipt: 'Vai in ricevitoria' } } }
  const recent = await show(answer, { messages })
  expect(recent.text()).toContain('Numeri giocati')
  expect(recent.screen.find('.coin--won').exists()).toBe(false)

  // With this state the text from `cmsMessages` takes the place of the stakes, but the button for
  // a new game stays.
  const statoStoricizzazione = 'STATO_STORICIZZAZIONE_TRA_10_E_60'
  const old = await show({ ...answer, statoStoricizzazione }, { messages })
  expect(old.text()).toContain('Vai in ricevitoria')
  expect(old.text()).not.toContain('Hai giocato')
  expect(old.text()).toContain('GIOCA DI NUOVO')
})

it('lets an entry of the operator speak for the head, also above an error, with its link', async () => {
  // Gathers the arguments of every such event from here on, which is why it precedes the press.
  const contents = heard('LOAD-CONTENT')
  const message = {
    testoGrande: '<b>Da validare</b>',
    testoPiccolo: 'Come fare',
    icon: 'attenzione',
  }
  // The entry's large text replaces the usual `Ops!`, while the error's own advice about the 60
  // days remains below. The small text becomes the button that opens the link.
  const { text, press } = await show({
    ...receiptAnswer('ERRORE_SCONTRINO_VECCHIO'),
    message: { ...message, link: 'pages/come.html' },
    icon: 'attenzione',
  })
  expect(text()).toContain('Da validare')
  expect(text()).toContain('Entro 60 giorni')
  expect(text()).not.toContain('Ops!')
  await press('Come fare')
  expect(contents).toEqual([[{ target: 'internal', link: 'pages/come.html' }]])
})

it('sounds once the player wants to hear it', async () => {
  // With the audio off even a win is silent, so this has to come first, while the record is still
  // empty.
  await show(receiptAnswer('VINCENTE'), {}, false)
  expect(played).not.toHaveBeenCalled()
  await show(receiptAnswer('VINCENTE'))
  await show(receiptAnswer('PERDENTE'))
  await show(receiptAnswer('ERRORE_INDETERMINABILE', 'MARBO', 'BARCODE', null))
  // Compares the whole record: the win and the loss add one sound apiece, and the receipt that
  // couldn't be judged adds none.
  expect(played.mock.calls).toEqual([['winDramaticOrchestra.mp3'], ['loseDramaticOrchestra.mp3']])
})

it('keeps the play as a favourite, without a Vure that is not offered', async () => {
  const answer = {
    esito: 'OK',
    parametriGiocoPerTipoGiocata: { FREQUENTE: { gongAbilitato: true } },
  }
  // Makes a new `Response` for every call, since the body of one can be read only once.
  vi.stubGlobal('fetch', () => Promise.resolve(new Response(JSON.stringify(answer))))
  const play = { numeroGong: 31, importoGong: 50 }
  const { screen, favorites } = await show(receiptAnswer('PERDENTE', '10EMARBO', 'BARCODE', play))
  const heart = screen.get('[aria-pressed]')
  await heart.trigger('click')
  expect(heart.attributes('aria-pressed')).toBe('true')
  // A favourite is stored as JSON text. The play's `numeroGong` of 31 and `importoGong` of 50 must
  // not survive in it: they turn into null and 0.
  expect(JSON.parse(favorites[0]!)).toMatchObject({
    numeroGong: null,
    estrazioni: { FREQUENTE: { selezionata: true, importoGong: 0 } },
  })
  // The same button takes the favourite out again, and `favorites` shows the change because it is
  // the live list.
  await heart.trigger('click')
  expect(favorites).toEqual([])
})

// `told` also says where the outcome is reported: a string is the name sent with the toast event,
// a pattern has to match the text of the message box.
it.each([
  [{ esito: 'OK' }, 'ONLINE_TICKETS_SCAN_SAVED'],
  [{ esito: 'KO', messaggio: 'SCONTRINO_ESISTENTE' }, 'ONLINE_TICKETS_SCAN_EXIST'],
  [{ esito: 'KO', messaggio: 'ERRORE_GENERICO' }, 'ONLINE_TICKETS_SCAN_ERROR'],
  [{ esito: 'KO', messaggio: 'SCONTRINO_SCADUTO' }, /^Lo scontrino è troppo vecchio/],
  [{ esito: 'KO', messaggio: 'TIPOLOGIA_NON_GESTITA' }, /^Questa tipologia di scontrino non può/],
])('reports the save that ended with %j', async (saved, told) => {
  const box = watchMessageBox()
  const toasts = heard('RESPONSE-SAVE-CARD')
  const resp = { esito: 'OK', messaggio: '', codice: 'P003', tipo: 'MARBO' }
  const VVMarboScanTicketsOnline = vi.fn(() => Promise.resolve(saved))
  // The service is replaced before the screen is mounted, so that the press can't reach the real
  // one.
  stubService('ScanTicketsService', { VVMarboScanTicketsOnline })
  const { press } = await show(receiptAnswer('PERDENTE'), { qrCodeResult: { resp, qrCode: 'Q' } })
  await press('Salva lo scontrino in app')
  expect(VVMarboScanTicketsOnline).toHaveBeenCalledExactlyOnceWith({
    type: 'scan',
    resp,
    qrCode: 'Q',
  })
  // For an outcome told in the message box the list has to be empty, so that the player isn't told
  // twice.
  expect(toasts).toEqual(typeof told === 'string' ? [[told]] : [])
  if (typeof told !== 'string') expect(box.shown?.message?.desc).toMatch(told)
})

it('opens the game anew from the home', async () => {
  const links = heard('OPEN-DEEP-LINK')
  // The promotion decides which game is opened: the play belongs to `MARBO`, but the deep link has
  // to be `MarboPiu`.
  const play = { tipoGiocataPromozionale: 'MARBO_PIU_3_EURO' }
  const { press, router } = await show(receiptAnswer('PERDENTE', 'MARBO', 'BARCODE', play))
  await press('GIOCA DI NUOVO')
  expect(router.currentRoute.value.name).toBe('home')
  expect(links).toEqual([['MarboPiu']])
})
