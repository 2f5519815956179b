/*
 * Gives the ticket tests a stopped clock, a stubbed `fetch`, services whose cycles get stopped,
 * and ready-made receipts and slips. A test calls `pretendServer` first, because `settle` and
 * `initialised` advance the fake timers that it installs; then it fills `answers`, builds a
 * service and passes it through `initialised`. The services built here leave their cycle in the
 * shared `started` list, which `stopServices` empties. The builders at the end take partial
 * objects whose members replace the defaults.
 */
import { onTestFinished, vi } from 'vitest'
import { toDateTime } from '@/core/dates/dateTime'
import { http__Request } from '@/core/http/httpRequest'
import { CLIENT, type PlatformSession } from '@/core/store'
import { OnlineTicketsService } from './online/OnlineTicketsService'
import type { SaveRequest } from './online/OnlineTicketFactory'
import { ScanTicketsService } from './scan/ScanTicketsService'

export const ms = (romeTime: string) => toDateTime(romeTime).toMillis()
export const setTime = (romeTime: string) => vi.setSystemTime(ms(romeTime))

/** Lets everything end that waits for no timer. */
export const settle = () => vi.advanceTimersByTimeAsync(0)

/** Stops the clock on 1 May at noon, for the device and for a server that answers by file name. */
export function pretendServer() {
  vi.useFakeTimers({ now: ms('2026-05-01T12:00') })
  const answers: Record<string, unknown> = {}
  const requests: { file: string; body: unknown; referer?: string }[] = []
  // `answers` is read anew at each request, so a test can change what the server says while a
  // service is running. The stub returns a plain object, which `await` accepts as well as a
  // promise.
  vi.stubGlobal('fetch', (address: string, sent: { body?: string; headers: never }) => {
    const file = new URL(address).pathname.split('/').at(-1) ?? ''
    const body: unknown = sent.body && JSON.parse(sent.body)
    // Recorded before the answer is looked up, so `asked` also finds the requests that fail.
    requests.push({ file, body, referer: sent.headers['ZEVOReferer'] })
    // The time is a default that an entry of the same name in `answers` replaces. A file without
    // an entry gets status 500, while an entry of `null` still counts as an answer with 200.
    const answer = { 'timestamp.do': Date.now(), ...answers }[file]
    const ok = answer !== undefined
    return { ok, status: ok ? 200 : 500, text: () => JSON.stringify(answer) }
  })
  return { answers, asked: (name: string) => requests.filter(({ file }) => file.includes(name)) }
}

function stoppedAtEnd<Service extends { cycle: { stop(): void } }>(service: Service): Service {
  started.push(service.cycle)
  return service
}

const started: { stop(): void }[] = []

/** For `afterEach`. */
export function stopServices(): void {
  // `splice(0)` empties the list as it hands it over, so a later call doesn't stop the same cycles
  // again.
  for (const cycle of started.splice(0)) cycle.stop()
}

export const newScanService = () => stoppedAtEnd(new ScanTicketsService('ZEVO_1', http__Request))
export const newOnlineService = () =>
  stoppedAtEnd(new OnlineTicketsService('ZEVO_1', http__Request))

export async function initialised<Service extends { init(document: object): Promise<void> }>(
  service: Service,
  configuration = {},
): Promise<Service> {
  await service.init(configuration)
  // The first `settle` lets the work begun by `init` get as far as its dynamic imports, the second
  // runs what goes on once these have loaded.
  await settle()
  await vi.dynamicImportSettled() // the first cycle may be waiting for its passes
  await settle()
  return service
}

export function logIn(idContoGioco: string, vendorId = '1001'): void {
  const stateClient = { idContoGioco, vendorId, token: 'T' } as PlatformSession
  Object.assign(CLIENT, { logged: true, stateClient })
  // `CLIENT` is shared by the whole module graph, so the login is undone when the running test
  // finishes.
  onTestFinished(() => void Object.assign(CLIENT, { logged: false, stateClient: null }))
}

export function fillStorage() {
  // Only writing fails; what is stored can still be read. The spy is returned so that the caller
  // can inspect or restore it.
  return vi.spyOn(localStorage, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
}

const PLAYS = {
  MARBO: { numeri: [7, 21], ruota: ['ROMA'], poste: { AMBO: 100 }, numConcorsi: 1, numMultiple: 1 },
  '10EMARBO': { numeri: [3, 9], importoBase: 100, tipoGiocata: 'FREQUENTE', progEstrFreq: 99 },
  '10EMARBO_MULTIBET': { tipoGiocata: 'FREQUENTE', progEstrFreq: 99, importoTotale: 400 },
  DORABELLA: { tipoModalita: 'CLASSICA', numeri: [1, 2, 3, 4, 5], importoTotale: 100 },
}

/** An answer of the verification service about a receipt of 1 May. */
export function receipt(tipo: keyof typeof PLAYS, play = {}, codice: string | number = 'ATTESA') {
  // Later spreads win: `receipt('MARBO', { numConcorsi: 3 })` keeps the numbers 7 and 21 but has
  // three draws. The play then stands under a member named after its `tipo`.
  const whole = { scontrino: 'S-1', dataEstrazione: '20260501', ...PLAYS[tipo], ...play }
  return { esito: 'OK', messaggio: 'X', codice, tipo, vincita: {}, [tipo]: whole }
}

/** A slip of account 7, bought on 1 May: by default for that evening's Marbo draw. */
export function slip(idSchedina: string, card = {}, combinations = {}): SaveRequest {
  const purchase = { esito: 'OK', messaggio: null, data: ms('2026-05-01T11:00'), idSchedina }
  const account = { contoGioco: '7', ricevitoria: 1001 }
  const play = { tipoGioco: 'MARBO', tipoGiocoImp: 'Marbo', concorsoFinale: 20260501 }
  return {
    detail: {
      card: { ...purchase, ...account, ...play, importoTotale: 300, ...card },
      combinations,
    },
    options: { concorsiMarbo: ['20260501', '20260502', '20260505'].map((codice) => ({ codice })) },
    type: 'gameFlow',
  }
}

export function tenMarboSlip(idSchedina: string, estrazioni: Record<string, object>): SaveRequest {
  const plays = Object.entries(estrazioni).map(([tipoGiocata, draws]) => ({
    tipoGiocata,
    selezionata: true,
    ...draws,
  }))
  // The card holds the plays by name and the combinations hold them as a list, both made of the
  // same objects. `draws` is spread last above, so it can also set `selezionata` to false.
  const chosen = Object.fromEntries(plays.map((play) => [play.tipoGiocata, play]))
  return slip(idSchedina, { tipoGioco: 'DIECI_E_MARBO', estrazioni: chosen }, { giocate: plays })
}

/** Five-minute draws of 1 May that end with the given number. */
export function fiveMinuteRun(last: number, numeroAbbonamenti = 1) {
  // The run counts back from its last draw, both ends included: `fiveMinuteRun(150, 3)` covers 148
  // to 150. `last` must be at least `numeroAbbonamenti`, or the first number falls below 1.
  return {
    numeroAbbonamenti,
    codiceConcorsoIniziale: 20260501,
    codiceConcorsoFinale: 20260501,
    progressivoGiornalieroInizio: last - numeroAbbonamenti + 1,
    progressivoGiornalieroFine: last,
  }
}
