import { ascending } from '@/core/utils/ascending'
import type { ListedStake } from './giocata'

interface Wording {
  /** What the bet on a position is called. */
  positionBetName: string
  writePositions?: (positions: number[]) => string
}

/** The stake on each kind of bet in cents, in the order in which slips and cards list them. */
export type BetTable = ReturnType<typeof betTable>

export function isPositionBet(key: string): boolean {
  return key.includes('ESTRATTO_DETERMINATO')
}

/** The stakes on positions are added up. A bet that the app does not know is left out. */
export function betTable(
  stakes: readonly ListedStake[],
  { positionBetName, writePositions = ascendingPositions }: Wording,
) {
  const stakeOn = (bet: string) => stakes.findLast(({ key }) => key === bet)?.value ?? 0
  const onPositions = stakes.filter(({ key }) => isPositionBet(key))
  return {
    AMBO: { name: 'Ambo', value: stakeOn('AMBO') },
    TERNO: { name: 'Terno', value: stakeOn('TERNO') },
    QUATERNA: { name: 'Quaterna', value: stakeOn('QUATERNA') },
    CINQUINA: { name: 'Cinquina', value: stakeOn('CINQUINA') },
    AMBETTO: { name: 'Ambetto', value: stakeOn('AMBETTO') },
    ESTRATTO: { name: 'Estratto', value: stakeOn('ESTRATTO') },
    ESTRATTO_DETERMINATO: {
      name: positionBetName,
      value: onPositions.reduce((total, { value }) => total + value, 0),
      posizioni: writePositions(onPositions.map(({ key }) => Number(key.split('_').pop()))),
    },
  }
}

/** "2° 4°" */
function ascendingPositions(positions: number[]): string {
  return `${ascending(positions).join('° ')}°`
}
