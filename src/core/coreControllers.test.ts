/*
 * Runs the draw controllers against a fake server and a fake clock. Before each test the modules
 * are loaded afresh, so that no timer, listener or store value of one test reaches the next. A
 * test picks its moment with `startAt`, which also announces a valid session, and then lets time
 * go by with `pass` or `sleep`. Requests end in the stubbed `fetch`, which notes them in
 * `requests` and answers from `answers`; the tests then compare the store's models and the noted
 * requests with what that moment calls for.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { expectConsole } from '@/testing/expectConsole'

const SECOND = 1000
const MINUTE = 60 * SECOND
const DAY = 24 * 60 * MINUTE
/**
 * The offset is fixed to winter time, which suits the December dates used here; a summer date
 * would come out an hour late.
 */
const at = (text: string) => Date.parse(`${text}+01:00`)

type Answer = Record<string, unknown>

/** How the server answers: by file name, with its own clock. Null cuts the connection. */
let answers: Record<string, (body: Answer) => Answer | string | null>
/**
 * In the order of sending. Tests empty it to count from a certain moment on; the stub looks the
 * variable up with each call, so a new array is filled as well.
 */
let requests: { file: string; body: Answer }[]
/**
 * Only the types are imported statically. The objects themselves must come from the modules loaded
 * after the reset, or the tests would watch a store that the controllers do not write to.
 */
let store: (typeof import('./store'))['ZEVO_STORE']
let events: (typeof import('./events/publicEvents'))['PUBLIC_EVENTS_ZEVO']

/**
 * The numbers are out of order on purpose, so that a test can see them sorted: 42, 7, 90 must be
 * shown as 7, 42, 90.
 */
const draw = (number: unknown, more: Answer = {}) => ({
  progressivoGiornaliero: number,
  numeri: [42, 7, 90],
  concorsoSpeciale: false,
  ...more,
})

/** Five-minute draws from midnight on; Dorabella at 13:00 for ten minutes. */
function usualAnswers(): typeof answers {
  // Reads the fake clock in the time zone of the process at each call, so it moves on with the
  // day.
  const midnight = () => new Date().setHours(0, 0, 0, 0)
  // Today's 13:00 as long as `nowMs` lies before it, then tomorrow's. The viewer's data pass a
  // clock ten minutes behind and so keep naming a running draw: at 13:05 they compare 12:55 and
  // name today's, while `prossimaEstrazione.json` already names tomorrow's.
  const dorabella = (nowMs: number) => {
    const today = midnight() + 13 * 60 * MINUTE
    return nowMs < today ? today : today + DAY
  }
  // Functions, because each answer depends on the moment of the request. At 09:00:30 the
  // five-minute draw is 300 - 30 = 270 seconds away and has number floor(540.5 / 5) + 1 = 109.
  return {
    'prossimaRaccoltaFrequenteV2.json': () => ({
      esito: 'OK',
      secondiProssimaRaccoltaFrequente: 300 - (Math.floor(Date.now() / SECOND) % 300),
      dataRaccolta: midnight(),
      progressivoGiornaliero: Math.floor((Date.now() - midnight()) / (5 * MINUTE)) + 1,
    }),
    'raccolteFrequentiV2.json': (body) => ({
      esito: 'OK',
      raccolteFrequenti: [draw(body.progressivoGiornaliero)],
    }),
    'get10eMarboHH.json': () => ({
      esito: 'OK',
      timeStampServer: Date.now(),
      concorsiSpeciali: { HHAbilitato: true, HHOraInizio: '19:00', HHOraFine: '21:00' },
    }),
    'datiLoopVisoreMobile.json': () => ({
      esito: 'OK',
      messaggio: null,
      timeStamp: Date.now(),
      orarioInizioEstrazione: dorabella(Date.now() - 10 * MINUTE),
      durataEstrazione: 10,
      codDgConcorso: 20251202,
      progGiornaliero: 1,
    }),
    'prossimaEstrazione.json': () => ({
      esito: 'OK',
      orarioInizioEstrazione: dorabella(Date.now()),
      primaRiga: 'martedì 2 dicembre',
      secondaRiga: 'alle ore 20:00',
      data: at('2025-12-02T20:00:00'),
    }),
  }
}

/**
 * Lets pending promises run on without moving the clock. Waiting with a timer would hang, since
 * timers are faked; thirty turns leave room for a chain of awaits from the request to the store.
 */
const settle = async () => {
  for (let turn = 0; turn < 30; turn += 1) await Promise.resolve()
}

/**
 * Moves clock and timers in steps, and lets answers arrive only after a step that has sent a
 * request. An answer therefore comes at the end of its step: a long step is quicker to run but can
 * delay it. A duration that is no multiple of the step is rounded up.
 */
async function pass(durationMs: number, stepMs = SECOND) {
  for (let passed = 0; passed < durationMs; passed += stepMs) {
    const asked = requests.length
    vi.advanceTimersByTime(stepMs)
    if (requests.length > asked) await settle()
  }
}

/**
 * Setting the time fires no timer; the event does the starting. A second call in one test stands
 * for another login while the controllers are already at work.
 */
async function startAt(time: string) {
  vi.setSystemTime(at(time))
  events.GLOBAL.BUS_EVENT.emit(events.GLOBAL.viewEmit_paramsForServiceZEVOReady)
  await settle()
}

/**
 * Counts since `requests` was last emptied. A file that was not asked for is absent, not 0.
 */
function countRequests() {
  const counts: Record<string, number> = {}
  for (const { file } of requests) counts[file] = (counts[file] ?? 0) + 1
  return counts
}

/** The phone sleeps: time goes on, timers don't. */
const sleep = (durationMs: number) => vi.setSystemTime(Date.now() + durationMs)

// The order matters: clock and `fetch` are replaced before the controllers are imported, and the
// store and the events are imported after the reset, so that they are the same instances the
// controllers use.
beforeEach(async () => {
  vi.useFakeTimers()
  requests = []
  answers = usualAnswers()
  // The request is noted before it is answered, so failed attempts count, too, and an answer
  // function already finds its own request in the list. A string goes out as it is, which allows
  // for text that is no JSON.
  vi.stubGlobal('fetch', async (address: string, { body }: RequestInit) => {
    const file = new URL(address).pathname.split('/').pop() ?? ''
    const sent = JSON.parse(String(body ?? '{}')) as Answer
    requests.push({ file, body: sent })
    const answer = answers[file]?.(sent)
    if (answer === null) throw new TypeError('Failed to fetch')
    const text = typeof answer === 'string' ? answer : JSON.stringify(answer)
    return { ok: true, status: 200, text: async () => text }
  })

  vi.resetModules()
  await import('./coreControllers')
  store = (await import('./store')).ZEVO_STORE
  events = (await import('./events/publicEvents')).PUBLIC_EVENTS_ZEVO
  // The import alone must neither send a request nor start a timer.
  expect([requests.length, vi.getTimerCount()]).toEqual([0, 0])
})
afterEach(() => {
  vi.clearAllTimers() // the controllers live as long as the app
})

// Guards against work that piles up. 180 requests in an hour are one every 20 seconds, and 12 are
// one for each five-minute draw.
it('works in the last hour of a day as it did in the first', async () => {
  await startAt('2025-12-02T09:00:00')
  const { EventBus } = await import('./events/EventBus')
  const workOfAnHour = async () => {
    requests = []
    await pass(60 * MINUTE)
    return { counts: countRequests(), timers: vi.getTimerCount() }
  }

  // The first hour sets the measure. With the 22 hours that follow, which include the Dorabella
  // draw at 13:00, the second measurement covers the 24th hour.
  const first = await workOfAnHour()
  const newListeners = vi.spyOn(EventBus.prototype, 'on')
  expect(first.counts).toEqual({
    'prossimaRaccoltaFrequenteV2.json': 180,
    'raccolteFrequentiV2.json': 12,
    'get10eMarboHH.json': 12,
    'datiLoopVisoreMobile.json': 60,
    'prossimaEstrazione.json': 120,
  })
  // All polling falls on full ten seconds, so these steps delay no answer.
  await pass(DAY - 2 * 60 * MINUTE, 10 * SECOND)
  // The number of timers is compared as well, so a single one left behind would show.
  expect(await workOfAnHour()).toEqual(first)
  expect(newListeners).not.toHaveBeenCalled()
}, 20_000)

// In ten minutes the countdown asks 600 / 20 = 30 times in spite of two sessions, while 20 and 40
// are twice what one session asks for.
it('polls the next draws once more with every validated session, the countdown only once', async () => {
  await startAt('2025-12-02T09:00:00')
  await startAt('2025-12-02T09:00:00')
  requests = []
  await pass(10 * MINUTE, 10 * SECOND)
  expect(countRequests()).toMatchObject({
    'prossimaRaccoltaFrequenteV2.json': 30,
    'datiLoopVisoreMobile.json': 20,
    'prossimaEstrazione.json': 40,
  })
})

// After exactly one day the hour and the draw number are the same as before, so only the date can
// tell that the data are old.
it('tells nothing of the day before when the phone has slept until the same hour', async () => {
  await startAt('2025-12-02T09:00:30')
  requests = []
  sleep(DAY)
  await pass(2 * SECOND)
  expect(store.NEXT_EXTRACTION_CINQUEEMARBO.state).toBe('TODAY')
  const asked = requests.find(({ file }) => file === 'raccolteFrequentiV2.json')
  expect(asked?.body).toMatchObject({ dataEstrazione: at('2025-12-03T00:00:00') })
  expect(countRequests()['prossimaEstrazione.json']).toBe(1) // that of the Marbo
})

describe('the five-minute countdown', () => {
  // A function, because `store` is replaced before each test and does not exist yet when the tests
  // are declared.
  const model = () => store.COUNTDOWN_FREQUENTE

  it('shows the seconds left, after a sleep, too, and the draw before, in order', async () => {
    await startAt('2025-12-02T09:00:30')
    expect(model()).toMatchObject({ visible: true, timeSecondCountDown: 270 })
    expect(model().listExtrations).toMatchObject([
      { progressivoGiornaliero: 108, numeri: [7, 42, 90] },
    ])
    await pass(10 * SECOND)
    expect(model().timeSecondCountDown).toBe(260)

    sleep(10 * MINUTE)
    // Not `pass`, which would let the answer in: the model is checked between the tick that finds
    // the draw overdue and the answer. Then it is 09:10:41, and 300 - 41 = 259 seconds are left.
    vi.advanceTimersByTime(SECOND)
    expect(model()).toMatchObject({ visible: false, timeSecondCountDown: 0 }) // no draw is known to be on
    await settle()
    expect(model()).toMatchObject({ visible: true, timeSecondCountDown: 259 })

    // Without usable answers the countdown goes on from what it knows: at 09:12:22 there are 158
    // seconds to 09:15. Once that moment has passed, it hides.
    answers = {}
    expectConsole('warn', /COUNTDOWN-FREQUENTE/)
    expectConsole('warn', /5eMARBO/)
    expectConsole('warn', /EXTRACTION-MARBO/)
    sleep(100 * SECOND)
    await pass(SECOND)
    expect(model().timeSecondCountDown).toBe(158)
    await pass(200 * SECOND)
    expect(model()).toMatchObject({ visible: false, timeSecondCountDown: 0 })
  })

  // At 00:02 the next draw is number 1, so the one before is the last of the previous day: 24 * 60
  // / 5 = 288.
  it('shows the last draw of the day before until the first one is held', async () => {
    await startAt('2025-12-02T00:02:00')
    const asked = requests.find(({ file }) => file === 'raccolteFrequentiV2.json')
    expect(asked?.body).toEqual({
      dataEstrazione: at('2025-12-01T00:00:00'),
      numeroRaccolte: 1,
      progressivoGiornaliero: 288,
    })
    expect(model().listExtrations).toMatchObject([{ progressivoGiornaliero: 288 }])
  })

  // The special hours last from 19:00 to 21:00 and are announced from 18:00 on. The full hours
  // themselves belong to neither span: at 19:00:00 both flags are false, a second later
  // `happyHour` is true.
  it.each([
    ['17:59:00', 60, false, false],
    ['17:59:00', 61, true, false],
    ['18:59:00', 60, false, false],
    ['18:59:00', 61, false, true],
    ['20:59:00', 59, false, true],
    ['20:59:00', 60, false, false],
  ])(
    'knows at %s the hours of special draws, %i seconds later',
    async (from, seconds, HHComing, happyHour) => {
      await startAt(`2025-12-02T${from}`)
      await pass(seconds * SECOND)
      expect(model()).toMatchObject({ HHComing, happyHour })
    },
  )

  it.each([
    ['is found at the third attempt', 3, 3, true],
    ['is given up after five', 99, 5, false],
  ])('a special draw %s', async (_, heldAtAttempt, attempts, special) => {
    // Ten seconds before draw 229, which is due at 19:05.
    await startAt('2025-12-02T19:04:50')
    // As long as it is not held, the server goes on naming the same draw.
    answers['prossimaRaccoltaFrequenteV2.json'] = () => ({
      esito: 'OK',
      secondiProssimaRaccoltaFrequente: 0,
      dataRaccolta: at('2025-12-02T00:00:00'),
      progressivoGiornaliero: 229,
    })
    requests = []
    // The count includes the present request, so with `heldAtAttempt` 3 the third answer is the
    // first to carry numbers. Every answer is marked as special; without numbers that must not be
    // enough.
    answers['raccolteFrequentiV2.json'] = ({ progressivoGiornaliero }) => {
      const asked = requests.filter(({ file }) => file === 'raccolteFrequentiV2.json').length
      const numbers = asked < heldAtAttempt ? { numeri: [] } : {}
      return {
        esito: 'OK',
        raccolteFrequenti: [draw(progressivoGiornaliero, { concorsoSpeciale: true, ...numbers })],
      }
    }
    await pass(2 * MINUTE)
    const checks = requests.filter(({ file }) => file === 'raccolteFrequentiV2.json')
    expect(checks.map(({ body }) => body.progressivoGiornaliero)).toEqual(Array(attempts).fill(229))
    expect(model().special).toBe(special)
  })
})

describe('the next Dorabella draw', () => {
  const model = () => store.NEXT_EXTRACTION_CINQUEEMARBO

  it('counts down, is in progress, and names the following draw meanwhile', async () => {
    await startAt('2025-12-02T12:58:00')
    expect(model().state).toBe('TODAY') // together with its start, not a second later
    await pass(10 * SECOND)
    expect(model()).toMatchObject({ state: 'TODAY', txt: 'tra 1 minuto e 50 secondi' })
    sleep(80 * SECOND)
    await pass(SECOND)
    expect(model()).toMatchObject({ txt: 'tra 29 secondi', countDown3seconds: false })

    // The server still names the draw that is just starting. It must not be shown as the following
    // one, so `prossimaEstazione` stays false until a later answer names another.
    answers['prossimaEstrazione.json'] = () => ({
      esito: 'OK',
      orarioInizioEstrazione: at('2025-12-02T13:00:00'),
    })
    expectConsole('warn', /EXTRACTION-MARBO/)
    await pass(31 * SECOND)
    expect(model()).toMatchObject({
      state: 'IN_PROGRESS',
      readyToWatch: true,
      prossimaEstazione: false,
    })

    answers['prossimaEstrazione.json'] = usualAnswers()['prossimaEstrazione.json']!
    await pass(5 * SECOND)
    expect(model().prossimaEstazione).toBe(at('2025-12-03T13:00:00'))
    await pass(10 * MINUTE - 4 * SECOND) // three seconds after the end
    expect(model()).toMatchObject({
      state: 'TOMORROW',
      readyToWatch: false,
      prossimaEstazione: null,
    })
  })

  // The second start falls on the very moment that `pass` has reached, 13:09:21.100, so the clock
  // does not jump. The last 41 seconds lead to 13:10:02.100, just past the end.
  it('moves on at the end of a draw, though its rounded clock runs ahead', async () => {
    await startAt('2025-12-02T13:09:20.700')
    await pass(400, 400)
    await startAt('2025-12-02T13:09:21.100') // a login sets the clock anew, between two ticks
    await pass(41 * SECOND, 100)
    expect(model().state).toBe('TOMORROW')
  })

  it.each([
    ['stands still just before the end', '13:09:59.990', 60],
    ['goes on naming the draw that has ended', '13:10:05', 1],
  ])('does not flood a server that %s', async (_, time, perMinute) => {
    // The clock is set before the answer is built, because the answer reads it to name today's
    // draw. Its time stamp then stays frozen, however much time passes.
    const drawData = usualAnswers()['datiLoopVisoreMobile.json']!
    vi.setSystemTime(at('2025-12-02T13:09:00'))
    const stale = { ...(drawData({}) as Answer), timeStamp: at(`2025-12-02T${time}`) }
    answers['datiLoopVisoreMobile.json'] = () => stale
    await startAt(`2025-12-02T${time}`)
    requests = []
    await pass(MINUTE, 100)
    expect(countRequests()['datiLoopVisoreMobile.json']).toBe(perMinute)
  })
})

// From a cut connection to an answer that claims success but has fields of the wrong type.
it.each([
  ['no connection', null],
  ['a text', '<html>'],
  ['a refusal', { esito: 'KO', messaggio: 'ERRORE' }],
  ['missing fields', { esito: 'OK' }],
  [
    'wrong types',
    {
      esito: 'OK',
      secondiProssimaRaccoltaFrequente: '12',
      orarioInizioEstrazione: {},
      primaRiga: 1,
      raccolteFrequenti: {},
    },
  ],
])('survives %s: hidden, without a flood, and back with the next good answer', async (_, bad) => {
  expectConsole('warn', /COUNTDOWN-FREQUENTE/)
  expectConsole('warn', /5eMARBO/)
  expectConsole('warn', /EXTRACTION-MARBO/)
  // Good answers come first, so the bad ones meet models already in use, and their ten minutes
  // include the start of the draw at 13:00.
  await startAt('2025-12-02T12:59:30')
  answers = Object.fromEntries(Object.keys(answers).map((file) => [file, () => bad]))
  requests = []
  await pass(10 * MINUTE)
  const { COUNTDOWN_FREQUENTE, NEXT_EXTRACTION_CINQUEEMARBO, NEXT_EXTRACTION_MARBO } = store
  // The same objects are checked again after the recovery, so the controllers must change them in
  // place, not replace them.
  const models = [COUNTDOWN_FREQUENTE, NEXT_EXTRACTION_CINQUEEMARBO, NEXT_EXTRACTION_MARBO]
  expect(models.map(({ visible }) => visible)).toEqual([false, false, false])
  // On average over the ten minutes, all files together.
  expect(requests.length / 10).toBeLessThan(25)

  answers = usualAnswers()
  await pass(30 * SECOND)
  expect(models.map(({ visible }) => visible)).toEqual([true, true, true])
})

describe('requests for draw data', () => {
  // Imported at the call, to get the instance that belongs to the current test. No session is
  // started here: these requests work without one.
  const ask = async (
    request: 'viewEmit_getMARBODaysMothExtraction' | 'viewEmit_getMARBOLastExtraction',
  ) => (await import('./draws/serveDrawData')).askDrawData(request, { mese: 12, anno: 2025 })

  it('are answered with the useful part', async () => {
    answers['calendarioMensile.json'] = () => ({ esito: 'OK', messaggio: null, giorni: [2, 4] })
    expect(await ask('viewEmit_getMARBODaysMothExtraction')).toEqual([2, 4])
    expect(requests).toEqual([{ file: 'calendarioMensile.json', body: { mese: 12, anno: 2025 } }])
  })

  // A message counts as a failure even beside `esito: 'OK'` and a filled list.
  it('fail with the request, and when a message comes in place of the data', async () => {
    answers['calendarioMensile.json'] = () => ({ esito: 'OK', messaggio: 'CHIUSO', giorni: [2] })
    await expect(ask('viewEmit_getMARBODaysMothExtraction')).rejects.toThrow('a message came')
    vi.stubGlobal('fetch', () => Promise.reject(new TypeError()))
    await expect(ask('viewEmit_getMARBOLastExtraction')).rejects.toThrow('Network error')
  })
})
