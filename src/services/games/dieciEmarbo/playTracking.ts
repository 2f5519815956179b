/*
 * Turns a 10eMarbo play and its chosen options into flat texts and amounts for tracking. The play
 * is first narrowed to its selected draw types, from which the draw text and the combination words
 * are derived; cents become euro, and the option texts are added last. Without a play those texts
 * and amounts are empty strings, while the game name and the options remain.
 */
import { DRAW_TYPES, type DrawType } from '../drawTypes'
import type { PlayFields } from '../root/gameTracking'
import type { DrawChoice, SlipAmounts } from './giocata'

/** Which options the player has chosen. */
type ChosenOptions = Record<'overtime' | 'NS' | 'DO' | 'gong', 'schedina' | 'no'>

export const NO_OPTIONS: Readonly<ChosenOptions> = {
  overtime: 'no',
  NS: 'no',
  DO: 'no',
  gong: 'no',
}

type Draws = Record<DrawType, DrawChoice>
type TrackedPlay = Pick<SlipAmounts, 'importoBase' | 'importoTotale'> & { estrazioni: Draws }

/** The analysts' texts: each but the first begins with a bar, also when it stands alone. */
const DRAW_TEXTS = { FREQUENTE: '5 minuti', MARBO: '|legata al marbo', IMMEDIATA: '|immediata' }

export function getModelOptions({ NS, DO, overtime, gong }: ChosenOptions) {
  return {
    oroDoppioOro: `oro | ${NS} - doppio_oro | ${DO}`,
    extra: `extra | ${overtime}`,
    gong: `gong | ${gong}`,
  }
}

export function getCombinations(estrazioni: Draws): string {
  const draws = selectedTypes(estrazioni).map((type) => estrazioni[type])
  // Judged over all selected draws together, so several words can apply: one draw with 1 multiple
  // and 1 subscription beside another with 3 multiples gives "singola|multipla".
  const words = {
    singola: draws.some((draw) => draw.numeroMultiple === 1 && draw.numeroAbbonamenti === 1),
    multipla: draws.some((draw) => draw.numeroMultiple > 1),
    abbonamento: draws.some((draw) => draw.numeroAbbonamenti > 1),
  }
  return Object.entries(words)
    .flatMap(([word, applies]) => (applies ? word : []))
    .join('|')
}

/** What the tracking of a purchase or a booking says about a 10eMarbo play, or about none. */
export function playFields(
  play: TrackedPlay | null,
  options: ChosenOptions,
  writeEuro: (euro: number) => number | string = Number,
): PlayFields {
  const draws = play ? selectedTypes(play.estrazioni) : []
  return {
    transactionGame: '10emarbo',
    transactionGameDetail: play ? getCombinations(play.estrazioni) : '',
    transactionGameDraw: draws.map((type) => DRAW_TEXTS[type]).join(''),
    transactionAmount: play ? writeEuro(play.importoBase / 100) : '',
    transactionAmountTotal: play ? writeEuro(play.importoTotale / 100) : '',
    dedadudozi: '',
    ...getModelOptions(options),
  }
}

function selectedTypes(estrazioni: Partial<Draws>) {
  // The result follows the order of DRAW_TYPES, not that of the record, and a type missing from
  // the record counts as not selected.
  return DRAW_TYPES.filter((type) => estrazioni[type]?.selezionata)
}
