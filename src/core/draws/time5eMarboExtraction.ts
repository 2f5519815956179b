import type { NextExtractionCinqueEMarbo } from './NextExtractionCinqueEMarboController'

/** How the home names the time of the next Dorabella draw. Empty before the first data. */
export interface DorabellaDrawTime {
  label?: string
  altLabel?: string
  /** HH:mm */
  value?: string
  /** Changes with every state of the draws, so that followers know when to look again. */
  fullState?: string
}

type NextDraw = Pick<NextExtractionCinqueEMarbo, 'state' | 'startExtrationDate' | 'progGiornaliero'>

export function time5eMarboExtraction(next: NextDraw): DorabellaDrawTime {
  if (!next.startExtrationDate) return {}
  const value = next.startExtrationDate.toFormat('HH:mm')
  const [label, altLabel] = labelsOf(next)
  return { label, altLabel, value, ...(label && { fullState: label + value }) }
}

/** In one text, for the cards of play proposals. */
export function time5eMarboExtractionQuickGames({ state, startExtrationDate }: NextDraw): string {
  const time = startExtrationDate?.toFormat('HH:mm') ?? ''
  if (state === 'TODAY') return `oggi alle ${time}`
  if (state === 'TOMORROW' || state === 'IN_PROGRESS') return `domani alle ${time}`
  return state
}

function labelsOf({ state, progGiornaliero }: NextDraw): [label: string, altLabel: string] {
  if (state === 'TOMORROW' || state === 'IN_PROGRESS') return ['domani alle', 'domani alle']
  if (state === 'TODAY' && Number(progGiornaliero) === 1) return ['alle', 'alle']
  if (state === 'TODAY' && Number(progGiornaliero) === 2) return ['alle', 'stasera alle']
  return ['', '']
}
