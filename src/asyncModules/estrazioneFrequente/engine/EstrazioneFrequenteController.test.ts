/*
 * Drives the controller of the frequent draw through its event bus and reads the result from its
 * model. A round asks for the next draw, counts down, asks for the numbers until they are there,
 * and then rests until the view enters again; the plays of the logged-in player are fetched beside
 * it. The model is started once and shared by the tests, so `afterEach` emits the exit and logs
 * out. Most tests script the server through `answers`, while the last group connects the
 * operator's own game service and checks numbers and times over midnight and clock changes.
 */
import { afterEach, beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import { showLayer } from '@/appState'
import { LAYERS } from '@/core/constants'
import { CLIENT } from '@/core/store'
import { logIn } from '@/services/tickets/testing'
import { expectConsole } from '@/testing/expectConsole'
import { CUT, ok, REFUSED, replaceNetwork, settle, word, type Answers } from '@/testing/gameNetwork'
import { connectOperator } from '@/testing/localOperator'
import { watchMessageBox } from '@/testing/watchMessageBox'
import { gameService } from '../../../../operator/services/gameService'
import { startEstrazioneFrequente } from '.'
import { EBUS, SHOW_EVENTS } from './showEvents'

const NEXT = 'prossimaRaccoltaFrequente'
const DRAWS = 'raccolteFrequenti'
const PLAYS = 'elencoGiocateFrequenti'
/**
 * The date that the scripted answers carry; the requests are expected to send the same value back.
 */
const DAY = 1_764_802_800_000

/**
 * Says that draw `number` begins in `seconds`; 0 skips the countdown and leads straight to asking
 * for the numbers.
 */
const next = (seconds: number, number = 228) =>
  ok({
    secondiProssimaRaccoltaFrequente: seconds,
    dataRaccolta: DAY,
    progressivoGiornaliero: number,
  })
/**
 * Both special numbers, 7 and 3, are among `numeri`, as a draw needs to be accepted.
 * `numeriDaEstrarre` holds what is still to be shown, and an empty list beside full `numeri` means
 * that the draw has already run.
 */
const draw = {
  progressivoGiornaliero: 228,
  numeri: [7, 3, 90],
  numeriDaEstrarre: [90],
  numeroSpecialeEstratto: 7,
  doppioOroEstratto: 3,
}
const drawn = (members: object = {}) => ok({ raccolteFrequenti: [{ ...draw, ...members }] })
const plays = (number = 228, list: object[] = [{ scontrino: 'A1' }]) =>
  word('DATI_TROVATI', {
    raccoltaFrequente: { progressivoGiornaliero: number, data: DAY },
    giocateFrequenti: list,
  })

/**
 * Started once for the whole file, so what one test leaves in the model is there when the next
 * begins.
 */
const model = startEstrazioneFrequente()
/**
 * Entering begins a new round, also when another one is still going on.
 */
const enter = async () => {
  EBUS.emit(SHOW_EVENTS.viewEmit_estrazioneFrequente_Enter)
  await settle()
}
const stop = () => EBUS.emit('ESTRAZIONEFREQUENTE-STOP')

let answers: Answers
let sentTo: ReturnType<typeof replaceNetwork>
let box: ReturnType<typeof watchMessageBox>

beforeEach(() => {
  vi.useFakeTimers()
  CLIENT.logged = true
  // Without changes a test meets draw 228 in two seconds, its numbers ready and one play on it.
  answers = { [NEXT]: next(2), [DRAWS]: drawn(), [PLAYS]: plays() }
  sentTo = replaceNetwork(answers)
  box = watchMessageBox()
})
afterEach(() => {
  EBUS.emit(SHOW_EVENTS.viewEmit_estrazioneFrequente_Exit)
  CLIENT.logged = false
})

describe('a round of the show', () => {
  it('counts down, waits for the numbers, and rests while they are shown', async () => {
    const states = () => [model.stateGame, model.timeSecondCountDown]
    await enter()
    expect(states()).toEqual(['CORE:STATE_COUNT_DOWN', 2])
    await settle(1000)
    expect(states()).toEqual(['CORE:STATE_COUNT_DOWN', 1])

    // Empty `numeri` mean that the draw is known but not yet held.
    answers[DRAWS] = drawn({ numeri: [], numeriDaEstrarre: [] })
    await settle(1000)
    expect(states()).toEqual(['CORE:STATE_WAITING_EXTRACTION', 0])
    expect(model.clientListPlay?.giocateFrequenti).toMatchObject([{ scontrino: 'A1' }])

    answers[DRAWS] = drawn()
    // The numbers are asked for again three seconds after the empty answer.
    await settle(3000)
    expect(model).toMatchObject({
      stateGame: 'CORE:STATE_START_EXTRACTION',
      currentExtration: draw,
    })
    const asked = { dataEstrazione: DAY, numeroRaccolte: 1, progressivoGiornaliero: 228 }
    // The first request fetches the last two draws, up to 227, the one before the awaited 228. The
    // other two ask for 228 itself: at zero, and three seconds later.
    expect(sentTo(DRAWS).map(({ body }) => body)).toEqual([
      { ...asked, numeroRaccolte: 2, progressivoGiornaliero: 227 },
      asked,
      asked,
    ])
    expect(sentTo(PLAYS)).toMatchObject([
      { body: { dataRaccoltaFrequente: DAY, progressivoGiornaliero: 228 } },
    ])
    // No timer is left while the numbers are shown, so it takes a new entry to go on.
    expect(vi.getTimerCount()).toBe(0)
  })

  it('is right after the phone has slept', async () => {
    answers[NEXT] = next(200)
    await enter()
    // Moves the clock without running timers, as a sleeping phone does. The countdown is worked
    // out from the clock, not by counting ticks: 200 - 150 - 1 = 49.
    vi.setSystemTime(Date.now() + 150_000)
    await settle(1000)
    expect(model.timeSecondCountDown).toBe(49)
  })

  it.each([
    ['of another number', { progressivoGiornaliero: 227 }],
    ['whose Zevoro Rez is not among its numbers', { numeroSpecialeEstratto: 8 }],
    ['whose Vudeva Riv is not among its numbers', { doppioOroEstratto: 8 }],
  ])('passes over a draw %s after 21 requests', async (_case, members) => {
    answers[NEXT] = next(0, 1)
    answers[DRAWS] = drawn(members)
    await enter()
    await settle(59_000)
    // Up to second 59 the awaited draw is asked for 20 times, at 0, 3, 6 and so on to 57.
    expect([sentTo(DRAWS).length, sentTo(NEXT).length]).toEqual([21, 1]) // one for the last draws
    answers[NEXT] = next(200, 229)
    await settle(1000)
    // Second 60 brings the 21st and last try for the awaited draw. The round then asks for the
    // next draw and renews the last draws, which makes 21 + 2 = 23.
    expect([sentTo(DRAWS).length, sentTo(NEXT).length]).toEqual([23, 2])
    expect(model.stateGame).toBe('CORE:STATE_COUNT_DOWN')
  })

  it('goes on to the next draw when the awaited one ran without it, and renews the last draws', async () => {
    answers[NEXT] = next(0)
    answers[DRAWS] = drawn({ numeri: [], numeriDaEstrarre: [] })
    await enter()
    expect(model.stateGame).toBe('CORE:STATE_WAITING_EXTRACTION')
    // Full `numeri` with nothing left to show: the draw ran while the show was waiting, so there
    // is nothing to animate and it goes among the last draws.
    answers[DRAWS] = drawn({ numeriDaEstrarre: [] })
    answers[NEXT] = next(100, 229)
    await settle(6000)
    expect(model.stateGame).toBe('CORE:STATE_COUNT_DOWN')
    expect(model.listExtrations).toMatchObject([
      { progressivoGiornaliero: 228, numeri: [7, 3, 90] },
    ])
  })

  it('does not flood a server that goes on naming a draw that is over', async () => {
    answers[NEXT] = next(0)
    answers[DRAWS] = drawn({ numeriDaEstrarre: [] })
    await enter()
    await settle(30_000)
    // One request on entering and ten more in 30 seconds, so about one every three seconds and not
    // one after the other without a pause.
    expect(sentTo(NEXT)).toHaveLength(11)
  })

  it('is connecting while the server keeps silent about the numbers', async () => {
    await enter()
    // Each request puts its own resolver here, so `tell` answers the latest one.
    let tell: (answer: object) => void = () => {}
    answers[DRAWS] = () => new Promise((resolve) => (tell = resolve))
    await settle(2000)
    // The countdown is over, but without an answer the state stays for now; it turns to connecting
    // within the next four seconds.
    expect(model.stateGame).toBe('CORE:STATE_COUNT_DOWN')
    await settle(4000)
    expect(model.stateGame).toBe('CORE:STATE_WAITING')
    tell(drawn({ numeri: [], numeriDaEstrarre: [] }))
    // After three seconds the next request goes out, and it stays open for five more. Once the
    // server has said that the draw is not yet held, this silence no longer counts as connecting.
    await settle(3000 + 5000) // the next answer is slow, too
    expect(model.stateGame).toBe('CORE:STATE_WAITING_EXTRACTION')
    tell(drawn())
    await settle()
    expect(model.stateGame).toBe('CORE:STATE_START_EXTRACTION')
    expect(vi.getTimerCount()).toBe(0)
  })

  it.each([
    ['no next draw', NEXT, word('NESSUNA_RACCOLTA')],
    ['no answer about the next draw', NEXT, CUT],
    ['no answer about the numbers', DRAWS, CUT],
  ])('is connecting while there is %s, and goes on by itself', async (_case, service, answer) => {
    // The lost answers are logged as warnings; a word in place of the next draw is not.
    if (answer === CUT) expectConsole('warn', /ESTRAZIONE-FREQUENTE-SERVICES/)
    answers[NEXT] = next(0)
    const good = answers[service]
    answers[service] = answer
    await enter()
    // Three minutes of failure, looked at once a minute, show that the tries do not run out. Five
    // seconds are then enough to recover.
    for (let minute = 0; minute < 3; minute += 1) {
      expect(model.stateGame).toBe('CORE:STATE_WAITING')
      await settle(60_000)
    }
    answers[service] = good
    await settle(5000)
    expect(model.stateGame).toBe('CORE:STATE_START_EXTRACTION')
    expect(box.history).toEqual([])
  })
})

describe('the plays on the awaited draw', () => {
  it('have not lost when a prize is named beside the loss', async () => {
    answers[NEXT] = next(0)
    answers[PLAYS] = plays(228, [{ esitoGiocata: 'PERDENTE', importoVincitaNetto: 500 }])
    await enter()
    expect(model.clientListPlay?.giocateFrequenti).toMatchObject([{ esitoGiocata: 'NON_NOTO' }])
  })

  // False means that the server has said there are no plays; undefined means that nothing is known
  // yet. Plays of draw 227 tell nothing about draw 228, so they count as unknown.
  it.each([
    ['none', word('WARNING_DATI_NON_TROVATI'), false],
    ['an empty list', plays(228, []), false],
    ['those of the draw before', plays(227), undefined],
    ['a word that says nothing', word('ATTENDERE'), undefined],
    ['a lost answer', CUT, undefined],
  ])('are not shown after %s', async (_case, answer, hasPlayed) => {
    if (answer === CUT) expectConsole('warn', /ESTRAZIONE-FREQUENTE-SERVICES/)
    answers[NEXT] = next(0, 228)
    answers[PLAYS] = answer
    await enter()
    expect(model).toMatchObject({ clientHasPlayed: hasPlayed, clientListPlay: null })
    // The plays do not hold up the show: the numbers start whatever became of them.
    expect(model.stateGame).toBe('CORE:STATE_START_EXTRACTION')

    answers[PLAYS] = plays()
    await settle(5000)
    // A false stays false although plays could now be had, which shows that a settled answer is
    // not asked for again.
    expect(model.clientHasPlayed).toBe(hasPlayed ?? true) // what is unknown is asked for again
  })

  it('are not shown on the draw after it', async () => {
    expectConsole('warn', /ESTRAZIONE-FREQUENTE-SERVICES/)
    answers[NEXT] = next(0)
    // Draw 227 in place of 228 keeps the round waiting until it gives up and goes on to 229. The
    // failing request for the new plays must not leave the old ones standing.
    answers[DRAWS] = drawn({ progressivoGiornaliero: 227 })
    await enter()
    expect(model.clientListPlay).not.toBeNull()
    answers[NEXT] = next(0, 229)
    answers[PLAYS] = CUT
    await settle(60_000)
    expect(model).toMatchObject({ currentExtrationNumber: 229, clientListPlay: null })
  })

  it('are asked for once the player has logged in, as long as the show lasts', async () => {
    CLIENT.logged = false
    answers[NEXT] = next(0)
    await enter()
    expect(sentTo(PLAYS)).toEqual([])
    CLIENT.logged = true
    await settle()
    expect(model.clientListPlay?.giocateFrequenti).toMatchObject([{ scontrino: 'A1' }])

    // After the stop a login no longer leads to a request, so the count stays at the one made
    // before.
    stop()
    CLIENT.logged = false
    await settle()
    CLIENT.logged = true
    await settle()
    expect(sentTo(PLAYS)).toHaveLength(1)
  })

  it.each([
    ['plays', plays()],
    ['the end of the session', word('NON_LOGGATO')],
    ['a failure', REFUSED],
  ])('are never told of by a late answer to the player before: %s', async (_case, late) => {
    // Holds the open requests for plays in the order of sending: first the one of the round, then
    // the one of the detail.
    const pending: ((answer: object) => void)[] = []
    answers[NEXT] = next(0)
    answers[PLAYS] = () => new Promise((resolve) => pending.push(resolve))
    logIn('7')
    await enter()
    const take = vi.fn()
    EBUS.emit(SHOW_EVENTS.viewEmit_getDetailsListPlayEstrazioneFrequente, {}, take)
    await settle()
    const [answerPlays, answerDetail] = pending

    CLIENT.logged = false
    await settle()
    // The first late answer comes while nobody is logged in, the second when account 8 is. A
    // logout and a change of player are thus both covered.
    answerPlays!(late)
    await settle()
    expect(model).toMatchObject({ clientListPlay: null, isSessionOver: false })

    answers[PLAYS] = word('WARNING_DATI_NON_TROVATI')
    logIn('8')
    await settle()
    answerDetail!(late)
    await settle(5000)
    expect(model).toMatchObject({
      clientHasPlayed: false,
      clientListPlay: null,
      isSessionOver: false,
    })
    // `take` is called once and without a record, so the caller stops waiting but gets nothing of
    // the player before, and no message is shown.
    expect([take.mock.calls, box.history]).toEqual([[[]], []])
  })

  it('are unknown once the server has ended the session, up to the next login', async () => {
    answers[NEXT] = next(0)
    await enter()
    answers[PLAYS] = word('NON_LOGGATO')
    const take = vi.fn()
    EBUS.emit(SHOW_EVENTS.viewEmit_getDetailsListPlayEstrazioneFrequente, {}, take)
    await settle()
    expect(take).toHaveBeenCalledWith()
    expect(model).toMatchObject({ isSessionOver: true, clientListPlay: null })
    // What was known before is dropped, too, and the end of the session is told by the model, not
    // by a message.
    expect([model.clientHasPlayed, box.history]).toEqual([undefined, []])

    answers[PLAYS] = plays()
    // Each step settles by itself, so that the logout is noticed before the login that makes the
    // plays be asked for again.
    for (const logged of [false, true]) {
      CLIENT.logged = logged
      await settle()
    }
    expect(model).toMatchObject({ isSessionOver: false, clientHasPlayed: true })
  })

  it.each([
    ['plays', plays(), ['A1'], 0],
    ['those of the draw before', plays(227), undefined, 1],
    ['none', word('WARNING_DATI_NON_TROVATI'), undefined, 1],
    ['a failure', REFUSED, undefined, 1],
  ])('open the outcome only when they have come: %s', async (_case, answer, ids, messages) => {
    if (answer === REFUSED) expectConsole('warn', /ESTRAZIONE-FREQUENTE-SERVICES/)
    answers[NEXT] = next(0)
    await enter()
    answers[PLAYS] = answer
    const take = vi.fn()
    EBUS.emit(SHOW_EVENTS.viewEmit_getDetailsListPlayEstrazioneFrequente, {}, take)
    await settle()
    const record = take.mock.lastCall?.[0] as typeof model.clientListPlay
    expect(record?.giocateFrequenti.map(({ scontrino }) => scontrino)).toEqual(ids)
    // `take` is called in either case, so the caller can end its waiting; the message is added
    // when there are no plays to open.
    expect([take.mock.calls.length, box.history.length]).toEqual([1, messages])

    // The layer is state shared with other tests and has to go back even if this one fails.
    onTestFinished(() => showLayer(LAYERS.MAIN))
    showLayer(LAYERS.STACK) // over a game the message would be taken for a failed purchase
    EBUS.emit(SHOW_EVENTS.viewEmit_getDetailsListPlayEstrazioneFrequente, {}, take)
    await settle()
    // The second call is answered as well, but the number of messages stays as it was.
    expect([take.mock.calls.length, box.history.length]).toEqual([2, messages])
  })
})

it.each([
  ['a refusal', REFUSED],
  ['a word in place of the draws', word('DATI_NON_TROVATI')],
])('a subscription ends its waiting without a word after %s', async (_case, answer) => {
  expectConsole('warn', /ESTRAZIONE-FREQUENTE-SERVICES/)
  answers.Abbonamento = answer
  const take = vi.fn()
  EBUS.emit(SHOW_EVENTS.viewEmit_estrazioneFrequente_number_subscribe, 'A1', take)
  expect(box.shown?.message?.type).toBe('progress')
  await settle()
  // The one message in the history is the progress box. It is closed again, and `take` is not
  // called, so nothing opens.
  expect([box.shown, take.mock.calls, box.history.length]).toEqual([undefined, [], 1])
})

describe('what comes late', () => {
  it('changes and tells nothing in the next round', async () => {
    const pending: ((answer: object) => void)[] = []
    answers[NEXT] = next(0, 1)
    answers[DRAWS] = () => new Promise((resolve) => pending.push(resolve))
    await enter()
    // The second round awaits the same number as the first, so the number alone cannot tell that
    // the pending answers are out of date.
    answers[NEXT] = next(100, 1)
    answers[DRAWS] = drawn()
    await enter()
    for (const answer of pending) answer(REFUSED)
    await settle()
    expect(model.stateGame).toBe('CORE:STATE_COUNT_DOWN')
    expect(box.history).toEqual([])
  })

  it('is dropped once the show has gone, which keeps what it knew', async () => {
    answers[NEXT] = next(100)
    await enter()
    // The slash in the ticket has to be encoded, or it would split the address into two segments.
    // The callback fails the test if the stopped request still delivers.
    EBUS.emit(SHOW_EVENTS.viewEmit_estrazioneFrequente_number_subscribe, 'a/1', () =>
      expect.unreachable(),
    )
    expect(box.shown?.message?.type).toBe('progress')
    stop()
    await settle()
    expect(box.shown).toBeUndefined()
    expect(vi.getTimerCount()).toBe(0)
    // Stopping ends timers and requests but leaves the number and the date of the draw in the
    // model.
    expect(model).toMatchObject({ currentExtrationNumber: 228, currentExtrationDate: DAY })
    expect(sentTo('Abbonamento/a%2F1.json')).toHaveLength(1)
  })
})

describe('with the operator’s draws', () => {
  const watch = async (moment: string) => {
    // As a guest, so that the rounds run without any request for plays.
    CLIENT.logged = false
    connectOperator(gameService, '/serviziFE/jsonrest/10emarbo', moment)
    await enter()
  }
  const shown = () => [model.currentExtrationNumber, model.stateGame, model.timeSecondCountDown]

  it('goes from the last draw of a day to the first of the next', async () => {
    await watch('2025-12-03T23:59:40')
    // A draw every five minutes makes 288 a day, and the last one is held at midnight, 20 seconds
    // away.
    expect(shown()).toEqual([288, 'CORE:STATE_COUNT_DOWN', 20])
    await settle(24_000)
    expect(shown()).toEqual([288, 'CORE:STATE_START_EXTRACTION', 0])
    expect(model.currentExtration?.numeriDaEstrarre.length).toBeGreaterThan(16)
    await settle(120_000)
    await enter()
    // 24 + 120 seconds after 23:59:40 it is 00:02:04, and draw 1 comes at 00:05:00, 176 seconds
    // later.
    expect(shown()).toEqual([1, 'CORE:STATE_COUNT_DOWN', 176])
    const last = model.listExtrations?.map((draw) => draw.progressivoGiornaliero)
    // The draws before number 1 are those of the day before, the latest first.
    expect(last).toEqual([288, 287])
  })

  // In spring the clock goes from 02:00, draw 24, to 03:00, so the next draw is at 03:05: 185 / 5
  // = 37, and 25 to 36 are left out. In autumn 37 follows 36 as usual. The autumn moment names its
  // offset because 02:59:50 comes twice in that night.
  it.each([
    ['begins', '2026-03-29T01:59:50', 24, 37],
    ['ends', '2026-10-25T02:59:50+02:00', 36, 37],
  ])('goes on in the night in which summer time %s', async (_case, moment, last, first) => {
    await watch(moment)
    await settle(14_000)
    expect(shown()).toEqual([last, 'CORE:STATE_START_EXTRACTION', 0])
    await settle(120_000)
    await enter()
    expect(shown().slice(0, 2)).toEqual([first, 'CORE:STATE_COUNT_DOWN'])
  })
})
