import { reactive } from 'vue'
import { bookedEuro, type PlayFields } from '@/services/games/root/gameTracking'
import type { MarboModel } from '../engine'

/** How the wheel of the month came onto the slip: as any other wheel, or by its own check box. */
export type DedadudoziChoice = 'no' | 'schedina' | 'suggerimento'

/** What the tracking of a purchase or a booking says about a Marbo play. */
export function playTracking(model: MarboModel) {
  /** The summary sets it just before its request; it holds for one report. */
  const customTrackingProperty = reactive({ dedadudozi: 'no' as DedadudoziChoice })

  function purchaseFields(isBought: boolean): PlayFields {
    const card = isBought ? model.detail.card : null
    return nextReport(
      card && {
        transactionGameDetail: getCombinations(card.abbonamenti, card.multiple),
        transactionAmount: card.importoBase / 100,
        transactionAmountTotal: card.importoTotale / 100,
        oroDoppioOro: oroText(card.numeroOro),
      },
    )
  }

  function bookingFields(card: MarboModel['confirm']['card']): PlayFields {
    return nextReport(
      card && {
        transactionGameDetail: getCombinations(card.numeroAbbonamenti, card.numeroMultiple),
        transactionAmountTotal: bookedEuro(card.importoTotale / 100),
        oroDoppioOro: oroText(card.numeroOro),
      },
    )
  }

  function nextReport(cardFields: Partial<PlayFields> | null): PlayFields {
    const dedadudozi = `dedadudozi | ${customTrackingProperty.dedadudozi}`
    resetCustomTrackingProperty()
    return {
      transactionGame: 'marbo',
      dedadudozi,
      transactionGameDetail: '',
      transactionAmount: '',
      transactionAmountTotal: '',
      ...cardFields,
    }
  }

  function resetCustomTrackingProperty(): void {
    customTrackingProperty.dedadudozi = 'no'
  }

  return { customTrackingProperty, purchaseFields, bookingFields }
}

function getCombinations(subscriptions: number, multiples: number): string {
  if (subscriptions === 1 && multiples === 1) return 'singola'
  return [multiples > 1 && 'multipla', subscriptions > 1 && 'abbonamento'].filter(Boolean).join('|')
}

function oroText(numeroOro: boolean | undefined): string {
  return `oro marbo | ${numeroOro ? 'schedina' : 'no'}`
}
