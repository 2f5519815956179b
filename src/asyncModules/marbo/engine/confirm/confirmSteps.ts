/*
 * Keeps the confirm record in step with the server's pre-validation. An answer is stored together
 * with the request it belongs to; further pages and the purchase are both built from that stored
 * pair, not from the slip the player may have changed since. Promotion texts are filled into the
 * stored combinations. Steps that find no stored card do nothing, so a late answer cannot bring a
 * closed confirm step back.
 */
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { logInfo } from '@/core/Logger'
import { cloneJSObject } from '@/core/utils/records'
import { passingData, passingNothing, type Next } from '@/services/games/engine/moduleCommand'
import type { PreValidationRequest, PurchaseRequest } from '@/services/games/marbo/giocata'
import { LOG } from '../logPrefixes'
import { fillPromotion } from '../wheelPromotion'
import { confirmedCard, confirmedCombination } from './confirmedCard'
import {
  newConfirmRecord,
  type ConfirmedCombination,
  type ConfirmRecord,
  type PreValidation,
} from './confirmRecord'

export function confirmSteps(record: ConfirmRecord) {
  function _confirmResponse_({ card, response }: PreValidation): void {
    record.card = confirmedCard(response)
    const { giocate } = record.card
    record.lastCard = card
    record.giocataPromozionaleMarboPiuImp = giocate[0]?.giocataPromozionale ?? null
    noteDedadudozi(giocate)
    fillPromotions(giocate)
    record.visible = true
  }

  // Replaces both values instead of adding to them, so it must be given the combinations of all
  // pages. Given only a new page, it would forget the wheels of the earlier ones.
  function noteDedadudozi(combinations: readonly ConfirmedCombination[]): void {
    const withSymbols = combinations.filter(({ dedadudozi }) => dedadudozi)
    record.playDedadudozi = withSymbols.length > 0
    record.ruoteDedadudoziInPromo = withSymbols
      .flatMap(({ datiRuotaDedadudozi }) => datiRuotaDedadudozi)
      .sort((one, other) => one.orderKey - other.orderKey)
  }

  /** The draw is the server's: the player buys what the confirm step shows. */
  function _buyCard_(_: unknown, next: Next<PurchaseRequest>): void {
    const first = record.card?.giocate[0]
    // Without `next`, no purchase request goes out.
    if (!first || !record.lastCard) return logInfo(LOG.confirm, 'no confirmed play to buy')
    // The members after the spread replace those of the priced request, so they must stay below
    // it.
    const giocata = {
      ...record.lastCard.giocata,
      salva: false,
      tipoCanale: ZEVO_CONFIGURATIONS.channel,
      codiceConcorso: first.concorsoIniziale,
      ruotaConDedadudozi: record.playDedadudozi,
    }
    next(cloneJSObject({ giocata }))
  }

  function _NextPaginationConfirmGroup_(index: number, next: Next<PreValidationRequest>): void {
    const { card, lastCard } = record
    if (!card || !lastCard) return
    // The stored request itself is changed: group and records come from the latest answer, only
    // the index is new. The purchase is not affected, because it takes nothing but `giocata` from
    // this request.
    lastCard.paginazione = { ...card.paginazione, index }
    next(lastCard)
  }

  function _NextPaginationConfirmGroupResponse_({ response }: PreValidation): void {
    const { card } = record
    if (!card) return
    card.giocate.push(...response.giocate.map(confirmedCombination))
    card.paginazione = response.paginazione
    noteDedadudozi(card.giocate)
    // Only the combinations just added are looked up: with one new combination after an old one,
    // `slice(-1)` takes the new one. They are taken from the card, because that is where the texts
    // must end up.
    fillPromotions(card.giocate.slice(-response.giocate.length))
  }

  function close(): void {
    record.visible = false
  }

  function _reset_(): void {
    // The record object stays the same and only its fields are replaced, so whoever holds it sees
    // the reset. This relies on `newConfirmRecord` setting every field.
    Object.assign(record, newConfirmRecord())
  }

  return {
    'CONFIRM-MODULE-reset': passingNothing(_reset_),
    'CONFIRM-MODULE-ConfirmCard': passingData(_confirmResponse_),
    'CONFIRM-MODULE-backToOption': passingData(_reset_),
    'CONFIRM-MODULE-marboExit': passingNothing(_reset_),
    'CONFIRM-MODULE-buyCard': _buyCard_,
    'CONFIRM-MODULE-NextPaginationConfirmGroup': _NextPaginationConfirmGroup_,
    'CONFIRM-MODULE-NextPaginationConfirmGroupResponse': passingNothing(
      _NextPaginationConfirmGroupResponse_,
    ),
    'CONFIRM-MODULE-closeView': passingData(close),
  }
}

function fillPromotions(combinations: readonly ConfirmedCombination[]): void {
  // Only the first promotion of a combination counts; an empty list hands over undefined.
  for (const one of combinations) fillPromotion(one, one.giocataPromozionaleRuota[0])
}
