/** A scratch ticket, sold by the shops and played online. */
export interface ScratchGame {
  id: number
  name: string
  /** Below info/assets/img/scalfito/ on the resource host. */
  picture: string
  priceCents: number
  topPrizeCents: number
}

export const SCRATCH_GAMES: readonly ScratchGame[] = [
  { id: 11081, name: 'Lampioni', picture: 'lampioni', priceCents: 100, topPrizeCents: 1_000_000 },
  {
    id: 11083,
    name: 'Sette fontane',
    picture: 'sette-fontane',
    priceCents: 500,
    topPrizeCents: 50_000_000,
  },
  {
    id: 11080,
    name: 'Gran pavese',
    picture: 'gran-pavese',
    priceCents: 200,
    topPrizeCents: 2_000_000,
  },
  { id: 11082, name: 'Mercato', picture: 'mercato', priceCents: 300, topPrizeCents: 10_000_000 },
]
