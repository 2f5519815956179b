/*
 * Holds what the retailer handlers share: a wrapper that turns the folder in the address into a
 * retailer before the handler runs, and helpers that read the session and platform from a request
 * and shape the result. An unknown folder ends in a 404 without reaching the handler.
 */
import type { Platform } from '../../Account'
import type { Session } from '../../Accounts'
import { text } from '../../answers'
import type { Operator } from '../../Operator'
import type { OperatorRequest } from '../../OperatorRequest'
import { RETAILERS, vendorIdOf, type Retailer } from '../../resources/retailers'

/** Registers one address of every retailer's site. */
export function answerForRetailers(
  operator: Operator,
  method: 'GET' | 'POST',
  path: string,
  handler: (request: OperatorRequest, retailer: Retailer) => unknown,
) {
  operator.answerPartner(method, `/rivenditori/:retailer${path}`, (request) => {
    const retailer = RETAILERS.find(({ folder }) => folder === request.params.retailer)
    return retailer ? handler(request, retailer) : text('Rivenditore sconosciuto', 404)
  })
}

/** The session that a request names, if it still holds and the request is meant for the retailer. */
export function findSession(
  operator: Operator,
  { fields }: OperatorRequest,
  retailer: Retailer,
): Session | undefined {
  // The account number may come under either name; contoGioco is read when idContoGioco is
  // undefined.
  const { idRivenditore, token, idContoGioco = fields.contoGioco } = fields
  const isMeant =
    idRivenditore === undefined ||
    idRivenditore === vendorIdOf(retailer) ||
    idRivenditore === retailer.code
  return isMeant ? operator.accounts.session(token, idContoGioco) : undefined
}

/**
 * The cast checks nothing at run time, so callers compare the value with platforms they know.
 */
export const platformOf = ({ params }: OperatorRequest) =>
  params.platform?.toUpperCase() as Platform

/** Retailers speak of decimal euros. */
export const toEuros = (cents: number) => (cents / 100).toFixed(2)

const RESULT_TEXTS: Record<string, string> = {
  '1': 'OK',
  '2': 'Cambio password consigliato',
  '3': 'Cambio password obbligatorio',
  '4': 'Privacy da accettare',
  '-1': 'Parametri errati',
  '-2': 'Conto non registrato',
  '-3': 'Credenziali errate',
  '-4': 'Operazione non consentita',
}

/**
 * A code without a text, such as the -8 of a wrong one-time code, gets the fallback description.
 */
export const resultOf = (code: string) => ({
  codiceRisultato: code,
  descrizioneRisultato: RESULT_TEXTS[code] ?? 'Servizio non disponibile',
})
