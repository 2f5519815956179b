/*
 * Recognises slips that carry the promoted numbers, serves the promotion's documents and takes
 * candidatures for such slips. `promotionOf` decides for both the slip detail and the candidature,
 * so a slip shown with a promotion is also one that can apply.
 */
import { randomUUID } from 'node:crypto'
import { html, OK, text, xml } from '../../../answers'
import type { Operator } from '../../../Operator'
import { DIECI_E_MARBO, type TenMarboPlay } from '../../../plays/dieciEmarbo'
import { PARTICIPATION_PAGE, PROMOTION } from '../../../resources/dieciEmarbo/dieciEmarboPromotion'
import type { Slip } from '../../../Slip'
import { aboutSlip } from '../purchaseServices'

const FOLDER = '/serviziFE/jsonrest/promozioni'

/** What the detail of a slip says about its promotion; undefined when it has none. */
export function promotionOf({ play, account }: Slip<TenMarboPlay>) {
  // Joined lists match only in the same order, so this relies on both being ordered alike.
  if (play.numbers.join() !== PROMOTION.numbers.join()) return undefined
  return {
    nomePromozioneOnline: PROMOTION.name,
    nome: account.nickname,
    cognome: '',
    email: '',
    informativa: true,
  }
}

/** The promotion's file, the candidature and the partner's page. */
export function promotionServices(operator: Operator) {
  // Kept in memory for each operator and matched by object identity: a repeat is noticed only
  // while `aboutSlip` hands over the same slip object.
  const candidateSlips = new Set<Slip>()

  operator.answer('GET', `${FOLDER}/listaPromozioni.json`, () => ({ ...OK, listaPromozioni: [] }))

  operator.answer('GET', `${FOLDER}/:name.xml`, ({ params }) =>
    params.name === PROMOTION.name ? xml(PROMOTION.file) : text('Promozione sconosciuta', 404),
  )

  operator.answer(
    'POST',
    `${FOLDER}/invioCandidatura.json`,
    aboutSlip(operator, DIECI_E_MARBO, (slip, { fields }) => {
      const { nomePromozione, nome, cognome, email, informativa } = fields
      const isPromoted = promotionOf(slip) !== undefined && nomePromozione === PROMOTION.name
      // Validity comes before the check for a repeat, so a bad request never marks a slip as used.
      // `informativa` is not required, merely reported.
      if (!isPromoted || ![nome, cognome, email].every(isFilled)) {
        return { messaggio: 'CANDIDATURA_NON_VALIDA' }
      }
      if (candidateSlips.has(slip)) return { messaggio: 'CANDIDATURA_GIA_REGISTRATA' }
      candidateSlips.add(slip)
      return {
        messaggio: 'CANDIDATURA_SALVATA',
        firma: randomUUID(),
        idSchedina: slip.id,
        idRivenditore: slip.retailerId,
        idContoGioco: slip.account.id,
        numeroScontrini: slip.receipts.length,
        timestamp: operator.clock.now(),
        nome,
        cognome,
        email,
        informativa: informativa === true,
      }
    }),
  )

  operator.answerPartner('GET', '/promozione', () => html(PARTICIPATION_PAGE))
}

const isFilled = (entry: unknown) => typeof entry === 'string' && entry.trim() !== ''
