/*
 * Holds the rules of Dorabella as a document of the operator, serves them to the app and tests
 * plays against them. Other modules fetch the current rules with `rulesOf` and pass them on to
 * `limitsOf` and `isWithinLimits`, which read nothing but their arguments. `serveRules` has to run
 * first, as it adds the document that `rulesOf` looks up.
 */
import { OK } from '../../../answers'
import { nextDorabellaDraw } from '../../../draws/dorabellaDraws'
import type { Operator } from '../../../Operator'
import type { DorabellaMode, DorabellaPlay } from '../../../plays/dorabella'
import { DORABELLA_RULES, type DorabellaRules } from '../../../resources/dorabella/dorabellaRules'

export const FOLDER = '/serviziFE/jsonrest/daily'
const DOCUMENT = 'daily/postLogon.json'

/** The rules are a document: a change of it reaches the app and the operator's checks alike. */
export function serveRules(operator: Operator) {
  // Given as a function, so that the time of the next draw comes from the clock when it is called,
  // not at registration.
  operator.resources.addDocument(DOCUMENT, () => ({
    ...OK,
    ...DORABELLA_RULES,
    oraEstrazioneDoraBELLAPrevista: nextDorabellaDraw(operator.clock.now()).startsAt,
  }))
  operator.answer('GET', `${FOLDER}/postLogon.json`, () => rulesOf(operator))
}

export function rulesOf(operator: Operator): DorabellaRules {
  return operator.resources.document(DOCUMENT) as DorabellaRules
}

export function limitsOf(mode: DorabellaMode, rules: DorabellaRules) {
  if (mode === 'CLASSICA') {
    const isOffered = rules.parametriGioco.sistemaGiocabile
    return { isOffered, mostSubscriptions: rules.massimoNumeroAbbonamenti }
  }
  // A mode that the rules do not list counts as not offered, with no subscriptions allowed.
  const own = rules.parametriGiocoSistemiPlurime.find(({ nomeSistema }) => nomeSistema === mode)
  return {
    isOffered: own?.sistemaGiocabile ?? false,
    mostSubscriptions: own?.massimoNumeroAbbonamentiScontrinoUnico ?? 0,
  }
}

/**
 * Rodaz is all or nothing for each combination: either 0 or exactly the amount in the rules, while
 * the stake has only a lower bound here. One combination outside these limits fails the whole
 * play.
 */
export function isWithinLimits(play: DorabellaPlay, rules: DorabellaRules): boolean {
  const { minimoImportoCombinazione, minimoImportoOvertimeCombinazione } = rules.parametriGioco
  const { isOffered, mostSubscriptions } = limitsOf(play.tipoModalita, rules)
  return (
    isOffered &&
    play.abbonamenti <= mostSubscriptions &&
    play.multiple <= rules.massimoNumeroMultiple &&
    (play.tipoAbbonamento !== 1 || rules.abilitato2nDR) &&
    play.combinations.every(
      ({ stakeCents, rodazCents }) =>
        stakeCents >= minimoImportoCombinazione &&
        [0, minimoImportoOvertimeCombinazione].includes(rodazCents),
    )
  )
}
