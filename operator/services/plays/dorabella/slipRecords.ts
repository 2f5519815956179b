/*
 * Describes a bought Dorabella slip: its summary, its combinations with their receipts, and the
 * contents of one receipt of a system. The records of the play come from the same helpers as in
 * pre-validation, so both name things alike. A classic play lists receipts under its combination,
 * while the other modes list combinations under each receipt.
 */
import { isSystem, type DorabellaPlay, type DorabellaSystem } from '../../../plays/dorabella'
import { recordOf } from '../../../recordOf'
import type { Receipt, Slip } from '../../../Slip'
import { pageOf } from '../pageOf'
import { NOT_FOUND } from '../purchaseServices'
import { cinquineOf, firstDrawRecord, playRecord, systemNumbers } from './playRecords'

type DorabellaSlip = Slip<DorabellaPlay>
type Members = Record<string, unknown>

export function slipDetail({ play }: DorabellaSlip) {
  return {
    tipoGioco: 'DAILYGAME',
    ...playRecord(play),
    numeroCinquine: play.combinations.length,
    radiciSistema: isSystem(play.tipoModalita) ? systemNumbers(play) : null,
  }
}

/** All receipts, whatever the page: the app files the slip's draws from this one answer. */
export function slipCombinations(slip: DorabellaSlip, { paginazione }: Members, now: number) {
  // `records` counts the combinations, not the receipts. The first draw is taken from the first
  // receipt that has one, so the order of the receipts matters; a slip without any draws makes
  // `firstDrawRecord` throw.
  const { play, receipts } = slip
  return {
    ...playRecord(play),
    ...firstDrawRecord(receipts.flatMap(({ draws }) => draws)),
    dataTimestamp: now,
    idTransazione: slip.transactionId,
    ricevitoria: slip.retailerId,
    paginazione: { ...recordOf(paginazione), records: play.combinations.length },
    ...(play.tipoModalita === 'CLASSICA' ? singlePlayRecord(slip) : receiptsRecord(slip)),
  }
}

/** The combinations that one receipt of a system holds. */
export function systemOutcomes(system: DorabellaSystem, slip: DorabellaSlip, fields: Members) {
  const receipt = slip.receipts.find(({ id }) => id === fields.scontrino)
  // A receipt that exists is still not found when asked for under the other kind of system. The
  // combinations are those of the whole play, since each receipt holds them all.
  if (!receipt || slip.play.tipoModalita !== system) return NOT_FOUND
  const cinquine = pageOf(cinquineOf(slip.play.combinations), fields.paginazione)
  return { scontrino: receipt.id, cinquine }
}

function singlePlayRecord({ play, receipts }: DorabellaSlip) {
  return {
    combinazioni: play.combinations.map(({ numeri, stakeCents, rodazCents }) => ({
      numeriGiocati: numeri,
      importoBase: stakeCents,
      importoOvertime: rodazCents,
      scontrini: receipts.map(receiptRecord),
    })),
  }
}

/** The combinations of a system are asked for one receipt at a time. */
function receiptsRecord({ play, receipts }: DorabellaSlip) {
  // Built once, as it is the same for each receipt. A system leaves `cinquine` empty but keeps the
  // true count in `numeroCinquine`; `systemOutcomes` gives the rows.
  const contents = {
    numeroCinquine: play.combinations.length,
    importoBase: playRecord(play).importoBase,
    cinquine: isSystem(play.tipoModalita) ? [] : cinquineOf(play.combinations),
  }
  return { scontrini: receipts.map((receipt) => ({ ...receiptRecord(receipt), ...contents })) }
}

/**
 * Takes the first draw of the receipt alone; without one, the date and the number of the day stay
 * undefined.
 */
function receiptRecord({ id, draws: [draw] }: Receipt) {
  return { scontrino: id, dataConcorso: draw?.heldAt, progGiornaliero: draw?.numberOfDay }
}
