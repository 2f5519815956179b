/*
 * Builds the body of a purchase from the confirmed request and the server's answer to it. The
 * player's numbers come from the request, while the draw and, outside the CLASSICA form, the base
 * stake come from the answer. Each kind of slip has its own set of members, put together in the
 * order the service expects.
 */
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { ascending } from '@/core/utils/ascending'
import { cloneJSObject } from '@/core/utils/records'
import type { Combination } from '@/services/games/dorabella/developSystem'
import { systemBlock, type PreValidation } from './confirmRecord'

export type DorabellaPurchaseBody = ReturnType<typeof purchaseBody>

/** Stakes and draws are the server's: the player buys what the summary shows. */
export function purchaseBody(preValidation: PreValidation, fullSystemPlays: Combination[]) {
  const { concorsoIniziale, tipoAbbonamento, progGiornaliero } = preValidation.response
  return cloneJSObject({
    giocata: purchasedPlay(preValidation, fullSystemPlays),
    codiceConcorso: concorsoIniziale,
    tipoAbbonamento,
    progGiornaliero,
  })
}

/** The service expects the members in this order. */
function purchasedPlay({ card, response }: PreValidation, fullSystemPlays: Combination[]) {
  // A request without a proposta sends null, so the member is still there.
  const { tipoModalita, multiple, abbonamenti, proposta = null } = card
  const counts = { tipoModalita, multiple, abbonamenti }
  const origin = { salva: false, proposta, tipoCanale: ZEVO_CONFIGURATIONS.channel }

  if (card.tipoModalita === 'CLASSICA') {
    // Each play is copied with its numbers sorted, and the confirmed request keeps its own order.
    const combinazioni = card.giocate.map((play) => ({
      ...play,
      numeri: ascending(play.numeri),
    }))
    return { ...counts, combinazioni, ...origin }
  }
  if (card.tipoModalita === 'PLURIMA') {
    const importoBase = response.giocatePlurima?.importo
    return { ...counts, cinquine: card.cinquine, ...origin, importoBase }
  }
  const isFull = card.tipoModalita === 'SISTEMA_INTEGRALE'
  // Both systems share this shape. A full one takes the plays developed separately, which the
  // caller has already matched to the card; a reduced one takes those in the answer.
  return {
    ...counts,
    numeri: card.numeri,
    importoOvertime: card.importoOvertime,
    ...origin,
    importoBase: systemBlock(response)?.importo,
    cinquine: isFull ? fullSystemPlays : response.giocateSistemaRidotto?.cinquine,
  }
}
