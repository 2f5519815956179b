import brivana from '@/assets/logos/brivana.svg?raw'
import brivanaSegno from '@/assets/logos/brivana-segno.svg?raw'
import dieciEmarbo from '@/assets/logos/10emarbo.svg?raw'
import dorabella from '@/assets/logos/dorabella.svg?raw'
import marbo from '@/assets/logos/marbo.svg?raw'
import marbopiu from '@/assets/logos/marbopiu.svg?raw'
import nivarra from '@/assets/logos/nivarra.svg?raw'
import scalfito from '@/assets/logos/scalfito.svg?raw'

export const LOGOS = {
  brivana: { markup: brivana, label: 'Brivana' },
  'brivana-segno': { markup: brivanaSegno, label: 'Brivana' },
  '10emarbo': { markup: dieciEmarbo, label: '10eMarbo' },
  dorabella: { markup: dorabella, label: 'Dorabella' },
  marbo: { markup: marbo, label: 'Marbo' },
  marbopiu: { markup: marbopiu, label: 'Marbo Più' },
  nivarra: { markup: nivarra, label: 'Nivarra' },
  scalfito: { markup: scalfito, label: 'Scalfito' },
} as const satisfies Record<string, { markup: string; label: string }>

export type LogoName = keyof typeof LOGOS
