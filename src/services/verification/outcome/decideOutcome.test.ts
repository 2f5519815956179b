/*
 * Checks how the answer to a scanned receipt is read as won, lost, open or an error, and which
 * title, sound, line and play follow from it. Most answers are built by receiptAnswer and go
 * through decideOutcome, whose result then feeds the functions for texts and sound. Cases that
 * depend on the time set the server's time in appState, which is shared and therefore set back to
 * null after each test.
 */
import { afterEach, expect, it } from 'vitest'
import { appState } from '@/appState'
import { toDateTime } from '@/core/dates/dateTime'
import { decideOutcome, shownPlay, soundOf } from './decideOutcome'
import { findHeaderText, outcomeLine } from './headerTexts'
import type { ReceiptGame, ScanType } from '../receipt/receiptAnswer'
import { receiptAnswer } from '../testing'

afterEach(() => void (appState.timeStampServer = null))

const OPS = 'Ops! Esito non disponibile'
const MAYBE = 'Giocata non vincente o estrazioni in corso'
const LOST = 'Peccato, questa volta non hai vinto'
/**
 * An undefined title is not checked, whereas an undefined error or sound means that there must be
 * none. A word has to match exactly: "perdente" in small letters and the inherited name
 * "constructor" both end as CASE_1.
 */
const OUTCOMES: [
  word: string,
  scan: ScanType,
  hasPlay: boolean,
  error: string | undefined,
  title: string | undefined,
  sound: string | undefined,
][] = [
  ['VINCENTE', 'BARCODE', true, undefined, undefined, 'win'],
  ['VINCENTE', 'QRCODE', false, undefined, undefined, 'win'],
  ['PERDENTE', 'QRCODE', true, undefined, LOST, 'lose'],
  ['PERDENTE', 'BARCODE', false, undefined, LOST, 'lose'],
  ['ERRORE_CONCORSO_NON_ESTRATTO', 'QRCODE', true, undefined, OPS, undefined],
  ['ERRORE_CONCORSO_NON_ESTRATTO', 'BARCODE', true, undefined, OPS, undefined],
  ['ERRORE_CONCORSO_NON_ESTRATTO', 'BARCODE', false, 'CASE_3', OPS, undefined],
  ['ERRORE_INDETERMINABILE', 'BARCODE', true, undefined, OPS, undefined],
  ['ERRORE_INDETERMINABILE', 'BARCODE', false, undefined, OPS, undefined],
  ['ERRORE_INDETERMINABILE', 'QRCODE', true, undefined, OPS, undefined],
  ['ERRORE_INDETERMINABILE', 'QRCODE', false, undefined, OPS, undefined],
  ['ERRORE_SCONTRINO_VECCHIO', 'BARCODE', true, 'CASE_2_BARCODE', OPS, undefined],
  ['ERRORE_SCONTRINO_VECCHIO', 'QRCODE', false, 'CASE_2_QRCODE', OPS, undefined],
  ['ERRORE_SCONTRINO_ERRATO', 'QRCODE', true, 'CASE_1', OPS, undefined],
  ['perdente', 'BARCODE', true, 'CASE_1', OPS, undefined],
  ['constructor', 'QRCODE', false, 'CASE_1', OPS, undefined],
  ['', 'BARCODE', false, 'CASE_1', OPS, undefined],
]

it.each(OUTCOMES)(
  'reads %j of a %s, with its play: %s',
  (word, scan, hasPlay, error, title, sound) => {
    const receipt = decideOutcome(receiptAnswer(word, 'MARBO', scan, hasPlay ? {} : null))
    expect(receipt.errorState).toBe(error)
    expect(soundOf(receipt.resultGameObj)).toBe(sound)
    if (title) expect(findHeaderText(receipt).title.join(' ')).toBe(title)
    // An error state hides the play even when the answer has one.
    expect(shownPlay(receipt).marbo !== undefined).toBe(hasPlay && !error)
    const line = { win: 'Ritira la vincita in ricevitoria!', lose: 'Tenta ancora la fortuna!' }
    // The line stands in for a missing play: with a play it is empty, and without one it follows
    // the sound, or is empty when there is none.
    expect(outcomeLine(receipt)).toBe(hasPlay ? '' : (line[sound as keyof typeof line] ?? ''))
  },
)

const NOT_DRAWN = /^L’estrazione non è ancora avvenuta ricontrolla/
const DORABELLA_DRAW = { numeriEstratti: [9], numeriOvertime: [] }
const FIVE_MINUTES = { numeroAbbonamenti: 3 }

// Some rows lie close around the first draw: for the same 10EMARBO play, 08:14 is still before it
// and 08:16 after it. Once it is over, the title changes from OPS to MAYBE, also for a play with
// several draws. The last column replaces draw data of the answer.
it.each<[string, ReceiptGame, string, object?, object?]>([
  ['before', 'MARBO', '2026-05-05T19:59'],
  ['before', 'DORABELLA', '2026-05-05T12:59', { numConcorsi: 4 }],
  ['before', '10EMARBO', '2026-05-05T08:14', FIVE_MINUTES],
  ['after', '10EMARBO', '2026-05-05T08:16', FIVE_MINUTES],
  ['after', '10EMARBO', '2026-05-06T00:01', { tipoGiocata: 'MARBO', numeroAbbonamenti: 2 }],
  ['after', 'MARBO', '2026-05-05T21:00', { numConcorsi: 3 }, { estrazioneMarbo: [] }],
  ['after', 'DORABELLA', '2026-05-05T13:31', {}, DORABELLA_DRAW],
])('%s the first draw of a %s receipt: %s %j', (moment, tipo, now, play, draw) => {
  appState.timeStampServer = toDateTime(now)
  for (const scan of ['QRCODE', 'BARCODE'] as const) {
    const answer = receiptAnswer('ERRORE_CONCORSO_NON_ESTRATTO', tipo, scan, play)
    const { title, lines } = findHeaderText(decideOutcome({ ...answer, ...draw }))
    expect(title.join(' ')).toBe(moment === 'before' ? OPS : MAYBE)
    expect(NOT_DRAWN.test(lines!.join(' '))).toBe(moment === 'before')
  }
})

const entry = (icon: string, esitoKey?: string) => ({
  message: { testoGrande: 'Testo', testoPiccolo: '', icon, esitoKey },
})
const prize = (importoVincita: number, vincitaSpeciale = false) => ({
  vincita: { importoVincita, vincitaSpeciale, ricevitoria: null },
})

// Each row sets something beside the word that disagrees with it: a prize, even a special one of 0
// or one of NaN, an icon, an esitoKey or a second word. Neither side is believed: the title falls
// back to OPS, and message and sound are left out.
it.each<[string, ScanType, object]>([
  ['PERDENTE', 'BARCODE', prize(500_000)],
  ['PERDENTE', 'QRCODE', { ...prize(500_000), ...entry('perdente') }],
  ['PERDENTE', 'QRCODE', prize(0, true)],
  ['PERDENTE', 'QRCODE', prize(NaN)],
  ['ERRORE_INDETERMINABILE', 'BARCODE', prize(5)],
  ['ERRORE_CONCORSO_NON_ESTRATTO', 'QRCODE', prize(5)],
  ['PERDENTE', 'QRCODE', entry('vincente')],
  ['VINCENTE', 'QRCODE', entry('attenzione', 'PERDENTE')],
  ['VINCENTE', 'QRCODE', { secondWord: 'PERDENTE' }],
])('takes %s of a %s for no outcome beside %j', (word, scan, contradiction) => {
  for (const tipo of ['MARBO', 'DORABELLA'] as const) {
    const receipt = decideOutcome({ ...receiptAnswer(word, tipo, scan), ...contradiction })
    expect(findHeaderText(receipt).title).toEqual([OPS])
    expect(receipt.resultGameObj.message).toBeUndefined()
    expect(soundOf(receipt.resultGameObj)).toBeUndefined()
  }
})

it('warns that a play read by its bar code may still win, in every game', () => {
  // One minute into the day after dataEstrazione, so the day of the draw is over.
  appState.timeStampServer = toDateTime('2026-05-06T00:01')
  for (const tipo of ['MARBO', 'MARBOPIU', '10EMARBO', '10EMARBO_MULTIBET', 'DORABELLA'] as const) {
    for (const word of ['PERDENTE', 'ERRORE_INDETERMINABILE']) {
      const play = { dataEstrazione: 20260505 }
      const receipt = decideOutcome(receiptAnswer(word, tipo, 'BARCODE', play))
      expect(findHeaderText(receipt).lead).toBe('La tua giocata potrebbe non essere vincente')
    }
  }
})

it("hears the outcome in the operator's entry for a result code, not in that for all bar codes", () => {
  const message = { testoGrande: '', testoPiccolo: '', icon: '', esitoKey: 'PERDENTE' }
  // "X" is no known outcome, so only the entry can give a sound, and it may do so for a QRCODE
  // alone.
  const read = (scan: ScanType) => ({ ...receiptAnswer('X', 'MARBO', scan), message })
  expect(soundOf(read('QRCODE'))).toBe('lose')
  expect(soundOf(read('BARCODE'))).toBeUndefined()
  // A known word in messaggio outweighs the entry when soundOf is called without decideOutcome
  // before it.
  expect(soundOf({ ...read('QRCODE'), messaggio: 'VINCENTE' })).toBe('win')
})
