/*
 * Answers a pre-validation: it checks that the game is open, reads the play, holds it against the
 * rules and then describes its price, first draw and possible wins. Refusals also carry the
 * members of `OK` and differ by their `messaggio`. The clock and the rules are read once per
 * request, so that all parts of an answer rest on the same moment and the same limits.
 */
import { OK } from '../../../answers'
import { isDorabellaClosed } from '../../../draws/dorabellaContests'
import type { Operator } from '../../../Operator'
import type { OperatorRequest } from '../../../OperatorRequest'
import {
  COMBINATION_LENGTH,
  dorabellaPriceCents,
  drawPriceCents,
  drawsOf,
  type DorabellaPlay,
} from '../../../plays/dorabella'
import type { DorabellaRules } from '../../../resources/dorabella/dorabellaRules'
import { cinquineOf, firstDrawRecord, playRecord, rodazRecord, systemNumbers } from './playRecords'
import { readPlay } from './readPlay'
import { isWithinLimits, limitsOf, rulesOf } from './rules'

/** Prices a play and names the first draw that it would take part in. */
export function prevalidate(operator: Operator, { fields }: OperatorRequest) {
  const now = operator.clock.now()
  const rules = rulesOf(operator)
  // A closed game ends the matter here: the answer has the warning alone, without price or draw,
  // even for a play that could not be read.
  if (isDorabellaClosed(now)) return { ...OK, messaggio: 'WARNING_GIOCO_CHIUSO' }
  // Asked before the play is read, because `isWithinLimits` would refuse the same play with the
  // general validation message.
  if (fields.tipoModalita === 'SISTEMA_RIDOTTO' && !limitsOf('SISTEMA_RIDOTTO', rules).isOffered) {
    return { ...OK, messaggio: 'ERRORE_SISTEMI_RIDOTTI' }
  }
  const play = readPlay(fields)
  if (!play || !isWithinLimits(play, rules)) {
    return { ...OK, messaggio: 'ERRORE_VALIDAZIONE_SCHEDINA' }
  }
  return {
    ...OK,
    ...playRecord(play),
    ...firstDrawRecord(drawsOf(play, now)),
    ...winRange(play, rules),
    importoTotale: dorabellaPriceCents(play),
    ...modeBlock(play),
  }
}

/** Of a full system all its combinations together, else of one combination. */
function winRange(play: DorabellaPlay, rules: DorabellaRules) {
  const isFull = play.tipoModalita === 'SISTEMA_INTEGRALE'
  // The key into the win tables: a full system of 7 numbers looks up NUMERO_PRONOSTICI_7, while
  // other modes use the length of one combination. A size that the rules lack leaves the amounts
  // undefined instead of throwing.
  const size = `NUMERO_PRONOSTICI_${isFull ? systemNumbers(play).length : COMBINATION_LENGTH}`
  return {
    importoVincitaMinimo: rules.importoVincita[size]?.PRONOSTICI_INDOVINATI_2,
    importoVincitaMassimo: rules.importoVincita[size]?.PRONOSTICI_INDOVINATI_5,
    importoVincitaMinimoOvertime: rules.importoVincitaOvertime[size]?.PRONOSTICI_INDOVINATI_2,
    importoVincitaMassimoOvertime: rules.importoVincitaOvertime[size]?.PRONOSTICI_INDOVINATI_5,
  }
}

/** Its amounts are those of one draw. */
function modeBlock(play: DorabellaPlay) {
  const { combinations } = play
  const { importoBase: importo, importoOvertime } = playRecord(play)
  const drawCents = drawPriceCents(combinations)
  const cinquine = cinquineOf(combinations)
  // Here `importoOvertime` is the Rodaz of one combination and `importoTotaleOvertime` that of
  // all: 6 combinations with 50 cents each give 50 and 300. The first may stand for the rest,
  // since `readPlay` gives all combinations of a system the same amounts.
  const system = {
    numeri: systemNumbers(play),
    numeroCinquine: combinations.length,
    importo,
    ...rodazRecord(combinations[0]?.rodazCents ?? 0),
    importoTotaleOvertime: importoOvertime,
  }
  switch (play.tipoModalita) {
    case 'CLASSICA':
      // A classic play has exactly one combination, so the price of the draw is also the total of
      // its row.
      return {
        giocate: cinquine.map(({ posizione, ...row }) => ({
          combinazione: posizione,
          ...row,
          importo,
          importoTotale: drawCents,
        })),
      }
    case 'PLURIMA':
      return { giocatePlurima: { importo, importoOvertime, cinquine } }
    case 'SISTEMA_INTEGRALE':
      // The full system is described by its numbers and counts alone; the reduced one below lists
      // its combinations too.
      return { giocateSistemaIntegrale: { ...system, importoTotaleSistemaIntegrale: drawCents } }
    case 'SISTEMA_RIDOTTO':
      return {
        giocateSistemaRidotto: { ...system, importoTotaleSistemaRidotto: drawCents, cinquine },
      }
  }
}
