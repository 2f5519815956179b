/*
 * Mounts the whole show of a draw on a fake clock and a replaced network, and reads its text as
 * the seconds pass. `beforeEach` sets the clock one minute before the draw and fills `answers`; a
 * test then changes the store, `CLIENT` or `answers`, lets `settle` run time and promises, and
 * looks again. What the first requests should meet has to be set before `openShow`, which already
 * settles once. The store, `CLIENT` and `appState` outlive a test, so they are put back after it.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { appState } from '@/appState'
import '@/core/coreControllers'
import { toDateTime } from '@/core/dates/dateTime'
import { CLIENT, ZEVO_STORE } from '@/core/store'
import { CUT, ok, REFUSED, replaceNetwork, settle, word } from '@/testing/gameNetwork'
import { stubService } from '@/testing/stubService'
import { watchMessageBox } from '@/testing/watchMessageBox'
import EstrazioneCinqueEmarbo from './template.vue'

enableAutoUnmount(afterEach)

const START = Date.parse('2026-06-11T20:30:00+02:00')
const DRAW = {
  progGiornaliero: 2,
  numeriEstratti: [32, 8, 44, 17, 51],
  numeriOvertime: [39, 21, 3, 48, 26],
  data: START,
}
const NOT_PUBLISHED = word('WARNING_DATI_NON_TROVATI')

const nextDraw = ZEVO_STORE.NEXT_EXTRACTION_CINQUEEMARBO
/**
 * A shallow copy, taken before a test touches the store; the cleanup restores the members from it.
 */
const initial = { ...nextDraw }
/** By the end of the address; a test changes them as it goes on. */
let answers: Record<string, unknown>

beforeEach(() => {
  vi.useFakeTimers({ now: START - 60_000 })
  Object.assign(nextDraw, {
    startExtrationDate: toDateTime(START),
    progGiornaliero: '2',
    txt: 'tra 1 minuto',
  })
  answers = {
    'timestamp.do': START - 60_000,
    datiLoopVisore: ok({
      timeStamp: START + 9000,
      orarioInizioEstrazione: START,
      durataEstrazione: 10,
      progGiornaliero: 2,
    }),
    estrazionePuntuale: NOT_PUBLISHED,
    ultimeEstrazioni: ok({ concorsiEstratti: [] }),
    elencoGiocate: ok({ giocate: [] }),
  }
  // Vitest runs a function returned by `beforeEach` as the cleanup after the test.
  return () => {
    Object.assign(nextDraw, initial)
    Object.assign(CLIENT, { logged: false, stateClient: null })
    Object.assign(appState, { visibilityState: true, timeStampServer: null })
  }
})

/**
 * Gives an answer to plan now and the function that sends it later, so that other things can
 * happen in between. The `!` holds because a promise runs its executor at once.
 */
function answerLater() {
  let answer!: (value: unknown) => void
  const planned = new Promise((resolve) => (answer = resolve))
  return { planned, answer }
}

async function openShow() {
  const box = watchMessageBox()
  const { execAction } = stubService('ActionsService', { execAction: vi.fn() })
  // Tests go on changing `answers` after this call, and the next request gets the changed answer.
  const requests = replaceNetwork(answers)
  const onRecreate = vi.fn()
  const show = mount(EstrazioneCinqueEmarbo, { props: { onRecreate }, attachTo: document.body })
  await settle()
  return {
    show,
    box,
    requests,
    execAction,
    onRecreate,
    text: () => show.text().replace(/\s+/g, ' '),
  }
}

it('knows the day after a wait past midnight', async () => {
  const { text } = await openShow()
  await settle(60_000)
  appState.timeStampServer = toDateTime('2026-06-12T00:00:10+02:00')
  await settle()
  expect(text()).toContain('venerdì 12 giugno 2026')
})

it('waits without asking, then asks from the last seconds on until this draw is there', async () => {
  const { text, requests } = await openShow()
  expect(text()).toContain('giovedì 11 giugno 2026')
  expect(text()).toContain('Prossima estrazione tra 1 minuto')
  // 57 of the 60 seconds pass, which leaves the last three.
  await settle(57_000)
  expect(requests('estrazionePuntuale')).toEqual([])

  // Makes the polling due: it asks at once, then every ten seconds.
  nextDraw.countDown3seconds = true
  await settle()
  expect(requests('estrazionePuntuale')).toMatchObject([
    { body: { anno: 2026, mese: 6, giorno: 11, progGiornaliero: '2' } },
  ])
  // Both flags change together, so the polling stays due and its watch does not fire. The second
  // request comes from the interval, ten seconds later.
  Object.assign(nextDraw, { countDown3seconds: false, readyToWatch: true })
  // A draw of another number counts as not there yet.
  answers.estrazionePuntuale = ok({ ...DRAW, progGiornaliero: 1 })
  await settle(10_000)
  expect(text()).toContain("L'estrazione sta per cominciare")
  expect(requests('estrazionePuntuale')).toHaveLength(2)

  answers.estrazionePuntuale = ok(DRAW)
  await settle(10_000)
  expect(text()).toContain('Vuoi vedere le estrazioni precedenti?')
  // A minute holds six polling intervals, so a polling that went on would show as more than three
  // requests.
  await settle(60_000)
  expect(requests('estrazionePuntuale')).toHaveLength(3)
})

it('goes on with a draw that a late refusal would take back', async () => {
  const late = answerLater()
  const { text } = await openShow()
  // The first check gets the pending answer; the second, ten seconds later, gets the draw. When
  // the refusal comes at last, the state is already START_EXTRACTION, and
  // `checkIfExtrationIsReady` returns before it changes anything.
  answers.estrazionePuntuale = late.planned
  nextDraw.readyToWatch = true // the last seconds were missed
  await settle()
  answers.estrazionePuntuale = ok(DRAW)
  await settle(10_000)
  late.answer(REFUSED)
  await settle()
  expect(text()).toContain('Vuoi vedere le estrazioni precedenti?')
})

// The rows follow how `useShowCycle` sorts failures. A lost answer about the time or the current
// draw reaches the catch of `enterSection`, which tells of it and closes. A refused
// `datiLoopVisore` is read as no current draw, and a lost `estrazionePuntuale` as a draw not yet
// there, so both go on waiting in silence.
it.each([
  ['timestamp.do', CUT, true, 'home'],
  ['datiLoopVisore', CUT, true, 'home'],
  ['datiLoopVisore', REFUSED, false, "L'estrazione sta per cominciare"],
  ['estrazionePuntuale', CUT, false, "L'estrazione sta per cominciare"],
  ['ultimeEstrazioni', REFUSED, true, "L'estrazione sta per cominciare"],
])('a failing %s (%s) leaves a way on', async (address, answer, isTold, end) => {
  answers[address] = answer
  nextDraw.readyToWatch = true
  const { text, box, execAction } = await openShow()
  expect(box.shown?.message?.desc).toBe(isTold ? 'Servizio non disponibile.' : undefined)
  if (end === 'home') expect(execAction).toHaveBeenCalledWith('BACK-TO-HOME')
  else expect(text()).toContain(end)
})

it('is silent once the player has left, whatever still comes', async () => {
  // The first address is asked on entering, the second once the time and the current draw are
  // known, so leaving is tried at both stages.
  for (const address of ['timestamp.do', 'estrazionePuntuale']) {
    const late = answerLater()
    answers[address] = late.planned
    nextDraw.readyToWatch = true
    const { show, box, execAction, requests } = await openShow()
    show.unmount()
    await settle()
    expect(box.shown).toBeUndefined()
    const sent = requests('').length
    late.answer('no number')
    await settle(60_000)
    expect([box.shown, execAction.mock.calls, requests('').length]).toEqual([undefined, [], sent])
    // Lets the second pass get beyond the time, up to its pending request for the draw.
    answers[address] = START
  }
})

it('begins anew when the player comes back to the wait, and lets a draw go on that is not long over', async () => {
  // `onRecreate` is a mock, so nothing is rebuilt and the same show goes through all three
  // returns.
  const { onRecreate } = await openShow()
  const leaveAndReturn = async (awayMs = 0) => {
    appState.visibilityState = false
    await settle(awayMs)
    appState.visibilityState = true
    await settle()
  }
  await leaveAndReturn()
  expect(onRecreate).toHaveBeenCalledOnce()

  answers.estrazionePuntuale = ok(DRAW)
  nextDraw.readyToWatch = true
  // The polling asks as soon as the flag is set, so the draw is accepted before the player leaves.
  await settle(100)
  await leaveAndReturn()
  expect(onRecreate).toHaveBeenCalledOnce()
  // 601 seconds away, just over ten minutes, are long enough to begin anew even from a running
  // draw.
  await leaveAndReturn(601_000)
  expect(onRecreate).toHaveBeenCalledTimes(2)
})

const PLAYS = {
  won: { tipoModalita: 'PLURIMA', esito: 'VINCENTE', importoVincitaNetto: 5000 },
  open: { tipoModalita: 'PLURIMA', esito: 'NON_NOTO' },
}
it.each([
  ['a win', ok({ giocate: [PLAYS.won] }), 'complimenti hai vinto 50,00€'],
  ['no outcome yet', ok({ giocate: [PLAYS.open] }), "L'esito non è ancora disponibile."],
  ['no play', REFUSED, 'Non hai nessuna schedina per questa estrazione'],
  ['a failure', CUT, 'Servizio non disponibile.'],
  ['a session that has ended', word('NON_LOGGATO'), "devi effettuare l'accesso"],
  ['an answer without sense', {}, 'Servizio non disponibile.'],
])(
  'tells %s, and an outcome only at the end, though the hour of the show is over',
  async (_case, plays, end) => {
    Object.assign(answers, { estrazionePuntuale: ok(DRAW), elencoGiocate: plays })
    CLIENT.logged = true
    nextDraw.readyToWatch = true
    const { text } = await openShow()
    // 40 + 38 seconds lead to second 78, where the numbers are there without an outcome; second 79
    // brings it.
    await settle(40_000)
    // The flag falls while the draw is shown. The accepted draw keeps the show going.
    nextDraw.readyToWatch = false
    await settle(38_000)
    expect(text()).toContain('Rodaz 3, 21, 26, 39, 48')
    expect(text()).not.toMatch(/vinto|esito/)
    await settle(1000)
    expect(text()).toContain(end)
  },
)

it('gets the plays during the draw, when they could not be had at its beginning', async () => {
  Object.assign(answers, { estrazionePuntuale: ok(DRAW), elencoGiocate: CUT })
  CLIENT.logged = true
  nextDraw.readyToWatch = true
  const { text } = await openShow()
  await settle(10_000)
  expect(text()).toContain('Servizio non disponibile.')
  // The first failure is not final: a request within the next ten seconds finds the plays.
  answers.elencoGiocate = ok({ giocate: [PLAYS.won] })
  await settle(10_000)
  expect(text()).toContain('La tua giocata')
})

it.each([
  ['that was settled during the draw', ok({ giocate: [PLAYS.won] }), 'complimenti hai vinto'],
  ['that cannot be asked for again', CUT, "L'esito non è ancora disponibile."],
])('ends with the outcome %s', async (_case, later, end) => {
  Object.assign(answers, {
    estrazionePuntuale: ok(DRAW),
    elencoGiocate: ok({ giocate: [PLAYS.open] }),
  })
  CLIENT.logged = true
  nextDraw.readyToWatch = true
  const { text } = await openShow()
  await settle(60_000)
  // Up to here the play was open. If the later request fails, the earlier answer stays and the
  // outcome is told as not yet available.
  answers.elencoGiocate = later
  await settle(20_000)
  expect(text()).toContain(end)
})

it('claims nothing about the plays of a guest, or of an ended session, until the next login', async () => {
  Object.assign(answers, { estrazionePuntuale: ok(DRAW), elencoGiocate: word('NON_LOGGATO') })
  const logIn = async () => {
    const stateClient = { vendorId: '1', idContoGioco: '7' }
    Object.assign(CLIENT, { logged: true, stateClient })
    await settle()
  }
  nextDraw.readyToWatch = true
  const { text } = await openShow()
  await settle(10_000)
  expect(text()).toContain("devi effettuare l'accesso")
  await logIn()
  expect(text()).toContain("devi effettuare l'accesso")

  answers.elencoGiocate = ok({ giocate: [PLAYS.won] })
  // The logout settles by itself, so that the following login is a change from logged out to
  // logged in and leads to a new request.
  CLIENT.logged = false // as the way to the login leaves it
  await settle()
  await logIn()
  expect(text()).toContain('La tua giocata')
})

it('tells nobody of plays that come after their player has logged out', async () => {
  const late = answerLater()
  Object.assign(answers, { estrazionePuntuale: ok(DRAW), elencoGiocate: late.planned })
  CLIENT.logged = true
  nextDraw.readyToWatch = true
  const { text } = await openShow()
  await settle(10_000)
  // The request is still pending when its player goes, so the win it brings must not appear on the
  // screen of a guest.
  CLIENT.logged = false
  await settle()
  late.answer(ok({ giocate: [PLAYS.won] }))
  await settle()
  expect(text()).toContain("devi effettuare l'accesso")

  answers.elencoGiocate = ok({ giocate: [PLAYS.won] })
  CLIENT.logged = true
  await settle()
  expect(text()).toContain('La tua giocata')
})

it('shows a player who logs in meanwhile their own plays, and keeps them when the session ends', async () => {
  Object.assign(answers, {
    estrazionePuntuale: ok(DRAW),
    elencoGiocate: ok({ giocate: [PLAYS.won] }),
  })
  nextDraw.readyToWatch = true
  const { text } = await openShow()
  // Second 79 is when outcomes are told; a guest is asked to log in instead.
  await settle(79_000)
  expect(text()).toContain("devi effettuare l'accesso")

  const logIn = (idContoGioco: string) =>
    Object.assign(CLIENT, { logged: true, stateClient: { vendorId: '1', idContoGioco } })
  logIn('7')
  await settle()
  expect(text()).toContain('complimenti')
  // Logging out leaves the plays of account 7 on the screen. The login of account 8, which has
  // none, takes them away.
  CLIENT.logged = false
  await settle()
  expect(text()).toContain('complimenti')
  answers.elencoGiocate = ok({ giocate: [] })
  logIn('8')
  await settle()
  expect(text()).not.toContain('complimenti')
})
