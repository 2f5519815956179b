/*
 * Turns an answer of the proposals service into cards in one pass: the models of the three games
 * are gathered into a single list, sorted, and converted one by one. For each model, proposedPlay
 * picks the converter by the game's name, and internalParser then adds the serialised play and the
 * members that only a card has. A model that fails is logged and dropped, so the rest of the list
 * still comes through.
 */
import { optionalNumber, readNumber } from '@/core/draws/drawAnswers'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import { readText } from '@/core/readText'
import { ascending } from '@/core/utils/ascending'
import { recordsIn } from '@/services/games/answerMembers'
import { betTable } from '@/services/games/marbo/betTable'
import { dorabellaPlay, type DorabellaPlay } from './plays/dorabellaPlay'
import { marboPlay, type MarboPlay } from './plays/marboPlay'
import { tenMarboPlay } from './plays/tenMarboPlay'
import type { DorabellaProposal, MarboProposal, ProposalCard, TenMarboPlay } from './proposalCard'

type Play = MarboPlay | TenMarboPlay | DorabellaPlay

/**
 * The cards of an answer of the proposals service, sorted by their names. A proposal that can't be
 * converted is left out; an answer without the list of games is refused.
 */
export function coreParserToMobile(answer: unknown): ProposalCard[] {
  if (!isRecord(answer) || !isRecord(answer.proposteDiGiocataPdv)) {
    throw new TypeError('proposals: proposteDiGiocataPdv is missing')
  }
  const answeredAtMs = optionalNumber(answer.timestamp)
  const { mrb, mrb10, drb } = answer.proposteDiGiocataPdv
  // The sort works on the new array that flatMap makes, so the answer keeps its own order. Equal
  // names stay in the order mrb, mrb10, drb, because sorting is stable.
  return [mrb, mrb10, drb]
    .flatMap((game) => recordsIn(isRecord(game) ? game.modelliGiocata : null))
    .sort(sortAlphaNum)
    .flatMap((model) => {
      // The try stands inside the callback, so an error costs one card and not the whole list. The
      // empty array returned below adds nothing to the result.
      try {
        const play = proposedPlay(model, answeredAtMs)
        if (play) return [internalParser(play)]
        logInfo('[proposals]', 'unknown kind of play', model.nome)
      } catch (error) {
        logInfo('[proposals]', 'damaged proposal', model.nome, error)
      }
      return []
    })
}

/** A name that ends in 9 stands before the same name with a 10. */
function sortAlphaNum(one: Record<string, unknown>, other: Record<string, unknown>): number {
  return readText(one.nome).localeCompare(readText(other.nome), 'it', { numeric: true })
}

/** The order of a play's members is that of the text which its game is handed. */
function proposedPlay(model: Record<string, unknown>, answeredAtMs?: number): Play | undefined {
  const { tipoGiocata: type, dettaglioGiocata: detail } = model
  // A missing part throws and is logged as damaged, whereas an unknown game returns undefined
  // further down and is logged as an unknown kind.
  if (!isRecord(type) || !isRecord(type.verticaleDiGioco) || !isRecord(detail)) {
    throw new TypeError('the proposal lacks its game or its play')
  }
  const game = type.verticaleDiGioco
  const totalAmount = readNumber(model, 'costoModello')
  if (game.nome === 'Marbo') return marboPlay(detail, totalAmount, answeredAtMs)
  if (game.nome === '10eMarbo') return tenMarboPlay(detail, totalAmount)
  if (game.nome !== 'Dorabella') return undefined
  const stakeCents = readNumber(game, 'costoGiocata')
  return dorabellaPlay(detail, totalAmount, { kind: type.nome, stakeCents })
}

function internalParser(play: Play): ProposalCard {
  // Taken before the card's own members are added, so a card whose tipo becomes MARBOPIU still has
  // MARBO in its saved text.
  const saved = JSON.stringify(play)
  if (play.tipo === 'MARBO') return parseMarbo(play, saved)
  if (play.tipo === 'CINQUEEMARBO') return parse5eMarbo(play, saved)
  return { ...play, saved }
}

function parseMarbo(play: MarboPlay, saved: string): MarboProposal {
  const tipo = play.giocataPromozionale ? 'MARBOPIU' : 'MARBO'
  // The table replaces the raw sorti of the play, since it is written after the spread.
  const sorti = betTable(play.sorti, { positionBetName: 'Estratto det', writePositions })
  return { ...play, saved, tipo, sorti }
}

/** "1° 3°" */
const writePositions = (positions: number[]) =>
  ascending(positions)
    .map((position) => `${position}°`)
    .join(' ')

function parse5eMarbo(play: DorabellaPlay, saved: string): DorabellaProposal {
  // The presence of the member decides, whatever its value.
  return 'giocate' in play ? { ...play, saved, tipoModalita: 'CLASSICA' } : { ...play, saved }
}
