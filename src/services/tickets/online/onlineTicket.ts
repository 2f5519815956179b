import { isRecord } from '@/core/isRecord'
import { CLIENT } from '@/core/store'
import type { AwaitedDraw } from '../cycle/drawRules'
import type { Ticket } from '../ticketRecords'

/** The backup's entries are kept as they came, so an id may be a number: compare ids as texts. */
type Id = string | number

/** A gaming account: its number is unique only at its retailer. */
export interface GamingAccount {
  contoGioco: Id
  idRivenditore: Id
}

/** One draw of a slip. */
export interface SlipDraw {
  /** Milliseconds. */
  dataConcorso: number
  /** Absent for Dorabella. */
  tipoGiocata?: string
  progGiornaliero?: number
  /** These two only for a run of five-minute draws. */
  detailScontrino?: {
    dataConcorsoFinale: number
    progGiornalieroFine: number
    dataConcorsoIniziale: number
    progGiornalieroInizio: number
  }
  numeroAbbonamenti?: number
}

export interface OnlineDetail extends GamingAccount {
  /** Absent for Marbo. */
  tipoModalita?: string
  multiple: number
  abbonamenti: number
  tipo: 'DIECIEMARBO' | 'MARBO' | 'MARBOPIU' | 'DORABELLA'
  scontrini: SlipDraw[]
  /** The moment of the purchase. */
  dataAcquisizione: number
  idSchedina: Id
  /** Cents. */
  totalAmount: number
}

/** A slip bought online. It carries no outcome: that is on its remote page. */
export interface OnlineTicket extends Ticket {
  esito: string
  messaggio: string | null
  codice: null
  codiceEsito: null
  vincita: null
  detail: OnlineDetail
  /** "MARBOPIU" only from the backup; a MarboPiu slip bought here says so in its detail alone. */
  tipo: OnlineDetail['tipo']
  restored?: { processed: boolean }
}

export function newOnlineTicket(
  { esito, messaggio, tipo }: Pick<OnlineTicket, 'esito' | 'messaggio' | 'tipo'>,
  detail: OnlineDetail,
): OnlineTicket {
  const noOutcome = { codice: null, codiceEsito: null, vincita: null }
  const flag_new = { status: false, updateDate: null }
  return { esito, messaggio, ...noOutcome, detail, tipo, flag_new }
}

export function slipIdOf({ detail }: Pick<OnlineTicket, 'detail'>): string {
  return String(detail.idSchedina)
}

export function accountOf({ contoGioco, idRivenditore }: GamingAccount): GamingAccount {
  return { contoGioco: String(contoGioco), idRivenditore: String(idRivenditore) }
}

export function isSameAccount(one: GamingAccount, other: GamingAccount): boolean {
  return (
    String(one.contoGioco) === String(other.contoGioco) &&
    String(one.idRivenditore) === String(other.idRivenditore)
  )
}

export function holdsAccount(accounts: readonly GamingAccount[], wanted: GamingAccount): boolean {
  return accounts.some((account) => isSameAccount(account, wanted))
}

/** The account that is logged in for the numbers games. */
export function loggedAccount(): GamingAccount | undefined {
  const session = CLIENT.logged && CLIENT.stateClient // a failed logout leaves its session behind
  return session ? { contoGioco: session.idContoGioco, idRivenditore: session.vendorId } : undefined
}

/** An entry of the backup may come without the list, or with a damaged one. */
export function drawsOf({ scontrini }: OnlineDetail): SlipDraw[] {
  return Array.isArray(scontrini) ? scontrini.filter(isRecord) : []
}

/** Whether all the draws of the slip were run at its purchase. */
export function instantTicketsCheckerController(ticket: OnlineTicket): boolean {
  return awaitedDraw(ticket).kind === 'IMMEDIATA'
}

export function awaitedDraw({ tipo, detail }: OnlineTicket): AwaitedDraw {
  const draws = drawsOf(detail)
  const lastDrawMs = Number(latest(draws)?.dataConcorso ?? detail.dataAcquisizione ?? Infinity)
  if (draws.length === 0) return { kind: 'UNKNOWN', lastDrawMs }

  if (tipo === 'MARBO' || tipo === 'MARBOPIU') return { kind: 'MARBO', lastDrawMs }
  if (tipo === 'DORABELLA') {
    const isDayDraw = Number(draws.at(-1)?.progGiornaliero) === 1
    return { kind: isDayDraw ? 'DORABELLA_DAY' : 'DORABELLA_NIGHT', lastDrawMs }
  }
  if (tipo !== 'DIECIEMARBO') return { kind: 'UNKNOWN', lastDrawMs }

  const last = latest(draws.filter(({ tipoGiocata }) => tipoGiocata !== 'IMMEDIATA'))
  if (!last) return { kind: 'IMMEDIATA', lastDrawMs }
  if (last.tipoGiocata !== 'FREQUENTE') {
    return { kind: last.tipoGiocata === 'MARBO' ? 'TIED' : 'UNKNOWN', lastDrawMs }
  }
  const progressive = Number(last.progGiornaliero ?? NaN)
  return { kind: 'FREQUENTE', lastDrawMs, dayMs: last.dataConcorso, progressive }
}

function latest(draws: readonly SlipDraw[]): SlipDraw | undefined {
  return draws.reduce<SlipDraw | undefined>(
    (found, draw) => (found && found.dataConcorso > draw.dataConcorso ? found : draw),
    undefined,
  )
}
