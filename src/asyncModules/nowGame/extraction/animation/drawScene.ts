import type { SceneBall } from '@/components/shared/draws/tenMarbo/drawScene'

/** What comes in at the start of the draw, in this order. */
export const DRAW_PARTS = ['header', 'panel', 'controls', 'play', 'cells'] as const
export type DrawPart = (typeof DRAW_PARTS)[number]

export interface BigBall {
  currentNumber: number
  look: SceneBall['look']
  /** A hit swells before it leaves. */
  move: 'coming' | 'matched' | 'leaving'
}

/** What stands on the screen of the quick play's draw. */
export interface DrawScene {
  view: 'draw' | 'outcome'
  entered: readonly DrawPart[]
  /** The twenty make room for the Rodaz numbers. */
  panel: 'twenty' | 'twentyLeaving' | 'rodaz'
  ball: BigBall | null
  numberExtrated: readonly number[]
  numeriOvertimeExtracted: readonly number[]
  zevoroRez: number | null
  vudevaRiv: number | null
  /** The falling balls wear a gold ring. */
  isGold: boolean
  /** Everything leaves before the outcome. */
  isLeaving: boolean
  isBoxShown: boolean
  /** The box stands: a win gets its rays and coins. */
  hasEnded: boolean
  /** For those who listen to the screen. */
  spoken: string
}

export const newScene = (): DrawScene => ({
  view: 'draw',
  entered: [],
  panel: 'twenty',
  ball: null,
  numberExtrated: [],
  numeriOvertimeExtracted: [],
  zevoroRez: null,
  vudevaRiv: null,
  isGold: false,
  isLeaving: false,
  isBoxShown: false,
  hasEnded: false,
  spoken: '',
})
