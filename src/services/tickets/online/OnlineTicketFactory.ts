/*
 * Turns the result of an online purchase into a ticket with the draws it takes part in.
 * responseResolver maps the server's game name to one of three readers, which build the detail
 * from the card, the combinations and the options. The readers stop with an exception at a member
 * they can't use, and responseResolver turns that into undefined. The draws listed here carry the
 * days and numbers by which a slip can be followed later.
 */
import { toDateTime } from '@/core/dates/dateTime'
import { DRAW_TYPES } from '@/services/games/drawTypes'
import type { TicketTrackingConfig } from '../cycle/trackingConfig'
import { dayStartMs, idOf, listOf, numberOf, recordOf } from '../readMembers'
import {
  newOnlineTicket,
  type OnlineDetail,
  type OnlineTicket,
  type SlipDraw,
} from './onlineTicket'

/** What the result screen of a purchase hands over. */
export interface SaveRequest {
  /** The slip's `card` and `combinations`, as the game has them. */
  detail: unknown
  /** The game's option lists; `concorsiMarbo` among them for plays on the Marbo draw. */
  options?: unknown
  type: 'gameFlow'
}

type Members = Record<string, unknown>

interface Slip {
  card: Members
  combinations: unknown
  options: unknown
  extractions: TicketTrackingConfig['extractions']
}

/**
 * A name that isn't listed is kept as it is, so MARBO needs no entry.
 */
const GAME_TYPES = new Map([
  ['10EMARBO', 'DIECIEMARBO'],
  ['10EMARBO_MULTIBET', 'DIECIEMARBO'],
  ['DIECI_E_MARBO', 'DIECIEMARBO'],
  ['DAILYGAME', 'DORABELLA'],
  ['CINQUEEMARBO', 'DORABELLA'],
])

/**
 * The keys decide which games can become tickets at all.
 */
const DETAILS = new Map([
  ['DIECIEMARBO', dieciEmarboOnlineDetail],
  ['MARBO', marboOnlineDetail],
  ['DORABELLA', dorabellaOnlineDetail],
])

function getGameType(serverType: string): string {
  return GAME_TYPES.get(serverType) ?? serverType
}

/** Undefined for an unknown game or a slip that cannot be read. The ticket shares nothing with the request. */
export function responseResolver(
  { detail, options }: SaveRequest,
  extractions: Slip['extractions'],
): OnlineTicket | undefined {
  // One catch serves all readers, so a half-read slip never leaves here.
  try {
    const card = recordOf(recordOf(detail).card)
    const { combinations } = recordOf(detail)
    const tipo = getGameType(idOf(card.tipoGioco))
    const modelGame = DETAILS.get(tipo)
    if (!modelGame) return undefined
    const answer = { esito: card.esito, messaggio: card.messaggio, tipo } as OnlineTicket
    return newOnlineTicket(answer, modelGame({ card, combinations, options, extractions }))
  } catch {
    return undefined
  }
}

/**
 * The retailer is passed in because Dorabella has it beside the combinations and the other games
 * on the card.
 */
function purchase(card: Members, retailerId: unknown) {
  return {
    contoGioco: idOf(card.contoGioco),
    idRivenditore: idOf(retailerId),
    dataAcquisizione: numberOf(card.data),
    idSchedina: idOf(card.idSchedina),
    totalAmount: numberOf(card.importoTotale),
  }
}

function dieciEmarboOnlineDetail(slip: Slip): OnlineDetail {
  const { card } = slip
  // A draw type absent from the card reads as an empty record, and so as not selected.
  const chosen = DRAW_TYPES.map((type) => recordOf(recordOf(card.estrazioni)[type] ?? {})).filter(
    ({ selezionata }) => selezionata,
  )
  // A count of 1 is an ordinary play and adds nothing: runs of 4 and 1 give 4, and 1 alone gives
  // 0. An absent count is skipped too.
  const sumAboveOne = (name: string) =>
    chosen.reduce((sum, draw) => sum + (Number(draw[name]) > 1 ? Number(draw[name]) : 0), 0)
  return {
    tipoModalita: String(card.tipoModalita ?? ''),
    multiple: sumAboveOne('numeroMultiple'),
    abbonamenti: sumAboveOne('numeroAbbonamenti'),
    tipo: 'DIECIEMARBO',
    scontrini: listOf(recordOf(slip.combinations).giocate)
      .map(recordOf)
      .filter(({ selezionata }) => selezionata)
      .flatMap((play) => dieciEmarboDraws(play, slip)),
    ...purchase(card, card.ricevitoria),
  }
}

function dieciEmarboDraws(play: Members, { card, options, extractions }: Slip): SlipDraw[] {
  const tipoGiocata = idOf(play.tipoGiocata)
  if (tipoGiocata === 'MARBO') {
    const { hour, minute } = extractions.MARBO.time
    const drawTime = { hour: Number(hour), minute: Number(minute) }
    // One entry for each contest day, set to the configured hour: with 20:00, the contest 20260502
    // becomes 2 May at 20:00.
    return contestDays(options, play.codiceConcorsoFinale).map((dayMs) => ({
      tipoGiocata,
      dataConcorso: toDateTime(dayMs).set(drawTime).toMillis(),
    }))
  }
  if (tipoGiocata !== 'FREQUENTE') {
    // Immediate draws are run at the purchase, and may come without the code of a day.
    const day = play.codiceConcorsoFinale ?? toDateTime(numberOf(card.data)).toFormat('yyyyMMdd')
    return [{ tipoGiocata, dataConcorso: dayStartMs(day) }]
  }

  // A run of five-minute draws is one entry that carries its last day and number; where it began
  // is kept in `detailScontrino`.
  const dataConcorso = dayStartMs(play.codiceConcorsoFinale)
  const progGiornaliero = numberOf(play.progressivoGiornalieroFine)
  const detailScontrino = {
    dataConcorsoFinale: dataConcorso,
    progGiornalieroFine: progGiornaliero,
    dataConcorsoIniziale: dayStartMs(play.codiceConcorsoIniziale),
    progGiornalieroInizio: numberOf(play.progressivoGiornalieroInizio),
  }
  const numeroAbbonamenti = numberOf(play.numeroAbbonamenti ?? 1)
  return [{ tipoGiocata, dataConcorso, progGiornaliero, detailScontrino, numeroAbbonamenti }]
}

/**
 * Any `tipoGiocoImp` other than 'Marbo' makes a MARBOPIU. The draws stand at the start of their
 * day, without an hour.
 */
function marboOnlineDetail({ card, options }: Slip): OnlineDetail {
  const tipo = card.tipoGiocoImp === 'Marbo' ? 'MARBO' : 'MARBOPIU'
  return {
    multiple: numberOf(card.multiple ?? 1),
    abbonamenti: numberOf(card.abbonamenti ?? 1),
    tipo,
    scontrini: contestDays(options, card.concorsoFinale).map((dataConcorso) => ({
      tipoGiocata: tipo,
      dataConcorso,
    })),
    ...purchase(card, card.ricevitoria),
  }
}

function dorabellaOnlineDetail({ card, combinations }: Slip): OnlineDetail {
  const all = recordOf(combinations)
  // A CLASSICA slip has its draws inside the combinations, and the first one's are taken; other
  // slips list them once for all. Below, a draw without a number gets 2.
  const holder = card.tipoModalita === 'CLASSICA' ? recordOf(listOf(all.combinazioni)[0]) : all
  return {
    tipoModalita: String(card.tipoModalita ?? ''),
    multiple: numberOf(card.numeroMultiple ?? 1),
    abbonamenti: numberOf(card.numeroAbbonamenti ?? 1),
    tipo: 'DORABELLA',
    scontrini: listOf(holder.scontrini)
      .map(recordOf)
      .map((draw) => ({
        dataConcorso: numberOf(draw.dataConcorso),
        progGiornaliero: numberOf(draw.progGiornaliero ?? 2),
      })),
    ...purchase(card, all.ricevitoria),
  }
}

/** The start of each Marbo contest's day, up to and including the slip's last. */
function contestDays(options: unknown, lastContest: unknown): number[] {
  // With 20260502 as the last contest, those of 1 and 2 May stay and later ones drop out. If all
  // listed contests are later, the list is empty and the ticket has no draws; without any list
  // there is no ticket.
  const lastDayMs = dayStartMs(lastContest)
  return listOf(recordOf(options).concorsiMarbo)
    .map((contest) => dayStartMs(recordOf(contest).codice))
    .filter((dayMs) => dayMs <= lastDayMs)
}
