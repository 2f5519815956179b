/*
 * Turns a bought slip into the three answers about it: its detail, its amounts with the range of
 * draws, and its receipts. All of them rest on `receiptsOfType` and `drawsOfType`, which sort the
 * slip's receipts by draw type. The draws therefore come from what was issued, not from the
 * present time.
 */
import { contestCode } from '../../../draws/marboContests'
import type { DrawType, TenMarboPlay } from '../../../plays/dieciEmarbo'
import type { TenMarboRules } from '../../../resources/dieciEmarbo/dieciEmarboRules'
import type { Receipt, Slip } from '../../../Slip'
import { amountsOf, drawBlocksOf, joinsSpecialHours } from './playRecords'
import { promotionOf } from './promotionServices'

type TenMarboSlip = Slip<TenMarboPlay>

export function slipDetail(slip: TenMarboSlip, rules: TenMarboRules) {
  const { play } = slip
  const blocks = drawBlocksOf(play)
  // Pre-validation foresees the draws from the clock; here the receipts tell which were really
  // bought.
  const partecipaHH = joinsSpecialHours(play, drawsOfType(slip, 'FREQUENTE'), rules)
  return {
    tipoGioco: 'DIECI_E_MARBO',
    tipoModalita: '',
    numeri: play.numbers,
    numeroGong: play.gongNumber,
    ...amountsOf(play),
    estrazioni: { ...blocks, FREQUENTE: { ...blocks.FREQUENTE, partecipaHH } },
    promozioneOnline: promotionOf(slip),
  }
}

/** The first and last draw of each draw type. */
export function slipAmounts(slip: TenMarboSlip) {
  const blocks = drawBlocksOf(slip.play)
  const block = (type: DrawType) => {
    // Follows the order of the receipts, so first and last are right only while those are in order
    // of draw. A type that was not played gives an empty list and null codes.
    const days = drawsOfType(slip, type).map(({ dayMs }) => contestCode(dayMs))
    return {
      ...blocks[type],
      codiceConcorsoIniziale: days[0] ?? null,
      codiceConcorsoFinale: days.at(-1) ?? null,
    }
  }
  const frequent = drawsOfType(slip, 'FREQUENTE')
  return {
    idSchedina: slip.id,
    importoOvertimeBase: amountsOf(slip.play).importoOvertimeBase,
    paginazione: { index: 0, group: 3, records: slip.play.parts.length },
    importi: {
      FREQUENTE: {
        ...block('FREQUENTE'),
        progressivoGiornalieroInizio: frequent[0]?.numberOfDay ?? null,
        progressivoGiornalieroFine: frequent.at(-1)?.numberOfDay ?? null,
        scontrini: receiptsOfType(slip, 'FREQUENTE').map(receiptRecord),
      },
      MARBO: block('MARBO'),
      IMMEDIATA: {
        ...block('IMMEDIATA'),
        concorso: drawsOfType(slip, 'IMMEDIATA')[0]?.heldAt ?? null,
      },
    },
  }
}

/** The receipt ids of the draw types that were played. */
export function slipReceipts(slip: TenMarboSlip) {
  const frequent = receiptsOfType(slip, 'FREQUENTE')
  const tied = receiptsOfType(slip, 'MARBO')
  const immediate = receiptsOfType(slip, 'IMMEDIATA')
  // Multiples put several receipts on one day; the set leaves each day once, in order of first
  // appearance. Two draws with two multiples make four receipts but two entries, each with two
  // receipts.
  const tiedDays = [...new Set(drawsOfType(slip, 'MARBO').map(({ dayMs }) => dayMs))]
  return {
    idTransazione: slip.transactionId,
    scontrini: {
      ...(frequent.length > 0 && {
        FREQUENTE: {
          dataRaccoltaFrequenteInizio: frequent[0]?.draws[0]?.dayMs,
          scontrini: frequent.map(receiptRecord),
        },
      }),
      ...(tied.length > 0 && {
        MARBO: tiedDays.map((dayMs) => ({
          concorso: contestCode(dayMs),
          scontrini: tied.filter(({ draws }) => draws[0]?.dayMs === dayMs).map(receiptRecord),
        })),
      }),
      ...(immediate.length > 0 && { IMMEDIATA: { scontrini: immediate.map(receiptRecord) } }),
    },
  }
}

function receiptsOfType({ receipts }: TenMarboSlip, type: DrawType): Receipt[] {
  // The first draw speaks for the whole receipt, which must not mix types. A receipt without draws
  // belongs to no type.
  return receipts.filter(({ draws }) => draws[0]?.type === type)
}

/**
 * A draw held by several receipts appears once for each of them.
 */
function drawsOfType(slip: TenMarboSlip, type: DrawType) {
  return receiptsOfType(slip, type).flatMap(({ draws }) => draws)
}

const receiptRecord = ({ id }: Receipt) => ({ scontrino: id, stato: 'EMESSA' })
