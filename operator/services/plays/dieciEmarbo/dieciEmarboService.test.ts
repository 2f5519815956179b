// @vitest-environment node
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { Operator } from '../../../Operator'
import { controlService } from '../../controlService'
import { visitFolder } from '../testing'
import { dieciEmarboService } from './dieciEmarboService'
import { FOLDER } from './rules'

// The service finishes a purchase after a second on a timer; with fake timers the tests move that
// second themselves.
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

type Members = Record<string, unknown>

/**
 * Midnight in Rome, still in winter time on that day. The frequent draws name their day by this
 * moment.
 */
const FRIDAY_MS = Date.parse('2026-03-27T00:00+01:00')
const OFF = { selezionata: false, numeroMultiple: 1, numeroAbbonamenti: 1, importoOvertime: 0 }
const ON = { ...OFF, selezionata: true }
/**
 * Types replace single draws, and changes replace whole members of the play. The numbers are out
 * of order on purpose, since the answers give them sorted.
 */
const giocata = (types: object, changes = {}) => ({
  numeri: [45, 3, 12],
  importo: 100,
  estrazioni: { FREQUENTE: OFF, MARBO: OFF, IMMEDIATA: OFF, ...types },
  numeroGong: null,
  ...changes,
})

/**
 * Each call makes a fresh operator with its own balances, at noon of the same Friday unless told
 * otherwise.
 */
function start(moment = '2026-03-27T12:01') {
  const operator = new Operator([controlService, dieciEmarboService])
  operator.clock.set(moment)

  // An empty username stands for a guest. Visits on one operator share its state, so one player
  // can try to reach another's slips.
  function visit(username: string) {
    const { ask, balance } = visitFolder(operator, FOLDER, username)
    // Pre-validates at once but pays only when the returned function is called. Between the two a
    // test can move the clock or change the rules, and the payment still carries the contest and
    // draw confirmed earlier.
    const confirm = (play: object) => {
      const { codiceConcorso, raccoltaFrequenteCorrente } = ask('preconvalida.json', {
        giocata: play,
      })
      return () =>
        ask('acquistoGiocata.json', { giocata: play, codiceConcorso, raccoltaFrequenteCorrente })
    }
    const buy = (play: object) => String(confirm(play)().idTransazione)
    return { ask, confirm, buy, balance }
  }
  return { operator, visit }
}

/**
 * Uses all three kinds of draw and every extra, with a different number of draws for each kind, so
 * that mixed-up counts would show.
 */
const EVERYTHING = giocata(
  {
    FREQUENTE: { ...ON, numeroAbbonamenti: 3, importoOvertime: 100 },
    MARBO: { ...ON, numeroAbbonamenti: 2, importoOvertime: 100 },
    IMMEDIATA: { ...ON, numeroAbbonamenti: 4, importoOvertime: 100 },
  },
  { doppioOro: true, numeroGong: 26, proposta: 'Y' },
)
/**
 * Five parts of 100 cents make 500 for each draw, and 3 + 2 + 4 draws make nine, hence 4,500.
 */
const AMOUNTS = {
  importoBase: 100,
  importoNS: 100,
  importoDO: 100,
  importoOvertimeBase: 100,
  importoGong: 100,
  importoTotale: 4_500,
}

describe('pre-validation', () => {
  it('prices a guest’s play and names its draws', () => {
    // At 23:52 the current frequent draw is number 287 of Friday, while the next contest is
    // already Saturday's.
    const guest = start('2026-03-27T23:52').visit('')
    const current = { data: FRIDAY_MS, progressivoGiornaliero: 287 }
    expect(guest.ask('preconvalida.json', { giocata: EVERYTHING })).toMatchObject({
      esito: 'OK',
      messaggio: null,
      ...AMOUNTS,
      estrazioni: EVERYTHING.estrazioni,
      proposta: 'Y',
      codiceConcorso: '20260328',
      raccoltaFrequenteCorrente: current,
      giocate: [
        { tipoGiocata: 'IMMEDIATA', numeroAbbonamenti: 4, raccoltaFrequenteIniziale: current },
        { tipoGiocata: 'FREQUENTE', numeri: [3, 12, 45], numeroGong: 26, numeroAbbonamenti: 3 },
        { tipoGiocata: 'MARBO', concorsoIniziale: '20260328', concorsoFinale: '20260331' },
      ],
    })
  })

  // The contest closes at 19:30 sharp and is open again by 20:00. Frequent draws stay open
  // meanwhile, and a play without a selected draw is not valid.
  it.each([
    ['19:29:59', { MARBO: ON }, null],
    ['19:30', { MARBO: ON }, 'WARNING_GIOCO_CHIUSO'],
    ['19:45', { FREQUENTE: ON }, null],
    ['20:00', { MARBO: ON }, null],
    ['12:00', {}, 'SCHEDINA_NON_VALIDA'],
  ])('at %s answers %j with %s', (time, types, messaggio) => {
    const guest = start(`2026-03-27T${time}`).visit('')
    expect(guest.ask('preconvalida.json', { giocata: giocata(types) })).toMatchObject({ messaggio })
  })

  // Both conditions must hold: 200 cents at 19:10 take part, but 150 at that time or 200 at noon
  // do not.
  it.each([
    ['19:10', 200, true],
    ['19:10', 150, false],
    ['12:00', 200, false],
  ])('at %s lets %i cents into Varur Ezaz: %s', (time, importo, partecipaHH) => {
    const guest = start(`2026-03-27T${time}`).visit('')
    const answer = guest.ask('preconvalida.json', {
      giocata: giocata({ FREQUENTE: ON }, { importo }),
    })
    expect(answer.estrazioni).toMatchObject({ FREQUENTE: { partecipaHH } })
  })

  it('checks by the same rules that it serves, also when they were changed', () => {
    const { operator, visit } = start('2026-03-27T19:45')
    const { ask, confirm } = visit('giulia')
    // Confirmed under the old rules and paid after the change, so the purchase has to check the
    // play again.
    const pay = confirm(EVERYTHING)
    const change = { parametriGiocoPerTipoGiocata: { MARBO: { gongAbilitato: false } } }
    operator.changeDocument('10emarbo/postLogon.json', change)
    expect(ask('postLogon.json')).toMatchObject(change)
    // The change is merged into the document: the members it does not name are still there.
    expect(ask('postLogon.json')).toHaveProperty('codiciConcorsi.concorsi.0.codice', '20260328')
    expect(pay()).toEqual({ esito: 'OK', messaggio: 'SCHEDINA_NON_VALIDA' })
  })
})

describe('purchase', () => {
  it('charges the price, takes a second, and tells the slip, its draws and its receipts', () => {
    const { visit } = start('2026-03-27T23:52')
    const { ask, buy, balance } = visit('giulia')
    // Fixes the outcomes in advance, one for each of the four immediate draws, so that no win
    // turns up by chance.
    ask('/operator/outcomes', { next: Array<string>(4).fill('PERDENTE') })
    const id = buy(EVERYTHING)
    // Charged as soon as the purchase is taken, before the slip is complete: 12,550 - 4,500 leaves
    // 8,050.
    expect(balance()).toBe(12_550 - 4_500)

    // One millisecond short of the second the slip is still being processed; the next one
    // completes it.
    vi.advanceTimersByTime(999)
    expect(ask(`statoSchedina/${id}.json`).messaggio).toBe('ELABORAZIONE')
    vi.advanceTimersByTime(1)
    expect(ask(`statoSchedina/${id}.json`).messaggio).toBe('COMPLETATA')

    // For immediate draws the detail swaps the two counts: four draws were bought as
    // numeroAbbonamenti 4 and come back as numeroMultiple 4.
    const exchanged = { selezionata: true, numeroMultiple: 4, numeroAbbonamenti: 1 }
    const detail = ask(`dettaglioSchedina/${id}.json`)
    // The promotion belongs to slips of 88, 89 and 90, and this one has other numbers.
    expect(detail).not.toHaveProperty('promozioneOnline')
    expect(detail).toMatchObject({
      ...AMOUNTS,
      importoAddebito: 4_500,
      tipoGioco: 'DIECI_E_MARBO',
      contoGioco: '555001',
      ricevitoria: '1001',
      estrazioni: { IMMEDIATA: exchanged, MARBO: { numeroAbbonamenti: 2 } },
    })
    // Three frequent draws from 287 run past midnight: 287, 288, then number 1 of the next day.
    expect(ask(`statoSchedina/importi/${id}.json`)).toMatchObject({
      idSchedina: detail.idSchedina,
      importi: {
        FREQUENTE: {
          codiceConcorsoIniziale: '20260327',
          progressivoGiornalieroInizio: 287,
          codiceConcorsoFinale: '20260328',
          progressivoGiornalieroFine: 1,
        },
        MARBO: { codiceConcorsoIniziale: '20260328', codiceConcorsoFinale: '20260331' },
        IMMEDIATA: { ...exchanged, concorso: detail.data, codiceConcorsoFinale: '20260327' },
      },
    })
    // The text of a receipt is not fixed, only its state. The frequent draws share one receipt,
    // each Marbo contest has its own, and so does each immediate draw.
    const receipt = { scontrino: expect.any(String) as unknown, stato: 'EMESSA' }
    expect(ask('dettaglioScontrini.json', { idTransazione: id }).scontrini).toEqual({
      FREQUENTE: { dataRaccoltaFrequenteInizio: FRIDAY_MS, scontrini: [receipt] },
      MARBO: ['20260328', '20260331'].map((concorso) => ({ concorso, scontrini: [receipt] })),
      IMMEDIATA: { scontrini: [receipt, receipt, receipt, receipt] },
    })
    // The slip exists, but another player gets KO for it.
    expect(visit('marco').ask(`dettaglioSchedina/${id}.json`).esito).toBe('KO')
  })

  // The same confirmed play is sent three times and is not taken for a repetition: 12,550 pays for
  // two at 5,000 and leaves 2,550.
  it('takes every request for a new purchase, until the money is gone', () => {
    const { visit } = start()
    const { confirm, balance } = visit('giulia')
    const pay = confirm(giocata({ FREQUENTE: ON }, { importo: 5_000 }))
    const words = [pay(), pay(), pay()].map(({ messaggio }) => messaggio)
    expect(words).toEqual(['IN_CARICO', 'IN_CARICO', 'CREDITO_INSUFFICIENTE'])
    expect(balance()).toBe(2_550)
    // A guest can pre-validate but not buy. The answer still says OK, and the message carries the
    // refusal.
    expect(visit('').confirm(EVERYTHING)()).toEqual({ esito: 'OK', messaggio: 'NON_LOGGATO' })
  })

  // Marco has 150 cents and the play costs 100. Where the confirmed draw has passed, he ends with
  // all 150; the immediate draw has no fixed time, so it completes and leaves 50.
  it.each([
    ['FREQUENTE', 'RACCOLTA_FREQUENTE_TRASCORSA', 150],
    ['MARBO', 'CONCORSO_TRASCORSO', 150],
    ['IMMEDIATA', 'COMPLETATA', 50],
  ])('for %s, confirmed before 19:30 and sent after, ends as %s', (type, word, balanceCents) => {
    const { operator, visit } = start('2026-03-27T19:29:50')
    const { ask, confirm, balance } = visit('marco')
    ask('/operator/outcomes', { next: ['PERDENTE'] })
    const pay = confirm(giocata({ [type]: ON }))
    // Ten seconds later the confirmed contest is closed and the confirmed frequent draw is over.
    operator.clock.set('2026-03-27T19:30')
    const { idTransazione } = pay()
    // The purchase itself is accepted with an id; the final word is there once the second is over.
    vi.advanceTimersByTime(1_000)
    expect(ask(`statoSchedina/${String(idTransazione)}.json`).messaggio).toBe(word)
    expect(balance()).toBe(balanceCents)
  })

  it('refuses an order of outcomes that it does not know', () => {
    const { ask } = start().visit('')
    expect(ask('/operator/outcomes', { next: ['VINCE'] })).toMatchObject({ status: 400 })
  })
})

// A saved play passes through its whole life, with another player and a guest refused on the way.
it('saves, lists, replays and removes plays, for each account its own', () => {
  const { visit } = start()
  const { ask } = visit('giulia')
  const estrazioni = { IMMEDIATA: { ...ON, numeroMultiple: 3 } }
  const saved = { giocata: giocata(estrazioni, { numeroSpeciale: true }) }
  const idCard = String(ask('salvaSchedinaPreferita.json', saved).idCard)

  // The list sorts the numbers and names the amounts in its own way: importoDieciEMarbo here is
  // importoBase in the replay, and importoNS is importoNumeroSpeciale.
  expect(ask('schedineSalvate.json').schedina).toMatchObject([
    {
      idCard,
      numeri: [3, 12, 45],
      importoDieciEMarbo: 100,
      importoNS: 100,
      importoDO: 0,
      estrazioni,
    },
  ])
  expect(ask(`rigiocaSchedinaSalvata/${idCard}.json`)).toMatchObject({
    importoBase: 100,
    importoNumeroSpeciale: 100,
    estrazioni,
  })
  // Tried before the owner removes it, so the KO comes from the account and not from a missing
  // card.
  expect(visit('marco').ask(`rimozioneSchedinaSalvata/${idCard}.json`).esito).toBe('KO')
  expect(visit('').ask('salvaSchedinaPreferita.json', saved).esito).toBe('KO')
  expect(ask(`rimozioneSchedinaSalvata/${idCard}.json`)).toEqual({ esito: 'OK', messaggio: null })
  // An empty list is told by a warning message.
  expect(ask('schedineSalvate.json').messaggio).toBe('WARNING_DATI_NON_TROVATI')
})

// The promotion is offered through the detail of a slip, and a candidature is tied to that slip's
// idSchedina.
it('takes one candidature for a slip of 88, 89, 90, and none for another', () => {
  const { ask, buy } = start().visit('giulia')
  const bought = (numeri: number[]) =>
    ask(`dettaglioSchedina/${buy(giocata({ FREQUENTE: ON }, { numeri }))}.json`)
  // Bought in another order, since the three numbers count and not their sequence.
  const slip = bought([90, 88, 89])
  const nomePromozione = String((slip.promozioneOnline as Members).nomePromozioneOnline)
  const entries = {
    nome: 'Giulia',
    cognome: 'De Rosa',
    email: 'g@posta.example',
    informativa: true,
  }
  // Takes the slip as a parameter but always sends the name of the promotion learned from the
  // first one, so a slip without an offer can be tried as well.
  const apply = ({ idSchedina }: Members) =>
    ask('../promozioni/invioCandidatura.json', { nomePromozione, idSchedina, ...entries })

  // The text comes with its placeholders unfilled.
  expect(ask(`../promozioni/${nomePromozione}.xml`).body).toContain('Grazie @NOME @COGNOME')
  // Two of the three numbers are not enough.
  expect(apply(bought([88, 89])).messaggio).toBe('CANDIDATURA_NON_VALIDA')
  expect(apply(slip)).toMatchObject({
    messaggio: 'CANDIDATURA_SALVATA',
    firma: expect.any(String) as unknown,
    idSchedina: slip.idSchedina,
    ...entries,
  })
  // The same slip a second time is recognised and gets a message of its own.
  expect(apply(slip).messaggio).toBe('CANDIDATURA_GIA_REGISTRATA')
})
