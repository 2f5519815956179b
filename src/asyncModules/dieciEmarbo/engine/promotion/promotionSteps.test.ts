/*
 * Takes a bought slip with a promotion through its form, from loading the promotion's file to the
 * outcome of the candidature. The shared helper stores the rules, buys the slip and asks for the
 * promotion; each test then sends entries or changes the answers, and looks at the promotion
 * record and the requests sent.
 */
import { expect, it } from 'vitest'
import { storeConfiguration } from '@/core/configuration/remoteConfiguration'
import { CUT, REFUSED, settle, word } from '@/testing/gameNetwork'
import { emitGame } from '../gameEvents'
import { buySlip, enterGame, fillSlip, SLIP } from '../testing'
import { filterName, readPromotionRules } from './promotionRules'

const RULES = {
  validazione_nome_cognome_regexp: { value: '^[A-Za-z ]+$' },
  validazione_email_regexp: { value: '@' },
  replace_nome_cognome_regexp: { value: '[^a-z ]' },
  path_servizio_partecipazione: { value: 'https://partner.example/p' },
}
const FILE = `<promozione><mobile><testoConferma>
  Grazie @NOME @COGNOME, @NOME
</testoConferma></mobile></promozione>`
/**
 * The space after the surname passes the name rule and is posted unchanged. It is trimmed only in
 * the partner's address, where the surname becomes "De%20Rosa".
 */
const ENTRIES = { nome: 'Ada', cognome: 'De Rosa ', email: 'a@b.it', informativa: false }

/**
 * The rules are stored before the promotion is checked, since that step reads them once and keeps
 * them for the form.
 */
async function buyPromotedSlip(invioCandidatura: unknown, promozioni: object = RULES) {
  storeConfiguration({ configurations: { promozioni } })
  const game = await enterGame({
    'dettaglioSchedina/T1': { ...SLIP, promozioneOnline: { nomePromozioneOnline: 'maggio' } },
    'promozioni/maggio.xml': FILE,
    invioCandidatura,
  })
  fillSlip()
  await buySlip()
  emitGame('viewEmit_10emarbo_checkPromotion')
  await settle()
  return game
}

async function send(entries = ENTRIES) {
  emitGame('viewEmit_10emarbo_sendDataClientPromotion', entries)
  await settle()
}

it("sends good entries only, and opens the partner's page with the signed answer", async () => {
  const ids = { idSchedina: 'S', idRivenditore: 1, idContoGioco: 2, numeroScontrini: 3 }
  const signed = { ...ENTRIES, ...ids, timestamp: 4, firma: 'F' }
  const game = await buyPromotedSlip(word('CANDIDATURA_SALVATA', signed))
  // The digit in "R2" breaks the name rule, so this call sends nothing. The single request found
  // further down therefore belongs to the good entries.
  await send({ ...ENTRIES, cognome: 'R2' })
  expect(game.promotion).toMatchObject({ visible: true, validData: false })

  await send()
  expect(game.sent('invioCandidatura').map(({ body }) => body)).toEqual([
    { nomePromozione: 'maggio', tipoGioco: 'DIECI_E_MARBO', idSchedina: '10E-1', ...ENTRIES },
  ])
  expect(game.promotion.frameVisible).toBe(true)
  expect(game.promotion.urlExternalService).toBe(
    'https://partner.example/p?idSchedina=S&idRivenditore=1&idContoGioco=2&numeroScontrini=3' +
      '&timestamp=4&nome=Ada&cognome=De%20Rosa&email=a%40b.it&informativa=false&canale=mobile&firma=F',
  )
})

it('without a signature thanks the player, whose name is no markup', async () => {
  // The names are taken from the answer, not from what was typed. As a plain replacing text, "$`"
  // would insert whatever stands before the placeholder; here it has to appear literally.
  const game = await buyPromotedSlip(word('CANDIDATURA_SALVATA', { nome: '<b>', cognome: '$`' }))
  await send()
  expect(game.promotion).toMatchObject({
    content: { testoConferma: 'Grazie &lt;b&gt; $`, @NOME' },
    isConfirmed: true,
    frameVisible: false,
  })
})

it.each([
  [word('CANDIDATURA_GIA_REGISTRATA'), 'Candidatura già registrata.'],
  [REFUSED, 'Candidatura non salvata.'],
  [CUT, 'Servizio non disponibile.'],
])('tells why a candidature was not saved (%#)', async (answer, text) => {
  const game = await buyPromotedSlip(answer)
  await send()
  expect([game.told(), game.promotion.isConfirmed]).toEqual([text, false])
})

// In the third case only the email pattern fails to compile, yet the rules are dropped as a whole:
// the name filter stops working too, and "A1da!" stays unfiltered.
it.each([
  [RULES, true, 'Ada'],
  [{}, false, 'A1da!'],
  [{ ...RULES, validazione_email_regexp: { value: '(' } }, false, 'A1da!'],
])('checks and filters only by rules that can be read (%#)', async (rules, isValid, filtered) => {
  const { promotion } = await buyPromotedSlip(CUT, rules)
  emitGame('viewEmit_10emarbo_CheckDataClientPromotion', ENTRIES)
  expect(promotion.validData).toBe(isValid)
  expect(filterName('A1da!', readPromotionRules())).toBe(filtered)
})

it('does not stay open for the next slip, which has no promotion', async () => {
  const game = await buyPromotedSlip(CUT)
  // The same transaction now answers with a slip that has no promotion. One ".xml" request in
  // total shows that no second file was fetched.
  game.answers['dettaglioSchedina/T1'] = SLIP
  await buySlip()
  emitGame('viewEmit_10emarbo_checkPromotion')
  await settle()
  expect([game.promotion.visible, game.sent('.xml').length]).toEqual([false, 1])
})
