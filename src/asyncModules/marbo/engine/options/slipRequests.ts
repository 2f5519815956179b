/*
 * Turns a slip into what is sent for it: a pre-validation request when it is confirmed, or a card
 * marked for saving. Both go through _buildCard_, which takes a plain slip's bets from checkedBets
 * and works out those of MarboPiu afresh. Confirming runs the checks first and so refills
 * checkedBets; saving uses what the last check left there.
 */
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { tellUnavailable } from '@/services/games/engine/serviceMessages'
import type { Giocata, PlayedBet, PreValidationRequest } from '@/services/games/marbo/giocata'
import { markProposal, type Proposal } from '@/services/games/proposalMarker'
import { isPlayed } from './bets'
import { playsOro } from './optionsRecord'
import { marboPiuMultipliers, playedBets } from './parameterSet'
import type { Slip } from './slip'
import { _checkGameParameters_ } from './slipChecks'

// Where one of these gives nothing, the player has been told why.

export function _buildConfirm_(slip: Slip, proposal?: Proposal): PreValidationRequest | undefined {
  const giocata = _checkGameParameters_(slip, 'stakesAndTotal') && _buildCard_(slip)
  if (!giocata) return undefined

  const request = {
    giocata,
    paginazione: { index: 0, group: 12, records: 0 },
    checkToken: ZEVO_CONFIGURATIONS.checkToken,
    statoGioco: false,
  }
  // The marker gets the request as text from before the marks are added. The request holds this
  // same giocata object, so it carries the marks afterwards.
  Object.assign(giocata, markProposal(proposal, slip.options, JSON.stringify(request)))
  return request
}

export function _SaveCard_(slip: Slip): { giocata: Giocata } | undefined {
  const giocata = _buildCard_(slip)
  return giocata && { giocata: { ...giocata, salva: true } }
}

/** It shares nothing with the slip: what was priced is what is bought. */
function _buildCard_(slip: Slip): Giocata | undefined {
  const { options, isMarboPiu, marboPiuType } = slip
  // For MarboPiu there are no bets when the type has no multipliers or playedBets gives nothing,
  // and the player is then told.
  const sorti = isMarboPiu ? _getSortiSelectedMarboPiu_(slip) : slip.checkedBets
  if (!sorti) {
    tellUnavailable()
    return undefined
  }

  // Only selected wheels go in, by their upper-case names: Bari as BARI.
  return {
    numeri: [...options.selectedNumbers],
    ruote: options.ruote.filter(({ selected }) => selected).map(({ name }) => name.toUpperCase()),
    sorti: sorti.map((bet) => ({ ...bet })),
    abbonamenti: options.subscriptionSelected,
    multiple: options.multipleSelected,
    sistema: options.sistemSelected,
    numeroOro: playsOro(options),
    salva: false,
    ...(isMarboPiu && { giocataPromozionale: marboPiuType?.name }),
  }
}

/** With the type's own multipliers, even when Zevoro Rez is chosen. */
function _getSortiSelectedMarboPiu_(slip: Slip): PlayedBet[] | undefined {
  const multipliers = marboPiuMultipliers(slip)
  return multipliers && playedBets(slip.options.sorti.filter(isPlayed), multipliers)
}
