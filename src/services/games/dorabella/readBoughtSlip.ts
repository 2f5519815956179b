/*
 * Normalises the service's answers about a bought Dorabella slip: its detail, its combinations or
 * receipts, and the plays of a system. Each exported reader copies the answer first and then
 * overwrites the members it understands, so the rest survives. The play mode is read before the
 * plays, because it decides whether combinazioni or scontrini is expected and which receipt
 * carries plays.
 */
import { optionalNumber, readNumber } from '@/core/draws/drawAnswers'
import {
  idText,
  isDrawDate,
  pageIn,
  readPlayedNumbers,
  readRecords,
  recordsIn,
} from '../answerMembers'
import type { GameAnswer, Page } from '../gameRequests'
import type { TransactionId } from '../purchase/purchaseNotices'
import type {
  ClassicCombination,
  DorabellaCombinationsDetail,
  DorabellaSlipDetail,
  ReceiptWithPlays,
  SystemOutcomes,
} from './boughtSlip'
import { isSystem, type PlayMode } from './giocata'
import { drawChoice, optionalMomentMs, readCinquina, readPlayMode, rodazCents } from './playMembers'

// The play is paid: these throw only if the answer does not say what was bought, and for how much.
// They keep the members that they don't know, for the filing of the slip.

type Members = Record<string, unknown>

export function readSlipDetail(answer: GameAnswer): DorabellaSlipDetail {
  const tipoModalita = readPlayMode(answer.tipoModalita)
  const idSchedina = idText(answer.idSchedina)
  if (!idSchedina) throw new TypeError('idSchedina is missing')
  // A missing subscription count becomes 1. The roots are read only for a system; in the other
  // modes radiciSistema is set to undefined, whatever the answer held.
  return {
    ...answer,
    idSchedina,
    tipoModalita,
    importoAddebito: readNumber(answer, 'importoAddebito'),
    data: optionalMomentMs(answer.data),
    numeroAbbonamenti: optionalNumber(answer.numeroAbbonamenti) ?? 1,
    numeroCinquine: optionalNumber(answer.numeroCinquine),
    radiciSistema: isSystem(tipoModalita) ? readPlayedNumbers(answer, 'radiciSistema') : undefined,
    contoGioco: idText(answer.contoGioco),
  }
}

/** The request stands in for what the answer does not repeat. */
export function readCombinationsDetail(
  answer: GameAnswer,
  request: { idTransazione: TransactionId; paginazione: Page },
): DorabellaCombinationsDetail {
  const tipoModalita = readPlayMode(answer.tipoModalita)
  // An empty transaction id falls back to the one in the request. The result of readPlays is
  // spread last so that its converted plays replace the raw combinazioni or scontrini copied from
  // the answer.
  return {
    ...answer,
    tipoModalita,
    overtimeSelezionato: answer.overtimeSelezionato === true,
    tipoAbbonamento: drawChoice(answer.tipoAbbonamento),
    dataIniziale: optionalMomentMs(answer.dataIniziale),
    dataTimestamp: optionalMomentMs(answer.dataTimestamp),
    concorsoIniziale: isDrawDate(answer.concorsoIniziale) ? answer.concorsoIniziale : undefined,
    idTransazione: idText(answer.idTransazione) || request.idTransazione,
    paginazione: pageIn(answer.paginazione, request.paginazione),
    ...readPlays(answer, tipoModalita),
  }
}

export function readSystemOutcomes(answer: GameAnswer): SystemOutcomes {
  // map also passes the index, so plays without a position are numbered from 1 within this answer.
  const cinquine = readRecords(answer, 'cinquine').map(readCinquina)
  return { ...answer, scontrino: idText(answer.scontrino), cinquine }
}

function readPlays(answer: Members, mode: PlayMode) {
  if (mode === 'CLASSICA') {
    return { combinazioni: readRecords(answer, 'combinazioni').map(readClassicCombination) }
  }
  // Every receipt holds the same plays, and those of a system come by a request of their own.
  const scontrini = readRecords(answer, 'scontrini').map((receipt, place): ReceiptWithPlays => ({
    ...readReceipt(receipt),
    numeroCinquine: optionalNumber(receipt.numeroCinquine),
    importoBase: optionalNumber(receipt.importoBase),
    cinquine:
      mode === 'PLURIMA' && place === 0 ? readRecords(receipt, 'cinquine').map(readCinquina) : [],
  }))
  // For a PLURIMA slip with three receipts, the first holds the plays and the other two an empty
  // list; for a system every list is empty.
  return { scontrini }
}

function readClassicCombination(play: Members): ClassicCombination {
  return {
    ...play,
    numeriGiocati: readPlayedNumbers(play, 'numeriGiocati'),
    importoBase: optionalNumber(play.importoBase),
    importoOvertime: rodazCents(play),
    scontrini: recordsIn(play.scontrini).map(readReceipt),
  }
}

/**
 * Receipts of every mode pass through here, so their id goes through idText in each case.
 */
function readReceipt(receipt: Members) {
  return { ...receipt, scontrino: idText(receipt.scontrino) }
}
