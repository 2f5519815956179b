/*
 * Keeps the promotion's record up to date from the bought slip to the outcome of the candidature.
 * A slip with a promotion sets the slip's id and the rules, which the later steps share through
 * the closure, and its data goes on so that the file can be fetched. Entries that pass become a
 * request, and the answer leads either to the partner's page or to the thanks.
 */
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { readXml, textOf } from '@/core/http/readXml'
import { isRecord } from '@/core/isRecord'
import { escapeMarkup } from '@/core/messages'
import type { OnlinePromotion, SlipDetail } from '@/services/games/dieciEmarbo/boughtSlip'
import type { Next } from '@/services/games/engine/moduleCommand'
import {
  participationAddress,
  type CandidatureAnswer,
  type CandidatureRequest,
} from './candidature'
import type { PromotionEntries, PromotionRecord } from './promotionRecord'
import { passesRules, readPromotionRules, type PromotionRules } from './promotionRules'

export function promotionSteps(record: PromotionRecord) {
  let idSchedina: string | null = null
  let rules: PromotionRules | null = null

  // The previous outcome is cleared before the early return, so a slip without a promotion shows
  // neither an old frame nor old thanks. The id stays null then, and this alone stops a
  // candidature, although `clientData` still holds the former promotion.
  function lookForPromotion(slip: SlipDetail | null, next: Next<OnlinePromotion>): void {
    idSchedina = null
    record.urlExternalService = null
    record.frameVisible = record.isConfirmed = false
    if (!slip?.promozioneOnline) return
    idSchedina = slip.idSchedina
    record.clientData = slip.promozioneOnline
    rules = readPromotionRules()
    next(record.clientData)
  }

  // A document without a `promozione` root leaves the record alone. With the root but no part for
  // this device, the form may still show, with null content.
  function keepFile(file: XMLDocument): void {
    const { promozione } = readXml(file)
    if (promozione === undefined) return
    const part = isRecord(promozione) ? promozione[ZEVO_CONFIGURATIONS.device] : undefined
    record.content = isRecord(part) ? { testoConferma: textOf(part.testoConferma) } : null
    record.visible = true
  }

  function checkEntries(entries: PromotionEntries): void {
    record.validData = passesRules(entries, rules)
  }

  // The entries are checked again here, so sending doesn't depend on an earlier check. The consent
  // is passed on as it is, and a refusal of it doesn't stop the request.
  function buildCandidature(entries: PromotionEntries, next: Next<CandidatureRequest>): void {
    checkEntries(entries)
    if (!record.validData || !record.clientData || idSchedina === null) return
    const { nome, cognome, email, informativa } = entries
    const nomePromozione = record.clientData.nomePromozioneOnline
    const tipoGioco = 'DIECI_E_MARBO'
    next({ nomePromozione, tipoGioco, idSchedina, nome, cognome, email, informativa })
  }

  function showOutcome(answer: CandidatureAnswer, next: Next): void {
    // A signed answer ends here without `next`, since the player goes on in the frame. A null,
    // absent or empty signature leads to the thanks.
    if (answer.firma) {
      if (!rules) return
      record.urlExternalService = participationAddress(rules.participationAddress, answer)
      record.frameVisible = true
      return
    }
    if (record.content) {
      // Functions, since "$" means something in a replacing text.
      record.content.testoConferma = record.content.testoConferma
        .replace('@NOME', () => escapeMarkup(answer.nome))
        .replace('@COGNOME', () => escapeMarkup(answer.cognome))
    }
    record.isConfirmed = true
    next()
  }

  function close(): void {
    record.visible = false
  }

  return {
    'PROMOTION-MODULE-checkPromotion': lookForPromotion,
    'PROMOTION-MODULE-checkPromotionResponse': keepFile,
    'PROMOTION-MODULE-CheckDataClientPromotion': checkEntries,
    'PROMOTION-MODULE-sendDataClientPromotion': buildCandidature,
    'PROMOTION-MODULE-ResponseSendDataClientPromotion': showOutcome,
    'PROMOTION-MODULE-closePromotion': close,
  }
}
