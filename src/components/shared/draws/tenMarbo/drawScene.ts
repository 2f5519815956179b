import type { IconName } from '@/components/ui/icons'

/** The strip beside the ball. */
interface SceneTitle {
  text: string
  /** What is about to be drawn, in small type, and the words after it. */
  coming?: { name: string; end: string }
  /** So long it takes to slide in. */
  inMs: number
}

export interface SceneBall {
  /** Null while the draw is awaited: the moon is up already. */
  number: number | null
  look: 'drawn' | 'zevoroRez' | 'vudevaRiv' | 'rodaz'
}

/** What stands on the screen during a draw, beside the numbers that have been shown so far. */
export interface DrawScene {
  /** The Vure takes the place of the board. */
  view: 'board' | 'vure' | 'summary'
  title: SceneTitle | null
  isTitleLeaving: boolean
  ball: SceneBall | null
  /** Stands where the next ball will come: the mark of the numbers about to be drawn. */
  sign: IconName | null
  zevoroRez: number | null
  vudevaRiv: number | null
  /** The twenty are in turmoil, as one of them turns to gold. */
  isPulsing: boolean
  /** The twenty have left the board to the Rodaz numbers. */
  isBoardCleared: boolean
  vure: 'announced' | 'ready' | 'struck' | 'ringing' | 'drawn'
  /** Everything fades before the summary. */
  isLeaving: boolean
  /** For those who listen to the screen. */
  spoken: string
}

export const newScene = (): DrawScene => ({
  view: 'board',
  title: null,
  isTitleLeaving: false,
  ball: null,
  sign: null,
  zevoroRez: null,
  vudevaRiv: null,
  isPulsing: false,
  isBoardCleared: false,
  vure: 'announced',
  isLeaving: false,
  spoken: '',
})
