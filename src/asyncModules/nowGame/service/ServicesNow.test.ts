/*
 * Runs ServicesNow against a replaced network and faked time, and checks what the player is told,
 * what the screen hears and whether another purchase may begin. GOOD answers every step of a
 * successful purchase, and each test overrides just the steps it is about. The news array collects
 * the calls to the screen's callback in order.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { ZEVO_MESSAGES } from '@/core/messages'
import { isWaiting } from '@/core/waiting'
import type { TenMarboPlay } from '@/services/proposals/proposalCard'
import { CUT, ok, REFUSED, replaceNetwork, settle, word } from '@/testing/gameNetwork'
import { watchMessageBox } from '@/testing/watchMessageBox'
import { ServicesNow, type PurchaseNews } from './ServicesNow'

const OFF = { selezionata: false, numeroMultiple: 1, numeroAbbonamenti: 1 }
const BLOCK = { ...OFF, importoOvertime: 0, importoGong: 0 }
const PLAY: TenMarboPlay = {
  numeri: [9, 2],
  importo: 100,
  estrazioni: { FREQUENTE: BLOCK, MARBO: BLOCK, IMMEDIATA: { ...BLOCK, selezionata: true } },
  numeroSpeciale: false,
  doppioOro: true,
  numeroGong: null,
  tipo: 'DIECIEMARBO',
  totalAmount: 300,
}
/**
 * The numbers stand in another order than in PLAY, which shows whether the order repeats the
 * answer or the screen. Both option amounts are positive, yet the order must carry doppioOro
 * alone, since Vudeva Riv already includes Zevoro Rez.
 */
const PRICED = { numeri: [2, 9], importo: 100, importoNS: 100, importoDO: 100, numeroGong: null }
/**
 * The total equals PLAY.totalAmount; with any other price the purchase would stop after the
 * pre-validation.
 */
const OFFER = { giocate: [PRICED], importoTotale: 300, estrazioni: PLAY.estrazioni }
const GOOD = {
  preconvalida: ok({ ...OFFER, proposta: 'M' }),
  acquistoGiocata: word('IN_CARICO', { idTransazione: 'T/1' }),
  statoSchedina: word('COMPLETATA'),
  dettaglioSchedina: ok({ idSchedina: '10E-1' }),
}

/**
 * Each test gets its own instance rather than the shared one, so no state passes from one purchase
 * to the next. init is handed out as well, to act as a further screen that reports into the same
 * array.
 */
function open(answers: object = {}) {
  const requestsTo = replaceNetwork({ ...GOOD, ...answers })
  const news: PurchaseNews[] = []
  const box = watchMessageBox()
  const services = new ServicesNow('APP_IOS')
  const init = () => services.init((...one) => void news.push(one))
  init()
  return { services, news, box, init, requestsTo }
}

beforeEach(() => void vi.useFakeTimers())

it('buys what the pre-validation has answered, once, and the seventh status may complete it', async () => {
  const states = Array.from({ length: 6 }, () => word('ELABORAZIONE'))
  const { services, news, init, requestsTo } = open({
    // Six answers say that the slip is still in process; once they are used up, the seventh
    // request gets COMPLETATA.
    statoSchedina: () => states.pop() ?? GOOD.statoSchedina,
  })
  void services.Confirm(PLAY, 'M')
  // One millisecond before the purchase ends, so that the calls below fall into a running one.
  await settle(17_999)
  init() // a new screen comes while it runs
  // Ignored because canBuy is false: below there is one pre-validation, and the order carries the
  // M of the first call.
  void services.Confirm(PLAY, 'Y')
  expect([services.canBuy, isWaiting()]).toEqual([false, true])

  await settle(1)
  expect(news).toEqual([['START'], ['END', '10E-1', expect.objectContaining(ok())]])
  // The wait is over, but a bought play stays closed against a second purchase.
  expect([services.canBuy, isWaiting()]).toEqual([false, false])
  expect(requestsTo('preconvalida')).toMatchObject([{ body: { giocata: { numeri: [9, 2] } } }])
  // The total is the screen's own figure, used for comparing prices, and isn't sent.
  expect(requestsTo('preconvalida')[0]!.body).not.toHaveProperty('giocata.totalAmount')
  expect(requestsTo('acquistoGiocata')).toMatchObject([
    {
      body: {
        giocata: {
          numeri: [2, 9],
          numeroSpeciale: false,
          doppioOro: true,
          proposta: 'M',
          tipoCanale: 'APP_IOS',
        },
      },
    },
  ])

  // A new play reopens a closed service. The init during the purchase did not, as it leaves the
  // state "buying" alone.
  init()
  expect(services.canBuy).toBe(true)
})

// PLAY shows 300 cents and the service asks 250, so Confirm stops before the order, returns 250
// and stays open. The second call shows the new price and goes through.
it('buys nothing at another price than the play shows, and answers that price', async () => {
  const preconvalida = ok({ ...OFFER, importoTotale: 250 })
  const { services, box, requestsTo } = open({ preconvalida })
  expect(await services.Confirm(PLAY, 'Y')).toBe(250)
  expect(box.shown?.message?.desc).toContain('ora costa 2,5 €')
  expect([requestsTo('acquistoGiocata'), services.canBuy]).toEqual([[], true])

  void services.Confirm({ ...PLAY, totalAmount: 250 }, 'Y')
  await settle()
  expect(requestsTo('acquistoGiocata')).toHaveLength(1)
})

// The callback throws at START already. Were the exception not caught, Confirm would end there,
// with the state left at "buying" and the waiting cover still up.
it('does not take a fault of the screen for one of the purchase', async () => {
  const { services, box } = open()
  services.init(() => {
    throw new Error('the storage is full')
  })
  await services.Confirm(PLAY, 'Y')
  expect([services.canBuy, box.shown]).toEqual([false, undefined])
})

const PROCESSING = word('ELABORAZIONE')
const error = (messaggio: string) => ['ERROR', 'T/1', messaggio]

// Each row gives the step, its answer, the expected message, whether the player may try again, and
// the ERROR news if there is one. A retry is barred wherever the play may have been paid.
// NON_LOGGATO shows the difference: it refuses an order, but while the status is asked it leaves
// the payment open. Failures of the order itself and the timeout send no ERROR, and a past draw is
// told as a cancelled one while the news keeps its own word.
it.each([
  ['preconvalida', CUT, 'ERRORE_GENERICO', true],
  ['preconvalida', ok({ ...OFFER, giocate: [{}] }), 'ERRORE_GENERICO', true],
  ['preconvalida', ok({ ...OFFER, importoTotale: null }), 'ERRORE_GENERICO', true],
  ['preconvalida', PROCESSING, 'ERRORE_GENERICO', true],
  ['acquistoGiocata', CUT, 'ERRORE_ACQUISTO_GIOCATA', false],
  ['acquistoGiocata', word('IN_CARICO'), 'ERRORE_ACQUISTO_GIOCATA', false],
  ['acquistoGiocata', PROCESSING, 'ERRORE_ACQUISTO_GIOCATA', false],
  ['acquistoGiocata', word('NON_LOGGATO'), 'NON_LOGGATO', true],
  ['acquistoGiocata', word('CREDITO_INSUFFICIENTE'), 'CREDITO_INSUFFICIENTE', true],
  ['statoSchedina', CUT, 'ERRORE_STATO_GIOCATA', false, error('ERRORE_STATO_GIOCATA')],
  ['statoSchedina', PROCESSING, 'STATO_ELABORAZIONE_TIMEOUT', false],
  ['statoSchedina', word('ANNULLATA'), 'STATO_ELABORAZIONE_ANNULLATA', true, error('ANNULLATA')],
  [
    'statoSchedina',
    word('CONCORSO_TRASCORSO'),
    'STATO_ELABORAZIONE_ANNULLATA',
    true,
    error('CONCORSO_TRASCORSO'),
  ],
  ['statoSchedina', word('NON_LOGGATO'), 'ERRORE_STATO_GIOCATA', false, error('NON_LOGGATO')],
  ['statoSchedina', word('BOH'), 'ERRORE_ACQUISTO_GIOCATA', false, error('BOH')],
  ['dettaglioSchedina', REFUSED, 'ERRORE_STATO_GIOCATA', false, error('RIFIUTATA')],
  ['dettaglioSchedina', ok(), 'ERRORE_STATO_GIOCATA', false, error('ERRORE_GENERICO')],
] as const)('when %s answers %j it tells %s; another try: %s', async (...example) => {
  const [step, answer, message, canRetry, ...reports] = example
  const { services, news, box } = open({ [step]: answer })
  void services.Confirm(PLAY, 'Y')
  // Runs the repeated status requests through to their timeout, which the row with the endless
  // ELABORAZIONE needs.
  await vi.runAllTimersAsync()
  const { desc } = ZEVO_MESSAGES[message]
  expect(box.shown?.message?.desc).toBe(desc.replace('%@', 'T/1'))
  expect([services.canBuy, isWaiting()]).toEqual([canRetry, false])
  expect(news).toEqual([['START'], ...reports])
})

// Only a draw that is present but disabled has a message of its own. Missing draw data, a refusal
// and a cut connection all end in the general notice.
it.each([
  [ok({ parametriGiocoPerTipoGiocata: { IMMEDIATA: { giocoAbilitato: false } } }), 422],
  [ok({ parametriGiocoPerTipoGiocata: {} }), 219],
  [word('CONCORSO_CHIUSO'), 219],
  [CUT, 219],
])('offers no play when the parameters are %j', async (postLogon, cod) => {
  const { services, box } = open({ postLogon })
  expect(await services.postLogOn()).toBeNull()
  expect(box.shown?.message?.cod).toBe(cod)
})
