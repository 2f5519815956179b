import type { Component } from 'vue'
import ForFunGamesCard from './cards/ForFunGamesCard.vue'
import NearPdvCard from './cards/NearPdvCard.vue'
import NewsCard from './cards/NewsCard.vue'
import PictureCard from './cards/PictureCard.vue'
import TopWinCard from './cards/TopWinCard.vue'

export interface CardKind {
  card: Component
  /** Without it a card takes the width of the row. */
  slidesPerView?: number
}

/** The kinds of cards; a host may ask for other widths in its carousel options. */
export const CARD_KINDS = {
  newsCard: { card: NewsCard, slidesPerView: 1.57 },
  topWinCard: { card: TopWinCard, slidesPerView: 1.57 },
  inEvidenceCard: { card: PictureCard, slidesPerView: 2.79 },
  quickQRCard: { card: PictureCard, slidesPerView: 2.79 },
  retailersCard: { card: PictureCard, slidesPerView: 2.79 },
  homeNewsCard: { card: PictureCard },
  profileCard: { card: PictureCard },
  GenericBanner: { card: PictureCard },
  forFunGamesCards: { card: ForFunGamesCard, slidesPerView: 2.47 },
  nearPdvCard: { card: NearPdvCard, slidesPerView: 1.57 },
} as const satisfies Record<string, CardKind>

export type CardType = keyof typeof CARD_KINDS
