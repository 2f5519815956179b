/*
 * Turns the service's answer to a pre-validation into the typed record that the rest of the game
 * works with. The members common to all modes are read first, then the block that belongs to the
 * mode that was sent, and both are merged into one flat object. Nothing here catches: an exception
 * from any reader rejects the answer as a whole, so no half-read play comes out.
 */
import { optionalNumber, readNumber } from '@/core/draws/drawAnswers'
import { isRecord } from '@/core/isRecord'
import { isDrawDate, readPlayedNumbers, readRecords } from '../answerMembers'
import type { GameAnswer } from '../gameRequests'
import type { DorabellaPrevalidationAnswer, PlayMode } from './giocata'
import { drawChoice, optionalMomentMs, readCinquina, rodazCents } from './playMembers'

type Members = Record<string, unknown>

/**
 * The same names serve to look a block up in the answer and as members of the result. A new play
 * mode does not compile until it has an entry here.
 */
const BLOCK_NAMES = {
  CLASSICA: 'giocate',
  PLURIMA: 'giocatePlurima',
  SISTEMA_INTEGRALE: 'giocateSistemaIntegrale',
  SISTEMA_RIDOTTO: 'giocateSistemaRidotto',
} as const satisfies Record<PlayMode, keyof DorabellaPrevalidationAnswer>

/** Throws unless the answer says what the play that was sent costs, and for which draws. */
export function readPreValidation(
  answer: GameAnswer,
  tipoModalita: PlayMode,
): DorabellaPrevalidationAnswer {
  // Held in a constant so that the check below narrows its type for the returned object.
  const { concorsoIniziale } = answer
  if (!isDrawDate(concorsoIniziale)) throw new TypeError('concorsoIniziale is no day')
  // Its choice of the draw goes back in the purchase: a guess could buy other draws.
  if (answer.tipoAbbonamento == null) throw new TypeError('tipoAbbonamento is missing')
  return {
    tipoModalita,
    importoTotale: readNumber(answer, 'importoTotale'),
    importoBase: optionalNumber(answer.importoBase),
    concorsoIniziale,
    dataIniziale: optionalMomentMs(answer.dataIniziale),
    numeroAbbonamenti: readNumber(answer, 'numeroAbbonamenti'),
    tipoAbbonamento: drawChoice(answer.tipoAbbonamento),
    progGiornaliero: readNumber(answer, 'progGiornaliero'),
    importoOvertime: rodazCents(answer),
    overtimeSelezionato: answer.overtimeSelezionato === true,
    importoVincitaMinimo: optionalNumber(answer.importoVincitaMinimo),
    importoVincitaMassimo: optionalNumber(answer.importoVincitaMassimo),
    importoVincitaMinimoOvertime: optionalNumber(answer.importoVincitaMinimoOvertime),
    importoVincitaMassimoOvertime: optionalNumber(answer.importoVincitaMassimoOvertime),
    ...readBlock(answer, tipoModalita),
  }
}

/**
 * Gives an object with a single member, the block of `mode`, so spreading it adds nothing else.
 * Blocks of other modes in the answer are ignored.
 */
function readBlock(answer: Members, mode: PlayMode): Partial<DorabellaPrevalidationAnswer> {
  // Classic plays are a list directly in the answer; the other modes have one record.
  if (mode === 'CLASSICA') return { giocate: readRecords(answer, 'giocate').map(readClassicPlay) }
  const block = answer[BLOCK_NAMES[mode]]
  if (!isRecord(block)) throw new TypeError(`${BLOCK_NAMES[mode]} is missing`)

  // Read from the block, not from the answer, which has an `importoOvertime` of its own.
  const stakes = { importo: readNumber(block, 'importo'), importoOvertime: rodazCents(block) }
  if (mode === 'PLURIMA') {
    const cinquine = readRecords(block, 'cinquine').map(readCinquina)
    return { giocatePlurima: { ...stakes, cinquine } }
  }
  const system = {
    ...stakes,
    numeri: readPlayedNumbers(block),
    numeroCinquine: readNumber(block, 'numeroCinquine'),
    overtimeSelezionato: block.overtimeSelezionato === true,
  }
  if (mode === 'SISTEMA_INTEGRALE') {
    // A missing overtime total counts as 0, while the system's own total goes through
    // `readNumber`.
    const totals = {
      importoTotaleOvertime: optionalNumber(block.importoTotaleOvertime) ?? 0,
      importoTotaleSistemaIntegrale: readNumber(block, 'importoTotaleSistemaIntegrale'),
    }
    return { giocateSistemaIntegrale: { ...system, ...totals } }
  }
  const importoTotaleSistemaRidotto = readNumber(block, 'importoTotaleSistemaRidotto')
  // Unlike an integral system, a reduced one lists its cinquine besides their number.
  const cinquine = readRecords(block, 'cinquine').map(readCinquina)
  return { giocateSistemaRidotto: { ...system, importoTotaleSistemaRidotto, cinquine } }
}

function readClassicPlay(play: Members) {
  return {
    numeri: readPlayedNumbers(play),
    importoOvertime: rodazCents(play),
    importoTotale: readNumber(play, 'importoTotale'),
  }
}
