/** Every logo by its name, with the field of its drawing in assets/drawings.svg. */
export const LOGOS = {
  brivana: { label: 'Brivana', viewBox: '0 7.5 334.3 70' },
  'brivana-segno': { label: 'Brivana', viewBox: '0 7.9 59.6 68.1' },
  '10emarbo': { label: '10eMarbo', viewBox: '0 7.5 431.3 70' },
  dorabella: { label: 'Dorabella', viewBox: '0 7.5 422.5 70' },
  marbo: { label: 'Marbo', viewBox: '0 7.5 284.6 70' },
  marbopiu: { label: 'Marbo Più', viewBox: '0 0 436.5 77.5' },
  nivarra: { label: 'Nivarra', viewBox: '0 0 320.3 77.5' },
  scalfito: { label: 'Scalfito', viewBox: '0 7.5 344.8 70' },
} as const satisfies Record<string, { label: string; viewBox: string }>

export type LogoName = keyof typeof LOGOS
