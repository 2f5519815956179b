// @vitest-environment node
import { expect, it } from 'vitest'
import { Operator } from '../Operator'
import type { OperatorRequest } from '../OperatorRequest'
import { RECEIPT_CODES } from '../tickets/PaperReceipts'
import { ticketService } from './ticketService'

/**
 * Each test starts its own operator, so moving the clock in one can't disturb another.
 */
function start() {
  const operator = new Operator([ticketService])
  operator.clock.set('2026-05-05T14:02') // a Tuesday: Marbo is drawn at 20:00
  const ask = (method: string, path: string, request: Partial<OperatorRequest>) =>
    operator.site.find(method, `/serviziFE/${path}`)?.handler(request as OperatorRequest)
  const verify = (qrCode: string) =>
    ask('POST', 'verificaVincita/qrcode.json', { fields: { qrCode } })
  return { operator, ask, verify }
}

// The columns are the receipt, the key of its game in the answer, the day and the Rome time of the
// last draw, then the code and net win expected from that moment on.
it.each([
  ['MARBO-ATTESA', 'MARBO', '20260505', '2026-05-05T20:00', 'GENERIC_1', 115_000],
  ['10E-ATTESA', '10EMARBO', '20260505', '2026-05-05T14:05', 'KW77', 0],
  ['10E-SERIE', '10EMARBO', '20260505', '2026-05-05T14:15', 'KW77', 0],
  ['DORA-GIORNO', 'DORABELLA', '20260506', '2026-05-06T13:00', 'CW75', 4_600],
])('keeps the outcome of %s back until its last draw', (id, tipo, day, drawAt, codice, net) => {
  const { operator, verify } = start()
  const answer = (codice: string, importoVincitaNetto: number) => ({
    codice,
    vincita: { importoVincitaNetto },
    [tipo]: { scontrino: id, dataEstrazione: day },
  })
  expect(verify(`BRIVANA-${id}`)).toMatchObject(answer('ATTESA', 0))
  // The offset is that of Rome in summer. Half a minute before the draw, 19:59:30 for a draw at
  // 20:00, the outcome must still be held back.
  operator.clock.set(Date.parse(`${drawAt}+02:00`) - 30_000)
  expect(verify(`BRIVANA-${id}`)).toMatchObject(answer('ATTESA', 0))
  // The moment of the draw itself already counts as drawn.
  operator.clock.set(drawAt)
  expect(verify(`BRIVANA-${id}`)).toMatchObject(answer(codice, net))
})

it('answers for past draws at once, and knows no other receipt', () => {
  const { verify } = start()
  // The gross and the net win differ, 272 against 250, so mixing them up would fail here.
  expect(verify('BRIVANA-MARBO-VINCE')).toMatchObject({
    messaggio: 'VINCENTE',
    codice: 0,
    vincita: { importoVincita: 272, importoVincitaNetto: 250 },
  })
  expect(verify('BRIVANA-10E-MULTI')).toMatchObject({ vincita: { vincitaSpeciale: true } })
  for (const text of ['MARBO-VINCE', 'BRIVANA-constructor']) {
    // The first text lacks the prefix; the second names a property that plain objects inherit,
    // which a careless lookup by key would find.
    expect(verify(text)).toEqual({ esito: 'KO', messaggio: 'ERRORE_SCONTRINO_ERRATO' })
  }
})

const DAY_MS = 86_400_000
it('judges a code as long as it may, and a number only for its own game', () => {
  const { operator, ask } = start()
  const byQrCode = (id: string) =>
    ask('POST', 'verifica/qrcode/app/v3.json', { fields: { qrCode: `BRIVANA-${id}` } })
  const byNumber = (id: string, tipoModalita = 'MARBO') => {
    // An unknown id sends X, which stands for a number that no receipt has.
    const numeroScontrino = RECEIPT_CODES.find((code) => code.id === id)?.number ?? 'X'
    const fields = { tipoModalita, numeroScontrino }
    return ask('POST', 'verifica/barcode/app/v3.json', { fields })
  }

  expect(byQrCode('MARBO-ATTESA')).toMatchObject({
    messaggio: 'ERRORE_CONCORSO_NON_ESTRATTO',
    vincita: { importoVincita: 0, ricevitoria: null },
    MARBO: { scontrino: 'MARBO-ATTESA' },
  })
  // Before the draw the numbers must be absent altogether, not empty.
  expect(byQrCode('MARBO-ATTESA')).not.toHaveProperty('estrazioneMarbo')
  expect(byNumber('MARBO-VINCE')).toMatchObject({
    messaggio: 'VINCENTE',
    estrazioneMarbo: expect.objectContaining({ length: 11 }) as unknown,
  })
  // A real number asked for under the wrong game must look the same as a number that doesn't
  // exist.
  for (const answer of [byNumber('MARBO-VINCE', 'DIECI_MARBO'), byNumber('none', 'DIECI_MARBO')]) {
    expect(answer).toMatchObject({ messaggio: 'ERRORE_SCONTRINO_ERRATO', tipo: '10EMARBO' })
    expect(answer).not.toHaveProperty('10EMARBO')
  }

  // Eleven days on, the number has expired while the QR code of the same receipt is still judged.
  operator.clock.set(operator.clock.now() + 11 * DAY_MS)
  expect(byNumber('MARBO-VINCE')).toMatchObject({ messaggio: 'ERRORE_SCONTRINO_VECCHIO' })
  expect(byQrCode('MARBO-VINCE')).toMatchObject({ messaggio: 'VINCENTE' })
  // Together with the eleven days this makes 61, past the life of the code too.
  operator.clock.set(operator.clock.now() + 50 * DAY_MS)
  expect(byQrCode('MARBO-VINCE')).toMatchObject({ messaggio: 'ERRORE_SCONTRINO_VECCHIO' })
  // An unknown code gets another message here than from verify, which answers
  // ERRORE_SCONTRINO_ERRATO.
  expect(byQrCode('none')).toEqual({ esito: 'KO', messaggio: 'ERRORE_SCONTRINO_NULLO' })
})

it('gives a backup only to the session of its account', () => {
  const { operator, ask } = start()
  // The account number and retailer in the query are set apart from those in the header, so that a
  // test can make them disagree.
  const restore = (username: string, contoGioco: string, idRivenditore = '1001') => {
    const account = operator.accounts.find(username, 'Prova123')!
    const { token } = operator.accounts.openSession(account, 'ZEVO')!
    const zevoreferer = `h?idRivenditore=1001::a&token=${token}&idContoGioco=${account.id}`
    const request = { headers: { zevoreferer }, query: { contoGioco, idRivenditore } }
    return ask('GET', 'onlineTickets/restoreArchive.json', request)
  }

  // Marco's session asks for the account that giulia's session may read below.
  expect(restore('marco', '555001')).toMatchObject({ esito: 'KO' })
  // The account is right, but the query names another retailer than the header.
  expect(restore('giulia', '555001', '1000')).toMatchObject({ esito: 'KO' })
  // An account without slips is still authorised and gets an empty list, not a refusal.
  expect(restore('marco', '555002')).toMatchObject({ esito: 'OK', scontrini: [] })
  // Objects are compared in part, but arrays must agree in length and order, so this asserts
  // exactly four slips. The draw date is midnight in Rome, in milliseconds.
  expect(restore('giulia', '555001')).toMatchObject({
    scontrini: [
      { tipo: 'DORABELLA', scontrini: [{ progGiornaliero: 1 }] },
      {
        idSchedina: 'MRB-0911-2046',
        tipo: 'MARBOPIU',
        contoGioco: '555001',
        idRivenditore: '1001',
        scontrini: [{ dataConcorso: Date.parse('2026-05-05T00:00+02:00') }],
      },
      { scontrini: [{ tipoGiocata: 'IMMEDIATA' }] },
      { scontrini: [{ tipoGiocata: 'FREQUENTE', progGiornaliero: 156 }] },
    ],
  })
})
