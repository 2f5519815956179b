/*
 * Reads a Marbo play from an answer's detail: numbers from the panel, wheels and stakes from the
 * detail itself. The time of the answer, not the phone's clock, decides on the promotion.
 */
import { optionalNumber, readNumbers } from '@/core/draws/drawAnswers'
import { readText } from '@/core/readText'
import { readPlayedNumbers, readRecords } from '@/services/games/answerMembers'
import type { ListedStake } from '@/services/games/marbo/giocata'
import { textsIn } from '@/services/games/marbo/playMembers'
import type { MarboProposal } from '../proposalCard'

/** As the game takes it over: a MarboPiu play, too, says "MARBO". */
export interface MarboPlay extends Omit<MarboProposal, 'saved' | 'sorti' | 'tipo'> {
  tipo: 'MARBO'
  sorti: ListedStake[]
}

/**
 * In lower case these are also the detail's field names: "AMBO" reads its stake from "ambo".
 */
const BETS = ['ESTRATTO', 'AMBO', 'TERNO', 'QUATERNA', 'CINQUINA', 'AMBETTO'] as const

export function marboPlay(
  detail: Record<string, unknown>,
  totalAmount: number,
  answeredAtMs: number | undefined,
): MarboPlay {
  // Only the first panel counts; with none, the numbers are read from an empty record.
  const [panel = {}] = readRecords(detail, 'pannelli')
  const numeri = readPlayedNumbers(panel, 'marcature')
  const abbonamenti = optionalNumber(detail.numeroAbbonamenti) ?? 1
  const multiple = optionalNumber(detail.numeroMultiple) ?? 1
  const ruote = textsIn(detail.ruote).map((wheel) => wheel.toUpperCase())
  const sorti = stakesOf(detail)
  const last = {
    numeroOro: Boolean(detail.opzioneOro),
    totalAmount,
    ruotaDedadudoziInPromozione: isPromotionOn(detail, answeredAtMs)
      ? readText(detail.ruotaDedadudozi).toUpperCase()
      : '',
  }
  // The two forms differ in member order too, which JSON text keeps; the parser's tests check the
  // order of the plain one.
  const giocataPromozionale = readText(detail.marboPiu)
  return giocataPromozionale
    ? { numeri, ruote, sorti, abbonamenti, multiple, giocataPromozionale, tipo: 'MARBO', ...last }
    : { tipo: 'MARBO', abbonamenti, multiple, ruote, sorti, numeri, ...last }
}

/** A bet that is not played stands here with 0. */
function stakesOf(detail: Record<string, unknown>): ListedStake[] {
  const stakeOn = (field: string) => optionalNumber(detail[field]) ?? 0
  // One stake holds for each position: 100 on [3, 1] gives two entries of 100. Without a stake the
  // positions aren't read.
  const onPosition = stakeOn('estrattoDet')
  const positions = onPosition > 0 ? readNumbers(detail.posizioniEstrattoDet) : []
  return [
    ...BETS.map((key) => ({ key, value: stakeOn(key.toLowerCase()) })),
    ...positions.map((position) => ({
      key: `ESTRATTO_DETERMINATO_${position}`,
      value: onPosition,
    })),
  ]
}

/**
 * Both ends belong to the promotion. A missing time becomes NaN, which fails every comparison, so
 * no wheel is named.
 */
function isPromotionOn(detail: Record<string, unknown>, atMs = NaN): boolean {
  const { dataInizioDedadudozi, dataFineDedadudozi } = detail
  const fromMs = optionalNumber(dataInizioDedadudozi) ?? NaN
  const toMs = optionalNumber(dataFineDedadudozi) ?? NaN
  return fromMs <= atMs && atMs <= toMs
}
