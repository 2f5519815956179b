/*
 * Runs verifyReceipt from the first request to the finished answer against canned network replies,
 * so the readers, the message lookup and the scan log are exercised together. The tests hand their
 * replies to a shared helper, await the outcome and, where it matters, look at the requests that
 * went out. A QR code takes two replies, first the outcome and then the draw; a bar code takes
 * one. The clock and the stored device id are set before each test because the log record carries
 * both.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { expectConsole } from '@/testing/expectConsole'
import { CUT, replaceNetwork } from '@/testing/gameNetwork'
import type { ReceiptVerifyResponse } from './receiptAnswer'
import { gameKeyOf } from './receiptGames'
import { scanLogInputs } from '../scanLog'
import { PLAYS } from '../testing'
import { verifyReceipt, type ReceiptCode, type VerificationRules } from './verifyReceipt'

/**
 * The prefix fills positions 0 to 7, so substring(8, 25) yields the 17 digits "12345678901234567"
 * that the tests expect as codeNumber.
 */
const QR_TEXT = 'BRIVANA-1234567890123456789012'
const QR_CODE: ReceiptCode = { typeScan: 'QRCODE', code: QR_TEXT }
const BAR_CODE: ReceiptCode = { typeScan: 'BARCODE', code: 'A1', tipoModalita: 'DIECI_MARBO' }
const LOST = { esito: 'OK', messaggio: 'PERDENTE', tipo: 'MARBO' }
const SERVICE_DOWN = 'Servizio non disponibile.'
const entry = (icon: string) => ({ testoGrande: icon, testoPiccolo: '', icon })

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2024-01-05T14:03:22+01:00') })
  localStorage.setItem(ZEVO_CONFIGURATIONS.nameSaveDeviceID, 'ZEVO_uuid-ZEVO')
})
afterEach(() => localStorage.clear())

/**
 * Later entries win: a test's own "/log" reply replaces the empty one, and its rules replace the
 * defaults. The outcome is returned as a promise, so the caller must await it before looking at
 * the requests.
 */
function verify(receipt: ReceiptCode, answers: object, rules: Partial<VerificationRules> = {}) {
  const requests = replaceNetwork({ '/log': {}, ...answers })
  const outcome = verifyReceipt(receipt, {
    gameKeyOf,
    deepLinksMap: {},
    messages: {
      '10EMARBO': { KW14: entry('vincente'), BARCODE: entry('ops') },
      '10EMARBO_MULTIBET': { KW14: entry('attesa') },
    },
    scanLog: { inputs: scanLogInputs(), channel: 'brivana', address: 'https://a.it/log' },
    ...rules,
  })
  return { outcome, requests }
}

/**
 * The null overtime list must come out as an empty one. The draw stands under "estrazioni10EMARBO"
 * while the multibet list is empty, so the result shows which game name was used for the lookup.
 */
const DRAW = { numeriEstratti: [1, 2], numeriEstrattiOvertime: null, progressivoGiornaliero: 9 }
const DRAW_ANSWER = {
  codice: 'KW14',
  tipo: '10EMARBO_MULTIBET',
  '10EMARBO_MULTIBET': { ricevitoria: 'RM1' },
  estrazioni10EMARBO: [DRAW],
  estrazioni10EMARBO_MULTIBET: [],
}

// The first reply has a null point of sale and a message of its own. The former is filled with
// "RM1" from the second reply's play; the latter must give way to the operator's entry for KW14.
it('completes the answer about a QR code with the draw, and reports it', async () => {
  const { outcome, requests } = verify(QR_CODE, {
    '/verifica/qrcode': {
      esito: 'OK',
      messaggio: 'VINCENTE',
      tipo: '10EMARBO_MULTIBET',
      vincita: { importoVincita: 500, ricevitoria: null },
      '10EMARBO_MULTIBET': PLAYS['10EMARBO_MULTIBET'],
      message: { testoGrande: 'not from here' },
    },
    '/verificaVincita/qrcode': DRAW_ANSWER,
  })
  expect(await outcome).toMatchObject({
    gameResult: {
      typeScan: 'QRCODE',
      codeNumber: '12345678901234567',
      codice: 'KW14',
      message: entry('vincente'),
      icon: 'vincente',
      dataExtraction: { ...DRAW, numeriEstrattiOvertime: [] },
      '10EMARBO_MULTIBET': PLAYS['10EMARBO_MULTIBET'],
    },
    qrCodeResult: { resp: DRAW_ANSWER, qrCode: QR_TEXT },
  })
  // Only the first "ZEVO" is cut from the stored id, so "ZEVO_uuid-ZEVO" becomes "_uuid-ZEVO"
  // behind the milliseconds. The row list is compared in order, and the DEVICEID row keeps the id
  // whole.
  const [log] = requests('/log')
  expect(log!.body).toEqual({
    deviceId: `${Date.now()}_uuid-ZEVO`,
    rowList: Object.entries({
      OS: 'app',
      SERVICE: 'app_zevo',
      CHANNEL: 'brivana',
      DEVICEID: 'ZEVO_uuid-ZEVO',
      CODICEBIGLIETTO: '12345678901234567',
      DATAORASCANSIONE: '05-GEN-24 14:03:22',
      TIPOGIOCO: '10EMARBO_MULTIBET',
      RICEVITORIA: 'RM1',
      RESULTCODE: 'KW14',
      RESULTDESCRIPTION: 'VINCENTE',
    }).map(([key, value]) => ({ key, value })),
    callingSystem: 'QRCODE',
  })
})

it('asks about a bar code once, and does without its report', async () => {
  expectConsole('warn', /scan log cannot be posted/)
  const answer = { ...LOST, tipo: '10EMARBO' }
  const { outcome, requests } = verify(BAR_CODE, { '/verifica/barcode': answer, '/log': CUT })
  expect(await outcome).toMatchObject({
    gameResult: { codice: 'BARCODE', codeNumber: 'A1', icon: 'ops', dataExtraction: [] },
  })
  // One body proves that no second request followed the bar code's.
  expect(requests('/serviziFE/').map(({ body }) => body)).toEqual([
    { tipoModalita: 'DIECI_MARBO', numeroScontrino: 'A1' },
  ])
  // Without a second reply the result code is the scan type itself, which is also the key that
  // finds the "ops" entry; an absent point of sale is logged as 0.
  const rows = [
    { key: 'RICEVITORIA', value: 0 },
    { key: 'RESULTCODE', value: 'BARCODE' },
  ]
  expect(requests('/log')).toMatchObject([
    { body: { callingSystem: 'BARCODE', rowList: expect.arrayContaining(rows) as unknown } },
  ])
})

// The early return skips the completing step: codeNumber stays the whole QR text, nothing is
// logged and there is no qrCodeResult to save. The message inside the first reply must not leak
// through either.
it('tells the outcome without the draw when only the second answer is lost', async () => {
  const { outcome, requests } = verify(QR_CODE, {
    '/verifica/qrcode': { ...LOST, messaggio: 'VINCENTE', message: entry('perdente') },
    '/verificaVincita/qrcode': CUT,
  })
  const { gameResult, ...others } = (await outcome) as { gameResult: object }
  expect(gameResult).toMatchObject({ messaggio: 'VINCENTE', codice: 'QRCODE', codeNumber: QR_TEXT })
  expect(gameResult).not.toHaveProperty('message')
  expect(others).toEqual({})
  expect(requests('/log')).toEqual([])
})

// The second reply is consulted only while the first prize is 0 or absent. A win without an
// amount, or an amount such as "5,00", gives NaN rather than 0, so that an unreadable prize is not
// taken for none. A bare number in place of the record counts as the amount.
it.each([
  [{ vincita: { importoVincita: 0 } }, { vincita: { importoVincita: 500 } }, 500],
  [{}, { vincita: { importoVincita: 500 } }, 500],
  [{}, { messaggio: 'VINCENTE' }, NaN],
  [{}, { vincita: { importoVincita: '5,00' } }, NaN],
  [{ vincita: 500 }, {}, 500],
  [{}, {}, 0],
])('finds the prize in %j and %j', async (first, second, importoVincita) => {
  const { outcome } = verify(QR_CODE, {
    '/verifica/qrcode': { ...LOST, ...first },
    '/verificaVincita/qrcode': { ...DRAW_ANSWER, ...second },
  })
  expect(await outcome).toMatchObject({ gameResult: { vincita: { importoVincita } } })
})

// With names left as they are, the multibet has its own message entry, "attesa", and its own list
// of draws, which is empty here.
it('names games as the older section does', async () => {
  const rules = { gameKeyOf: (tipo: string) => tipo }
  const answers = {
    '/verifica/qrcode': { ...LOST, tipo: '10EMARBO_MULTIBET' },
    '/verificaVincita/qrcode': DRAW_ANSWER,
  }
  expect(await verify(QR_CODE, answers, rules).outcome).toMatchObject({
    gameResult: { icon: 'attesa', dataExtraction: [] },
  })
})

const DISABLED = {
  scansionaRicevuta: {
    disabled_MARBO: { state: 1, disableChannel: ['APP'], disableUnderVersion: 99 },
  },
}
// "constructor" is a name that plain objects inherit, so a message lookup that ignored ownership
// would find a function instead of falling back to the general text.
it.each([
  ['no outcome', { ...LOST, esito: 'KO', messaggio: 'ERRORE_SCONTRINO_NULLO' }, /^Il formato/],
  ['an unknown refusal', { esito: 'KO', messaggio: 'constructor' }, SERVICE_DOWN],
  ['a word for a cover without an end', { esito: 'KO', messaggio: 'LOADING' }, SERVICE_DOWN],
  ['an outcome without its word', { ...LOST, messaggio: null }, SERVICE_DOWN],
  ['an outcome without its game', { ...LOST, tipo: undefined }, SERVICE_DOWN],
  ['an answer that is none', [LOST], SERVICE_DOWN],
  ['text', '<html>', SERVICE_DOWN],
  ['nothing', CUT, SERVICE_DOWN],
  ['an outcome of a game that is switched off', LOST, /in manutenzione/],
])('has a message, and no outcome, for %s', async (_case, answer, text) => {
  // Compared by identity: the rows that spread LOST are new objects, so only the last one meets
  // the switched-off game.
  const { outcome, requests } = verify(
    QR_CODE,
    { '/verifica/qrcode': answer },
    { deepLinksMap: answer === LOST ? DISABLED : {} },
  )
  const { message, ...others } = (await outcome) as { message: { desc: string } }
  expect(message.desc).toMatch(text)
  expect(others).toEqual({})
  expect(requests('/log')).toEqual([])
})

it('takes a play that cannot be read for none, and keeps the outcome', async () => {
  for (const [tipo, play] of [
    ['MARBO', 'non disponibile'],
    ['MARBO', { ...PLAYS.MARBO, poste: null }],
    ['MARBO', { ...PLAYS.MARBO, ruote: [{}] }],
    ['MARBO', { ...PLAYS.MARBO, simbomarbiGiocati: {} }],
    ['10EMARBO_MULTIBET', { elencoGiocateSingole: [null] }],
    ['DORABELLA', {}],
    ['DORABELLA', { ...PLAYS.DORABELLA, cinquine: [null] }],
    ['esito', LOST],
  ] as const) {
    // The "esito" row makes the game's name collide with a field of the answer, so the play would
    // overwrite the outcome; "OK" is therefore written last.
    const answer = { ...LOST, messaggio: 'VINCENTE', tipo, [tipo]: play, esito: 'OK' }
    const { gameResult } = (await verify(BAR_CODE, { '/barcode': answer }).outcome) as {
      gameResult: object
    }
    expect(gameResult).toMatchObject({ esito: 'OK', messaggio: 'VINCENTE', tipo })
    // In the "esito" row that property is the outcome itself and has to stay.
    if (tipo !== 'esito') expect(gameResult).not.toHaveProperty(tipo)
  }
  // Damage to the date or the receipt number costs only that field, whereas the plays above are
  // dropped whole. A negative prize counts as unreadable, hence NaN.
  const MARBO = { ...PLAYS.MARBO, dataEstrazione: 'domani', scontrino: {} }
  const damaged = { ...LOST, MARBO, vincita: { importoVincita: -5 } }
  const { gameResult } = (await verify(BAR_CODE, { '/barcode': damaged }).outcome) as {
    gameResult: ReceiptVerifyResponse
  }
  expect(gameResult.MARBO).toEqual({ ...MARBO, dataEstrazione: '', scontrino: undefined })
  expect(gameResult.vincita?.importoVincita).toBeNaN()
})
