import { formatDateInYYYYMMDD, timeConverterDay } from '@/core/displayFilters'
import type {
  ReceiptVerifyResponse,
  TenMarboDrawRecord,
  VerifiedMultibet,
  VerifiedTenMarboPlay,
} from '../receipt/receiptAnswer'

type TenMarboPlay = VerifiedTenMarboPlay | VerifiedMultibet
type Stakes = Partial<VerifiedTenMarboPlay>

const DRAW_KINDS = {
  FREQUENTE: 'Estrazione 5 minuti',
  IMMEDIATA: 'Estrazione Immediata',
  MARBO: 'Estrazione Legata al Marbo',
}

/** The options that were played; a gold number costs as much as the play itself. */
export function tenMarboStakes(play: Stakes): { name: string; cents: number }[] {
  const { importoBase = 0, importoNumeroSpeciale, importoDoppioOro } = play
  const stakes = [
    { name: '10eMarbo', cents: importoBase },
    { name: 'Zevoro Rez', cents: importoNumeroSpeciale || importoDoppioOro ? importoBase : 0 },
    { name: 'Vudeva Riv', cents: importoDoppioOro ? importoBase : 0 },
    { name: 'Rodaz', cents: play.importoOvertime ?? 0 },
    { name: 'Vure', cents: play.importoGong ?? 0 },
  ]
  return stakes.filter(({ cents }) => cents > 0)
}

/** "ESTRAZIONE DI giovedì 11/06/2026" for a play that is tied to the Marbo draw. */
export function drawTitle(play: TenMarboPlay, draw: TenMarboDrawRecord): string {
  const { dataEstrazione, tipoGiocata } = play
  if (tipoGiocata !== 'MARBO' || !dataEstrazione) return numberedDrawTitle(play, draw)
  return `ESTRAZIONE DI ${timeConverterDay(dataEstrazione)} ${formatDateInYYYYMMDD(dataEstrazione)}`
}

/** "ESTRAZIONE N.227 del 11/06/2026"; an immediate draw has no number. */
export function numberedDrawTitle(
  { dataEstrazione }: TenMarboPlay,
  { progressivoGiornaliero }: TenMarboDrawRecord,
): string {
  const day = dataEstrazione ? formatDateInYYYYMMDD(dataEstrazione) : ''
  const number = progressivoGiornaliero ? ` N.${progressivoGiornaliero}` : ''
  return `ESTRAZIONE${number} del ${day}`
}

export function drawKind(play: TenMarboPlay, hasSpecialPrizes: boolean): string {
  const isSpecial =
    hasSpecialPrizes && play.tipoGiocata === 'FREQUENTE' && play.numeroAbbonamenti === 1
  return `${DRAW_KINDS[play.tipoGiocata] ?? ''}${isSpecial ? ' con premi speciali' : ''}`
}

/** From which draw on, and for how many. */
export function drawLines(
  play: TenMarboPlay,
  isFirstNumbered = play.tipoGiocata !== 'MARBO',
): string[] {
  const { tipoGiocata, dataEstrazione, progEstrFreq, numeroAbbonamenti } = play
  const first = isFirstNumbered && progEstrFreq ? `dalla n.${progEstrFreq} ` : ''
  return [
    ...(dataEstrazione && tipoGiocata !== 'IMMEDIATA'
      ? [`${first}del ${formatDateInYYYYMMDD(dataEstrazione)}`]
      : []),
    ...(numeroAbbonamenti > 1 ? [`per ${numeroAbbonamenti} estrazioni`] : []),
  ]
}

/**
 * The draw that judges the play, once it is held. A play on several draws is not judged by the first
 * of them.
 */
export function judgingDraw(
  { dataExtraction }: ReceiptVerifyResponse,
  { numeroAbbonamenti }: TenMarboPlay,
): TenMarboDrawRecord | undefined {
  return numeroAbbonamenti > 1 ? undefined : heldDraw(dataExtraction)
}

export function heldDraw(
  draw: ReceiptVerifyResponse['dataExtraction'],
): TenMarboDrawRecord | undefined {
  return draw && 'numeriEstratti' in draw && draw.numeriEstratti.length > 0 ? draw : undefined
}
