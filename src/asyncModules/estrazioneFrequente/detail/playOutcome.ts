import { toEuro } from '@/core/displayFilters'
import { cloneJSObject } from '@/core/utils/records'
import type { SavedCard } from '@/services/cart/savedCard'
import { buildEndConvertToStrCard } from '@/services/games/cards/buildEndConvertToStrCard'
import type { FrequentPlay, FrequentPlays, FrequentSubscriptionDraw } from '../engine/frequentPlays'

/** A play as the detail shows it. */
export interface ShownPlay extends FrequentPlay {
  /** The draws of a subscription; empty until the server has told them. */
  giocateFrequentiAbbonamento: FrequentSubscriptionDraw[]
  /** What all those draws have won, in cents. */
  vincitaTotale: number
  cardStringForFavorites: SavedCard | null
}

export const isSubscription = (play: FrequentPlay) => play.numeroRaccolteFrequenti > 1

export function toShownPlay(play: FrequentPlay): ShownPlay {
  return {
    ...cloneJSObject(play),
    giocateFrequentiAbbonamento: [],
    vincitaTotale: 0,
    cardStringForFavorites: buildEndConvertToStrCard({
      typeGame: '10EMARBO',
      origin: 'estrazioneFrequenteDetail',
      card: play,
    }),
  }
}

/** Adds what the server tells of the draws of a subscription. */
export function addSubscriptionDraws(
  play: ShownPlay,
  draws: readonly FrequentSubscriptionDraw[],
  { progressivoGiornaliero }: FrequentPlays['raccoltaFrequente'],
): void {
  // A subscription can go on past midnight, where the numbers begin again.
  play.giocateFrequentiAbbonamento = [...draws].sort(
    (one, other) =>
      one.dataRaccolta - other.dataRaccolta ||
      one.progressivoGiornaliero - other.progressivoGiornaliero,
  )
  play.vincitaTotale = draws.reduce((sum, draw) => sum + draw.importoVincitaNetto, 0)
  const shownDraw = draws.find((draw) => draw.progressivoGiornaliero === progressivoGiornaliero)
  if (shownDraw) play.vincitaCS = shownDraw.vincitaCS
}

/** A draw can be won before its amount is told. */
const hasWon = ({ vincitaTotale, giocateFrequentiAbbonamento: draws }: ShownPlay) =>
  vincitaTotale > 0 || draws.some(({ esitoGiocata }) => esitoGiocata === 'VINCENTE')

/** The words of the outcome. */
export function outcomeOf(play: ShownPlay) {
  const title = 'Complimenti!'
  switch (play.esitoGiocata) {
    case 'VINCENTE':
      return {
        title,
        text: 'hai vinto',
        amount: play.importoVincitaNetto > 0 ? `${toEuro(play.importoVincitaNetto)} €` : undefined,
        isWin: true,
      }
    case 'PERDENTE':
      return { title: 'Giocata non vincente' }
    case 'NON_NOTO':
      if (!isSubscription(play)) {
        return {
          title: "L'esito non è ancora disponibile,",
          text: 'verificalo su movimenti e giocate.',
        }
      }
      if (!hasWon(play)) return { title: 'Abbonamento in corso' }
      return {
        title,
        text: 'Per ora stai vincendo',
        amount: play.vincitaTotale > 0 ? toEuro(play.vincitaTotale) : undefined,
        currency: '€',
        isWin: true,
      }
  }
}

/** The tracking key of the outcome, for those outcomes that have one. */
export function outcomeKey(play: ShownPlay): string | undefined {
  const isRunning = isSubscription(play) && !hasWon(play)
  const word =
    play.esitoGiocata === 'NON_NOTO' ? isRunning && 'ABBONAMENTO_IN_CORSO' : play.esitoGiocata
  return word ? `S6_ANIMAZIONE_5_MINUTI_ESITO_${word}` : undefined
}
