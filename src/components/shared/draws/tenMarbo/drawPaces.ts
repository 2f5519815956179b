/** How one number comes: its title slides in, its ball grows and shrinks, then it lands. */
interface NumberPace {
  /** The title has slid in. */
  ballAtMs: number
  titleOutAtMs: number
  lengthMs: number
}

export interface DrawPace {
  /** Of the twenty. */
  number: NumberPace
  rodaz: NumberPace
  /** The Vure is announced by a light that goes up and down four times. */
  blinkMs: number
  /** The hammer takes so long to reach the gong. */
  gongAfterMs: number
  /** Three sound waves come, and go, one after another. */
  waveMs: number
  /** From the Vure's ball to the summary. */
  vureHoldMs: number
}

/** The five-minute draw takes its time; the immediate ones follow each other. */
export const DRAW_PACES = {
  frequent: {
    number: { ballAtMs: 500, titleOutAtMs: 1500, lengthMs: 2000 },
    rodaz: { ballAtMs: 500, titleOutAtMs: 1500, lengthMs: 2000 },
    blinkMs: 600,
    gongAfterMs: 300,
    waveMs: 500,
    vureHoldMs: 5000,
  },
  immediate: {
    number: { ballAtMs: 500, titleOutAtMs: 1000, lengthMs: 1600 },
    rodaz: { ballAtMs: 400, titleOutAtMs: 1000, lengthMs: 1500 },
    blinkMs: 400,
    gongAfterMs: 200,
    waveMs: 400,
    vureHoldMs: 3200,
  },
} as const satisfies Record<string, DrawPace>
