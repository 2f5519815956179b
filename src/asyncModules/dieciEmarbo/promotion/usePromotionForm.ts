import { reactive } from 'vue'
import type { OnlinePromotion } from '@/services/games/dieciEmarbo/boughtSlip'
import { emitGame } from '../engine/gameEvents'
import type { PromotionEntries } from '../engine/promotion/promotionRecord'
import { filterName, readPromotionRules } from '../engine/promotion/promotionRules'

/** The entries of the form, begun from what the server knows of the player. */
export function usePromotionForm(known: OnlinePromotion | null) {
  const rules = readPromotionRules()
  const entries = reactive<PromotionEntries>({
    nome: known?.nome ?? '',
    cognome: known?.cognome ?? '',
    email: known?.email ?? '',
    informativa: known?.informativa ?? true,
  })

  /** The fields themselves keep their blanks: one at the end may be the middle of a name. */
  function trimmed(): PromotionEntries {
    const { nome, cognome, email, informativa } = entries
    return { nome: nome.trim(), cognome: cognome.trim(), email: email.trim(), informativa }
  }

  function check(): void {
    emitGame('viewEmit_10emarbo_CheckDataClientPromotion', trimmed())
  }

  function filterNames(): void {
    entries.nome = filterName(entries.nome, rules)
    entries.cognome = filterName(entries.cognome, rules)
    check()
  }

  function send(): void {
    emitGame('viewEmit_10emarbo_sendDataClientPromotion', trimmed())
  }

  check()

  return { entries, check, filterNames, send }
}
