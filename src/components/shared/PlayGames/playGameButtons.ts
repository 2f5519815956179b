import type { LogoName } from '@/components/ui/logos'
import type { ClientRecord } from '@/core/store'
import type { ConfiguredAction } from '@/services/navigation/configuredActions'

/** The products by the class of their button, with the colours and the name of each. */
export const PRODUCTS = {
  dieciemarbo: { colours: 'is-10emarbo', logo: '10emarbo', row: 'numbers' },
  dorabella: { colours: 'is-dorabella', logo: 'dorabella', row: 'numbers' },
  marbo: { colours: 'is-marbo', logo: 'marbo', row: 'numbers' },
  scfonline: { colours: 'is-scalfito', logo: 'scalfito', row: 'tickets' },
  nivarra: { colours: 'is-nivarra', logo: 'nivarra', row: 'tickets' },
} as const satisfies Record<string, { colours: string; logo: LogoName; row: string }>

type Product = keyof typeof PRODUCTS

interface PlayGameButton {
  title: string
  icon?: string
  class: Product
  action?: ConfiguredAction
}

export interface PlayGamesConfig {
  title?: string
  buttons?: PlayGameButton[]
}

const NUMBERS_GAMES: Product[] = ['dieciemarbo', 'dorabella', 'marbo']

/** What the player can play where they are logged in; without a login record the numbers games. */
export function productsOf(client?: ClientRecord | null): Product[] {
  if (!client) return NUMBERS_GAMES
  return [
    ...(client.logged ? NUMBERS_GAMES : []),
    ...(client.loggedSCF ? (['scfonline'] as const) : []),
    ...(client.loggedKDV ? (['nivarra'] as const) : []),
  ]
}

/** Neighbours of one kind share a row, as houses in a street. */
export function inRows(buttons: readonly PlayGameButton[]): PlayGameButton[][] {
  const rows: PlayGameButton[][] = []
  for (const button of buttons) {
    const neighbour = rows.at(-1)?.at(-1)
    const isSameRow = neighbour && PRODUCTS[neighbour.class].row === PRODUCTS[button.class].row
    if (isSameRow) rows.at(-1)?.push(button)
    else rows.push([button])
  }
  return rows
}
