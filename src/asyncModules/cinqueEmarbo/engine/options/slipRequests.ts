/*
 * Turns the options record into the body of the pre-validation. The play mode decides the shape:
 * CLASSICA gives each combination its own stake, PLURIMA has one stake for the whole list, and a
 * system sends the numbers of its first slot directly. The two draw ticks become one code, and the
 * proposal's mark is added last.
 */
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import type { DrawChoice, Giocata, PreValidationRequest } from '@/services/games/dorabella/giocata'
import { markProposal, type Proposal } from '@/services/games/proposalMarker'
import type { OptionsRecord } from './optionsRecord'
import { playMode } from './slipTotals'

export function buildPreValidation(
  options: OptionsRecord,
  proposal?: Proposal | null,
): PreValidationRequest {
  const { checkToken } = ZEVO_CONFIGURATIONS
  const request = { ...buildGiocata(options), checkToken, salva: false, statoGioco: false }
  // The text is made before the mark is added, so the mark itself is no part of what gets compared
  // for a proposal.
  return { ...request, ...markProposal(proposal, options, JSON.stringify(request)) }
}

export function drawChoiceOf(options: Readonly<OptionsRecord>): DrawChoice {
  // Both ticks and none alike give 0; the first draw alone gives 1 and the second alone 2.
  if (options.primaEstrazioneSelected === options.secondaEstrazioneSelected) return 0
  return options.primaEstrazioneSelected ? 1 : 2
}

/** The members keep their order, and the numbers that of their slots. */
function buildGiocata(options: OptionsRecord): Giocata {
  const { amount: importo, amountMinExtra = 0, slotsExtra } = options
  const tipoModalita = playMode(options)
  const counts = { multiple: options.MultipleSelected, abbonamenti: options.SubscriptionSelected }
  const tipoAbbonamento = drawChoiceOf(options)
  const rodaz = (isChosen: boolean) => ({
    overtimeSelezionato: isChosen,
    importoOvertime: isChosen ? amountMinExtra : 0,
  })

  if (tipoModalita === 'CLASSICA') {
    const giocate = slotsExtra.map(({ numbers, extra }, index) => ({
      combinazione: index + 1,
      numeri: [...numbers],
      importo,
      ...rodaz(extra),
    }))
    return { tipoModalita, ...counts, giocate, tipoAbbonamento }
  }
  if (tipoModalita === 'PLURIMA') {
    const cinquine = slotsExtra.map(({ numbers, extra }, index) => ({
      posizione: index + 1,
      numeri: [...numbers],
      ...rodaz(extra),
    }))
    return { tipoModalita, ...counts, cinquine, importo, tipoAbbonamento }
  }
  // Without a complete slot a system is sent with no numbers and no Rodaz.
  const { numbers = [], extra = false } = slotsExtra[0] ?? {}
  const numeri = [...numbers]
  return { tipoModalita, ...counts, numeri, importo, ...rodaz(extra), tipoAbbonamento }
}
