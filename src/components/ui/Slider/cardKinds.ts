import type { Component } from 'vue'
import ForFunGamesCard from './cards/ForFunGamesCard.vue'
import NearPdvCard from './cards/NearPdvCard.vue'
import NewsCard from './cards/NewsCard.vue'
import PictureCard from './cards/PictureCard.vue'
import TopWinCard from './cards/TopWinCard.vue'

interface CardKind {
  card: Component
  /** Pixels; without it a card takes the width of the row. */
  width?: number
}

/** The kinds of cards; a host may ask for other widths. */
export const CARD_KINDS = {
  newsCard: { card: NewsCard, width: 240 },
  topWinCard: { card: TopWinCard, width: 240 },
  inEvidenceCard: { card: PictureCard, width: 132 },
  quickQRCard: { card: PictureCard, width: 132 },
  retailersCard: { card: PictureCard, width: 132 },
  homeNewsCard: { card: PictureCard },
  profileCard: { card: PictureCard },
  GenericBanner: { card: PictureCard },
  forFunGamesCards: { card: ForFunGamesCard, width: 150 },
  nearPdvCard: { card: NearPdvCard, width: 240 },
} as const satisfies Record<string, CardKind>

export type CardType = keyof typeof CARD_KINDS
