/*
 * Checks the list of movements, the detail sheet that a row opens and the actions in that sheet,
 * with the movement services answered by startMovements. Most tests load the list, click its
 * single row and then look at the sheet, the message box, the traced failure codes and the paths
 * requested. Failures are checked on both sides: what is traced and what the player is told. The
 * loading screen has to be released in either case.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { appState } from '@/appState'
import { toDateTime } from '@/core/dates/dateTime'
import { CLIENT, type PlatformSession } from '@/core/store'
import { BUS } from '@/core/events/viewBus'
import { router } from '@/router'
import { stubService } from '@/testing/stubService'
import { watchMessageBox } from '@/testing/watchMessageBox'
import { LAST_MONTH } from './movementFilters'
import { startMovements } from './testing'
import TransactionList from './TransactionList.vue'

/**
 * Amounts are whole cents: -200 is shown as "-2,00€".
 */
const movement = {
  id: '1',
  externalTransactionId: 'e1',
  transactionId: 't1',
  title: 'Giocata Marbo',
  date: '2024-05-19T20:31:05',
  amount: -200,
  iconType: 'giocata',
}
const list = (...movements: object[]) => ({ esito: 'OK', movements })

let view: ReturnType<typeof openList>
function openList(props: object = { filterSelected: LAST_MONTH }) {
  // Drawn only while visible, so finding ".sheet" in the view means that a detail is open.
  const sheet = {
    props: ['visible'],
    template: '<div v-if="visible" class="sheet"><slot name="container" /></div>',
  }
  return mount(TransactionList, {
    props,
    global: { plugins: [router], stubs: { BottomSheetTemp: sheet } },
  })
}

/**
 * Loads the list, clicks its row and waits for the detail. The fields given are laid over the
 * basic movement, and the answers come last in the spread, so a test can add a path or replace one
 * of the two.
 */
async function openDetail(transaction: object, answers: Parameters<typeof startMovements>[0] = {}) {
  const detail = { esito: 'OK', transaction: { ...movement, ...transaction } }
  const account = startMovements({ '/list': list(movement), '/detail': detail, ...answers })
  view = openList()
  await flushPromises()
  await view.find('.transaction-item').trigger('click')
  await flushPromises()
  return account
}

afterEach(() => {
  view.unmount()
  appState.timeStampServer = null
})

it('asks for the last four movements on the account page, which open nothing', async () => {
  // Chosen for the end of the month: one month before 31 May would be 31 April, which does not
  // exist, so the start becomes 30 April.
  appState.timeStampServer = toDateTime('2024-05-31T10:00')
  const account = startMovements({
    '/list': list(movement, { ...movement, amount: 0, iconType: 'other' }),
  })
  view = openList({ embed: true })
  await flushPromises()

  expect(account.bodies()).toEqual([
    {
      idContoGioco: '55',
      idRivenditore: '102::B',
      token: 'T',
      startDate: '2024-04-30',
      endDate: '2024-05-31',
      game: [],
      transaction: [],
      number: 4,
    },
  ])
  expect(account.sent[0]?.headers).toMatchObject({ ZEVOReferer: 'who' })
  // An amount of 0 is marked like money coming in; only the negative one is not.
  expect(view.findAll('.amount').map((one) => [one.text(), one.classes('amount--in')])).toEqual([
    ['-2,00€', false],
    ['0,00€', true],
  ])
  expect(view.find('.transaction-icon--global').exists()).toBe(true)
  // On the account page the rows are not buttons, so there is no detail to open.
  expect(view.find('button').exists()).toBe(false)
})

// A refusal may mean an expired session, so it offers a new login beside the retry; a service that
// fails offers only the retry.
it.each<[string, object | number, string[], string[]]>([
  ['refuses', { esito: 'KO' }, ['cod.501'], ['Riprova', 'Accedi']],
  ['does not answer', 500, ['cod.502'], ['Riprova']],
])('shows no list, old or empty, when the service %s', async (_, answer, failures, ways) => {
  // Used in turn: a good list first, then the failure, then an empty list for the retry. The first
  // one shows that old rows disappear, and the last that "no movements" is said only after a real
  // answer.
  const answers = [list(movement), answer as object, list()]
  const account = startMovements({ '/list': answers })
  view = openList()
  await flushPromises()
  // The contents are the same, but the object is new, and that is enough to make the list load
  // again.
  await view.setProps({ filterSelected: { ...LAST_MONTH } })
  await flushPromises()

  expect(account.failures).toEqual(failures)
  expect(view.text()).toContain('il Servizio dei movimenti non è disponibile')
  expect(view.text()).not.toContain('Non sono presenti movimenti')
  expect(view.find('.transaction-item').exists()).toBe(false)
  expect(view.findAll('button').map((one) => one.text())).toEqual(ways)
  expect(account.loading.isLoading()).toBe(false)

  // The first button is "Riprova" in both cases.
  await view.find('button').trigger('click')
  await flushPromises()
  expect(view.text()).toContain('Non sono presenti movimenti')
})

const NEW_LOGIN = 'Se la sessione è scaduta, accedi di nuovo.'

// Each cause has its own code. Only the refusal shows the advice to log in again; the other two
// quote their code to the player.
it.each<[string, object, object | number, string, string]>([
  ['an identifier is missing', { externalTransactionId: '' }, {}, 'cod.512', 'cod.512'],
  ['the service refuses', {}, { esito: 'KO' }, 'cod.511', NEW_LOGIN],
  ['the service fails', {}, 500, 'cod.510', 'cod.510'],
])('opens no detail, and says so, when %s', async (_, change, answer, failure, text) => {
  const box = watchMessageBox()
  const account = startMovements({ '/list': list({ ...movement, ...change }), '/detail': answer })
  view = openList()
  await flushPromises()
  await view.find('.transaction-item').trigger('click')
  await flushPromises()
  expect(account.failures).toEqual([failure])
  expect(box.shown?.message?.desc).toContain(text)
  expect(view.find('.sheet').exists()).toBe(false)
  expect(account.loading.isLoading()).toBe(false)
})

it('tells the next player nothing of a late refusal', async () => {
  const box = watchMessageBox()
  const account = startMovements({ '/list': list(movement), '/detail': { esito: 'KO' } })
  view = openList()
  await flushPromises()
  await view.find('.transaction-item').trigger('click')
  // The player changes between the click and the answer. The refusal is still traced, but no
  // message may appear, since it concerns the player before.
  CLIENT.stateClient = { idContoGioco: '77', token: 'U' } as PlatformSession
  await flushPromises()
  expect([account.failures, box.shown]).toEqual([['cod.511'], undefined])
})

// Each row gives a kind, its own fields, the values shown and the one button, if any. A remaining
// 350 reads "3,50 €" and 2024-06-01 reads "01/06/2024". Unknown games and a remaining 0 are left
// out, so the second BONUS keeps only its identifier. A withdrawal that is still "In attesa"
// offers its cancellation even though it has a PDF; once "Eseguito", it offers the PDF. A kind
// without fields of its own, like STORNO, still shows its identifier.
it.each<[string, object, string[], string | undefined]>([
  ['RICARICA', { description: 'Carta', pdfUrl: 'https://r/1.pdf' }, ['t1', 'Carta'], 'SCARICA PDF'],
  ['RICARICA', { description: 'Carta', pdfUrl: '' }, ['t1', 'Carta'], undefined],
  [
    'BONUS',
    { game: 'SCF', code: 'CIAO', remaining: 350, expirationDate: '2024-06-01' },
    ['t1', 'CIAO', 'Scalfito', '3,50 €', '01/06/2024'],
    undefined,
  ],
  ['BONUS', { game: 'X', remaining: 0 }, ['t1'], undefined],
  [
    'PRELIEVO',
    { paymentMethod: 'Bonifico', state: 'In attesa', pdfUrl: 'x' },
    ['Bonifico', 'In attesa'],
    'ANNULLA PRELIEVO',
  ],
  [
    'PRELIEVO',
    { paymentMethod: 'Bonifico', state: 'Eseguito', pdfUrl: 'x' },
    ['Bonifico', 'Eseguito'],
    'SCARICA PDF',
  ],
  ['VINCITA', { game: 'NV', ticketId: 'A 12' }, ['A 12'], 'Gioca di nuovo'],
  ['STORNO', {}, ['t1'], undefined],
])('shows a movement of the kind %s with %o', async (transactionType, fields, values, button) => {
  await openDetail({ transactionType, ...fields })
  const sheet = view.find('.sheet')
  expect(sheet.findAll('dd').map((one) => one.text())).toEqual(values)
  expect(sheet.findAll('.btn').map((one) => one.text())).toEqual(button ? [button] : [])
})

it('opens a receipt outside the app', async () => {
  const execAction = vi.fn()
  stubService('ActionsService', { execAction })
  await openDetail({ transactionType: 'RICARICA', pdfUrl: 'https://r/1.pdf' })
  await view.find('.sheet .btn').trigger('click')
  const receipt = { target: 'external', link: 'https://r/1.pdf' }
  expect(execAction).toHaveBeenCalledWith('OPEN-LINK-EXT', receipt)
})

// The refused and the unanswered cancellation differ in code and text, but both close the sheet,
// while the accepted one leaves it open.
it.each<[string, object | number, boolean, string[], string?]>([
  ['accepted', { esito: 'OK' }, true, []],
  ['refused', { esito: 'KO' }, false, ['cod.522'], NEW_LOGIN],
  ['not answered', 500, false, ['cod.521'], 'cod.521'],
])('a cancellation that is %s', async (_, answer, isCancelled, failures, text) => {
  const box = watchMessageBox()
  const pending = { transactionType: 'PRELIEVO', state: 'In attesa' }
  const account = await openDetail(pending, { '/cancel': answer })
  const getBills = vi.fn()
  // Stubbed before the click, because the balance is fetched again as part of the cancellation.
  stubService('AuthService', { getBills })
  await view.find('.sheet .btn').trigger('click')
  await flushPromises()
  // without a confirmation, too: it may have been cancelled all the same
  const paths = account.paths().map((path) => path.split('?')[0])
  // The second "list" is the reload, expected in all three cases.
  expect(paths).toEqual(['list', 'detail', 'cancel', 'list'])
  expect(getBills).toHaveBeenCalledOnce()
  const sheet = view.find('.sheet')
  // Both sides are false when the sheet is closed; otherwise its text must contain "Annullato".
  expect(sheet.exists() && sheet.text()).toEqual(
    isCancelled && expect.stringContaining('Annullato'),
  )
  expect(account.failures).toEqual(failures)
  // For the accepted case both sides are undefined: no message is shown.
  expect(box.shown?.message?.desc).toEqual(text && expect.stringContaining(text))
  expect(account.loading.isLoading()).toBe(false)

  await view.find('.transaction-item').trigger('click')
  await flushPromises()
  // The detail is still answered as "In attesa", so the button is there again, and it must not
  // stay disabled from the earlier attempt.
  expect(view.find('.sheet .btn').attributes('disabled')).toBeUndefined()
})

it('sends no cancellation once the login has ended', async () => {
  const account = await openDetail({ transactionType: 'PRELIEVO', state: 'In attesa' })
  // The session ends while the sheet is open, so the check has to happen at the click, not when
  // the detail is loaded.
  CLIENT.stateClient = null
  await view.find('.sheet .btn').trigger('click')
  expect(account.failures).toEqual(['cod.520'])
  expect(account.paths()).not.toContain('cancel')
})

it('leads to the online play, and to the game when this device does not know the play', async () => {
  const play = { tipo: 'MARBO', detail: { idSchedina: 'S1' } }
  // The same play is in both lists, and the route below names ClosedOnlineTickets: the closed one
  // wins.
  const model = { new: [], ticketsPending: [play], ticketsClosed: [play] }
  stubService('OnlineTicketsService', { model })
  // Keeps the router where it is, so only the requested route is checked.
  const push = vi.spyOn(router, 'push').mockResolvedValue(undefined)
  const opened: string[] = []
  BUS.on('OPEN-DEEP-LINK', (key) => opened.push(key))

  await openDetail({ transactionType: 'GIOCATA', game: 'MARBO', ticketId: 'S1' })
  expect(view.find('.sheet .btn').text()).toBe('Vai alla giocata')
  await view.find('.sheet .btn').trigger('click')
  expect(push).toHaveBeenCalledWith({
    name: 'RemoteOnlineDetail',
    params: { typology: 'MARBO', from: 'ClosedOnlineTickets', idSchedina: 'S1' },
  })

  view.unmount()
  // S2 is in neither list, so the button opens the game by its deep link instead of a play.
  await openDetail({ transactionType: 'GIOCATA', game: 'MARBO', ticketId: 'S2' })
  await view.find('.sheet .btn').trigger('click')
  expect(opened).toEqual(['Marbo'])
})
