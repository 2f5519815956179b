/*
 * Builds the card and the confirmation request from the options record and the numbers. The card
 * serves both saving and confirming; the request wraps it and adds the mark that says whether a
 * proposal was changed. The order of the members is part of the result, since texts made from them
 * are compared.
 */
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { ascending } from '@/core/utils/ascending'
import type { DrawBlock, Giocata, PreValidationRequest } from '@/services/games/dieciEmarbo/giocata'
import type { DrawType } from '@/services/games/drawTypes'
import { markProposal, type Proposal } from '@/services/games/proposalMarker'
import { DRAW_OPTIONS, type OptionsRecord } from './optionsRecord'

export function _buildCard_(options: OptionsRecord, numeri: number[]): Giocata {
  // True only for Zevoro Rez chosen by itself. Under Vudeva Riv the record has both on, but the
  // card reports doppioOro alone.
  const numeroSpeciale = options.specialNumber && !options.secondSpecialNumber
  return {
    numeri,
    importo: options.amount,
    estrazioni: {
      FREQUENTE: drawBlock(options, 'FREQUENTE'),
      MARBO: drawBlock(options, 'MARBO'),
      IMMEDIATA: drawBlock(options, 'IMMEDIATA'),
    },
    salva: false,
    ...(options.specialNumberEnabled && { numeroSpeciale }),
    doppioOro: options.secondSpecialNumber,
    numeroGong: options.gongNumber,
  }
}

function drawBlock(options: OptionsRecord, type: DrawType): DrawBlock {
  const { selected, multiples, subscriptions } = DRAW_OPTIONS[type]
  const selezionata = options[selected]
  // The counts are sent for unchosen draw types too, while their EXTRA and GONG amounts are set to
  // 0.
  return {
    selezionata,
    numeroMultiple: options[multiples],
    numeroAbbonamenti: options[subscriptions],
    importoOvertime: selezionata ? options.amountOvertime : 0,
    importoGong: selezionata ? options.amountGong : 0,
  }
}

export function _buildConfirm_(
  options: OptionsRecord,
  numeri: number[],
  proposal?: Proposal | null,
): PreValidationRequest {
  const request = {
    giocata: _buildCard_(options, numeri),
    paginazione: { index: 0, group: 3, records: 0 },
    checkToken: ZEVO_CONFIGURATIONS.checkToken,
  }
  // The text is made before the mark is merged in, so the mark never counts as a change. Being
  // merged last, it becomes the last member of the card.
  Object.assign(request.giocata, markProposal(proposal, options, comparableText(request)))
  return request
}

/** The first confirmation sorts the numbers, which is no change of the play. */
function comparableText(request: PreValidationRequest): string {
  const numeri = ascending(request.giocata.numeri)
  // Only the compared text has sorted numbers: 7, 3, 12 and 3, 7, 12 give the same text, while the
  // request keeps its own order.
  return JSON.stringify({ ...request, giocata: { ...request.giocata, numeri } })
}
