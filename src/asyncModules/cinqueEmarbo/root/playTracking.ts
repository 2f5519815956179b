/*
 * Derives the tracking fields of a purchase or booking from the card of the play. The basic fields
 * need just the number of draws, while the option strings also read the kind of play, its Rodaz
 * amounts and the choice of the draw. A null card is accepted and reads as a single play without
 * Rodaz or a chosen draw.
 */
import type { DorabellaPrevalidationAnswer } from '@/services/games/dorabella/giocata'
import type { PlayFields } from '@/services/games/root/gameTracking'
import { systemBlock } from '../engine/confirm/confirmRecord'

type Confirmed = DorabellaPrevalidationAnswer

export function gameFields(card: { numeroAbbonamenti?: number } | null): PlayFields {
  const isSubscription = (card?.numeroAbbonamenti ?? 1) > 1
  return {
    transactionGame: 'dorabella',
    transactionGameDetail: isSubscription ? 'abbonamento' : 'singola',
  }
}

/** What the tracking of a purchase or a booking says about Rodaz and the choice of the draw. */
export function playOptions(card: Confirmed | null, extraSelected: boolean) {
  const rodaz = card && extraSelected ? playsWithRodaz(card) : 'nessuna-giocata'
  return {
    extra: `dr_extra | schedina_dr:${rodaz}`,
    estrazione: `dr_estrazione | ${chosenDraws(card)}`,
  }
}

function playsWithRodaz(card: Confirmed): string {
  // A count of 1 gives `tutte-le-giocate:1`; false, undefined and 0 leave nothing after the colon.
  const all = (count: number | false | undefined) => `tutte-le-giocate:${count || ''}`
  const system = systemBlock(card)
  switch (card.tipoModalita) {
    case 'CLASSICA':
      return all(card.overtimeSelezionato && 1)
    case 'PLURIMA': {
      const { importoOvertime = 0, cinquine = [] } = card.giocatePlurima ?? {}
      const withRodaz = cinquine.filter((play) => play.importoOvertime > 0)
      return importoOvertime ? `giocate:${withRodaz.length}/${cinquine.length}` : all(false)
    }
    default:
      return all(system?.overtimeSelezionato && system.numeroCinquine)
  }
}

function chosenDraws(card: Confirmed | null): string {
  if (card?.tipoAbbonamento === 1) return 'prima-estrazione'
  if (card?.tipoAbbonamento === 2) return 'seconda-estrazione'
  // Choice 0 by itself does not mean both draws: with 2 draws it gives `entrambe-estrazioni`, with
  // 1 `nessuna-estrazione`.
  const hasBoth = card?.tipoAbbonamento === 0 && card.numeroAbbonamenti > 1
  return hasBoth ? 'entrambe-estrazioni' : 'nessuna-estrazione'
}
