import PlayGames from '@/components/shared/PlayGames/PlayGames.vue'
import QuickGames from '@/components/shared/QuickGames/QuickGames.vue'
import QuickQR from './QuickQR.vue'

/** The ways to a first card, by `componentName`: what an empty cart or list of favourites offers. */
export const SUGGESTIONS = { PlayGames, QuickGames, QuickQR }
