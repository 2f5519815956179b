import { inject } from 'vue'
import type { DrawShowKey } from '@/components/shared/draws/show/drawShow'
import type { DorabellaPlay } from './plays/dorabellaPlays'

/** What the detail shows: the outcome of every play, and the draw in its order. */
export interface PlayedDraw {
  /** The play to open. */
  index: number
  listPlayed: readonly DorabellaPlay[]
  numbersExtracted: readonly number[]
  numbersExtractedExtra: readonly number[]
}

export const DORABELLA_SHOW: DrawShowKey<PlayedDraw> = Symbol('Dorabella draw show')

/** For the panes of the show. */
export function useDorabellaShow() {
  const show = inject(DORABELLA_SHOW)
  if (!show) throw new Error('a pane stands outside its show')
  return show
}
