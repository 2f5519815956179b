/*
 * Turns a bought slip into the record that the app keeps: the slip's own data, and its draws under
 * scontrini. The draws of its receipts are first merged and sorted by time, then shaped by game,
 * since the kinds name a draw by different fields.
 */
import type { Draw } from '../plays/Game'
import type { Slip } from '../Slip'

/** A bought slip in the form in which the app keeps it. */
export function backupEntry(slip: Slip) {
  const tipo = slip.variant ?? slip.game
  return {
    idSchedina: slip.id,
    tipo,
    contoGioco: slip.account.id,
    idRivenditore: slip.retailerId,
    dataAcquisizione: slip.boughtAt,
    totalAmount: slip.priceCents,
    abbonamenti: slip.subscriptions,
    multiple: slip.multiples,
    scontrini: drawEntries(tipo, distinctDraws(slip)),
  }
}

/** Earliest first. The receipts of a multiple share their draws. */
function distinctDraws({ receipts }: Slip): Draw[] {
  const draws = receipts.flatMap((receipt) => receipt.draws)
  // The type belongs to the key, so draws of two types at one moment both stay, while a draw
  // shared by two receipts counts once.
  const byMoment = new Map(draws.map((draw) => [`${draw.type} ${draw.heldAt}`, draw]))
  return [...byMoment.values()].sort((one, other) => one.heldAt - other.heldAt)
}

function drawEntries(tipo: string, draws: Draw[]): object[] {
  if (tipo === 'DORABELLA') {
    return draws.map((draw) => ({ dataConcorso: draw.heldAt, progGiornaliero: draw.numberOfDay }))
  }
  if (tipo !== 'DIECIEMARBO') {
    return draws.map(({ dayMs }) => ({ tipoGiocata: tipo, dataConcorso: dayMs }))
  }
  const ofType = (wanted: Draw['type']) => draws.filter(({ type }) => type === wanted)
  return [
    ...fiveMinuteEntry(ofType('FREQUENTE')),
    ...ofType('MARBO').map(({ type, heldAt }) => ({ tipoGiocata: type, dataConcorso: heldAt })),
    ...ofType('IMMEDIATA').map(({ type, dayMs }) => ({ tipoGiocata: type, dataConcorso: dayMs })),
  ]
}

/** One entry for the whole run, named after its last draw. */
function fiveMinuteEntry(run: Draw[]): object[] {
  const [first] = run
  const last = run.at(-1)
  // Without five-minute draws the spread in drawEntries then adds nothing.
  if (!first || !last) return []
  // Relies on the order from distinctDraws. Draws 100, 101 and 102 of one day give progGiornaliero
  // 102, progGiornalieroInizio 100 and numeroAbbonamenti 3.
  const entry = {
    tipoGiocata: last.type,
    dataConcorso: last.dayMs,
    progGiornaliero: last.numberOfDay,
    detailScontrino: {
      dataConcorsoFinale: last.dayMs,
      progGiornalieroFine: last.numberOfDay,
      dataConcorsoIniziale: first.dayMs,
      progGiornalieroInizio: first.numberOfDay,
    },
    numeroAbbonamenti: run.length,
  }
  return [entry]
}
