/*
 * Reads the XML of a booked wager back into a card for display. Text values first regain their
 * types, then single values become lists where a list is due, and a builder chosen by the play's
 * tipologia renames the members to those of a stored card. The result goes through readDisplayCard
 * as JSON text. Broken XML and unknown games give undefined instead of throwing, which callers use
 * to skip or to doubt a wager.
 */
import { listOf, readXml } from '@/core/http/readXml'
import { isRecord } from '@/core/isRecord'
import { readDisplayCard, type DisplayCard } from '../displayCard'

type Play = Record<string, unknown>

/**
 * A list member missing here would arrive as a bare value whenever it holds one item: a single
 * number 5 has to become a list with 5 in it.
 */
const LIST_FIELDS = ['combinazioni', 'cinquine', 'poste', 'numeri', 'ruote']

/** The card of a wager, from its XML; undefined when it is unreadable or of an unknown game. */
export function convertXml2JSonSchedina(xml: string): DisplayCard | undefined {
  let play: unknown
  try {
    // The members of a play come without a common root, which XML requires, so one is put around
    // them.
    play = withTypes(readXml(`<card>${xml}</card>`).card)
  } catch {
    return undefined // no XML
  }
  return isRecord(play) ? coreParseQuintexToMobile(tryParser(play)) : undefined
}

function withTypes(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(withTypes)
  if (isRecord(value)) {
    return Object.fromEntries(Object.entries(value).map(([key, one]) => [key, withTypes(one)]))
  }
  if (value === 'true' || value === 'false') return value === 'true'
  // Only plain decimals convert: "100" becomes 100 and "-2.5" becomes -2.5, while "1e3" and an
  // empty text stay text.
  return typeof value === 'string' && /^-?\d+(\.\d+)?$/.test(value) ? Number(value) : value
}

/** XML doesn't tell a list of one from a single value. */
function tryParser(play: Play): Play {
  const lists = LIST_FIELDS.filter((field) => field in play).map(
    (field) => [field, listOf(play[field])] as const,
  )
  return { ...play, ...Object.fromEntries(lists) }
}

function coreParseQuintexToMobile(play: Play): DisplayCard | undefined {
  const card = CARD_BUILDERS.get(play.tipologia)?.(play)
  // JSON.stringify drops undefined members, so a field that the XML lacks is absent from the card.
  return card && readDisplayCard(JSON.stringify(card))
}

const CARD_BUILDERS = new Map<unknown, (play: Play) => object>([
  ['MARBO', marboCard],
  ['DIECI_E_MARBO', dieciEMarboCard],
  ['DORA_BELLA', dorabellaCard],
])

function marboCard(play: Play) {
  const tipo = 'MARBO'
  const { numeri, ruote, poste: sorti, giocataPromozionale } = play
  const { numeroAbbonamenti: abbonamenti, numeroMultiple: multiple } = play
  const numeroOro = play.numeroOro || false
  return giocataPromozionale
    ? { numeri, ruote, sorti, numeroOro, abbonamenti, multiple, giocataPromozionale, tipo }
    : { tipo, abbonamenti, multiple, ruote, sorti, numeroOro, numeri }
}

function dieciEMarboCard(play: Play) {
  const doppioOro = Number(play.importoDO) > 0
  // The terminal's play sets importoNS for doppioOro as well, so it means numeroSpeciale only
  // while importoDO is not above 0. Amounts of 200 and 200 give doppioOro alone; 200 and 0 give
  // numeroSpeciale.
  return {
    numeri: play.numeri,
    importo: play.importoDieciEMarbo,
    estrazioni: play.estrazioni,
    numeroSpeciale: Number(play.importoNS) > 0 && !doppioOro,
    doppioOro,
    tipo: 'DIECIEMARBO',
    numeroGong: play.numeroGong || null,
  }
}

function dorabellaCard(play: Play) {
  const { tipoModalita, multiple, abbonamenti, importoBase: importo } = play
  const head = { tipoModalita, multiple, abbonamenti }
  const tail = { tipoAbbonamento: play.tipoAbbonamento, tipo: 'CINQUEEMARBO' }

  if (tipoModalita === 'CLASSICA') {
    // No tipoModalita is needed, as pricing takes a missing one for CLASSICA, and the stakes are
    // in the rows.
    return { multiple, abbonamenti, giocate: play.combinazioni, ...tail }
  }
  if (tipoModalita === 'PLURIMA') return { ...head, cinquine: play.cinquine, importo, ...tail }
  const { numeri, numeroCinquine, overtimeSelezionato, importoOvertime } = play
  return { ...head, numeri, importo, numeroCinquine, overtimeSelezionato, importoOvertime, ...tail }
}
