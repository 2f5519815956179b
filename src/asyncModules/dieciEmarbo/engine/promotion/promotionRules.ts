import { logInfo } from '@/core/Logger'
import { isRecord } from '@/core/isRecord'
import { setting, storedConfiguration } from '@/core/configuration/remoteConfiguration'
import { LOG } from '../logPrefixes'
import type { PromotionEntries } from './promotionRecord'

/** What the operator asks of the promotion's form. */
export interface PromotionRules {
  name: RegExp
  email: RegExp
  /** What may not be typed into a name. */
  foreignToName: RegExp
  participationAddress: string
}

/** Null while the configuration has none, or one that cannot be read. */
export function readPromotionRules(): PromotionRules | null {
  const rules = setting(storedConfiguration(), 'promozioni')
  if (!rules) return null
  const text = (key: string) => {
    const rule = rules[key]
    if (isRecord(rule) && typeof rule.value === 'string') return rule.value
    throw new TypeError(`promozioni: ${key} is missing`)
  }
  try {
    return {
      name: new RegExp(text('validazione_nome_cognome_regexp')),
      email: new RegExp(text('validazione_email_regexp')),
      foreignToName: new RegExp(text('replace_nome_cognome_regexp'), 'gi'),
      participationAddress: text('path_servizio_partecipazione'),
    }
  } catch (error) {
    logInfo(LOG.promotion, error)
    return null
  }
}

/** The consent takes no part. */
export function passesRules(entries: PromotionEntries, rules: PromotionRules | null): boolean {
  if (!rules) return false
  const { nome, cognome, email } = entries
  return rules.name.test(nome) && rules.name.test(cognome) && rules.email.test(email)
}

/** For the form, while a name or a surname is typed. */
export function filterName(typed: string, rules: PromotionRules | null): string {
  return rules ? typed.replace(rules.foreignToName, '') : typed
}
