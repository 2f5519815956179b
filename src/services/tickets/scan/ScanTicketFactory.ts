import { recordOf } from '../readMembers'
import { nowInWholeSeconds } from '../ticketRecords'
import {
  cinqueEmarboScanDetail,
  dieciEmarboScanDetail,
  marboScanDetail,
  multibetScanDetail,
} from './scanDetails'
import type { ReceiptOutcome, ScannedPlay, ScannedTicket } from './scannedTicket'
import { getEsito, type ScannedGame } from './TicketOutcomeTable'

type Answer = Record<string, unknown>

/** The answer's `tipo` also names the member that holds the play. */
function modelGame(answer: Answer): ScannedPlay | undefined {
  const play = recordOf(answer[String(answer.tipo)])
  switch (answer.tipo) {
    case '10EMARBO':
    case 'DIECIEMARBO':
      return { detail: dieciEmarboScanDetail(play), tipo: 'DIECIEMARBO' }
    case '10EMARBO_MULTIBET':
      return { detail: multibetScanDetail(play), tipo: 'DIECIEMARBO' }
    case 'MARBO':
    case 'MARBOPIU':
      return { detail: marboScanDetail(play), tipo: 'MARBO' }
    case 'DORABELLA':
      return { detail: cinqueEmarboScanDetail(play), tipo: 'DORABELLA' }
  }
}

function outcomeOf(answer: Answer, game: ScannedGame): ReceiptOutcome {
  const { messaggio, codice, vincita } = answer as Partial<ReceiptOutcome>
  return {
    esito: 'OK',
    messaggio: messaggio ?? null,
    codice: codice ?? null,
    codiceEsito: getEsito(game, codice, vincita, messaggio),
    vincita,
    scanDate: nowInWholeSeconds(),
    flag_new: { status: false, updateDate: null },
  }
}

/** Undefined for a refusal, an unknown game or a play that cannot be read. */
export function responseResolver(resp: unknown, qrCode: string): ScannedTicket | undefined {
  try {
    const answer = recordOf(resp)
    const play = answer.esito === 'OK' ? modelGame(answer) : undefined
    return play && { ...outcomeOf(answer, play.tipo), qrCode, ...play }
  } catch {
    return undefined
  }
}

/** The service may send a text in place of the play; the outcome holds all the same. */
export function withFreshOutcome(stored: ScannedTicket, answer: Answer): ScannedTicket {
  return { ...stored, ...outcomeOf(answer, stored.tipo) }
}

/** The app follows no immediate draw, and no run of five-minute draws. */
export function compatibilityChckerController({ tipo, detail }: ScannedTicket): boolean {
  if (tipo !== 'DIECIEMARBO') return true
  const { IMMEDIATA, FREQUENTE } = detail.estrazioni
  return !IMMEDIATA.selezionata && !(FREQUENTE.selezionata && FREQUENTE.numeroAbbonamenti > 1)
}

/** How the notification service wants to hear of the receipt's draw. */
export function subscribedDraw({ tipo, detail }: ScannedTicket) {
  let progressivoGiornaliero = null
  if (tipo === 'DIECIEMARBO') progressivoGiornaliero = detail.progEstrFreq
  if (tipo === 'DORABELLA') progressivoGiornaliero = detail.tipoAbbonamento ?? 2
  const { dataEstrazione, scontrino } = detail
  return { dataEstrazione, progressivoGiornaliero, tipo, idGiocata: scontrino }
}
