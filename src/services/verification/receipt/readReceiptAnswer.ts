import { readNumbers } from '@/core/draws/drawAnswers'
import { isRecord } from '@/core/isRecord'
import { recordsIn } from '@/services/games/answerMembers'
import { readPrize } from '../outcome/prizes'
import type {
  ReceiptDrawAnswer,
  ReceiptGame,
  ReceiptVerifyResponse,
  TenMarboDrawRecord,
  VerifiedPlays,
} from './receiptAnswer'

type Members = Record<string, unknown>

/** What the service says, before the entry screen completes it. */
type ReceiptAnswer = Omit<
  ReceiptVerifyResponse,
  'typeScan' | 'codeNumber' | 'icon' | 'codice' | 'message' | 'dataExtraction'
>

/** An answer without an outcome gives the service's word for it, if there is one. */
export function readReceiptAnswer(answer: unknown): ReceiptAnswer | { refusal: string | null } {
  if (!isRecord(answer)) return { refusal: null }
  const { esito, messaggio, tipo } = answer
  if (esito !== 'OK' || !isWord(messaggio) || !isWord(tipo)) {
    return { refusal: isWord(messaggio) ? messaggio : null }
  }
  return {
    esito,
    messaggio,
    // A game that we don't know stays as it is: whoever reads `tipo` has an answer for it.
    tipo: tipo as ReceiptGame,
    vincita: readWin(answer.vincita),
    ...readPlay(answer, tipo),
    presenteInRilettura: answer.presenteInRilettura === true,
    statoStoricizzazione: isWord(answer.statoStoricizzazione)
      ? answer.statoStoricizzazione
      : undefined,
    multibet: answer.multibet === true,
    estrazioneMarbo: readWheels(answer.estrazioneMarbo),
    estrazioneDedadudozi: readSymbols(answer.estrazioneDedadudozi),
    numeroOro: answer.numeroOro === true,
    numeriEstratti: readNumbers(answer.numeriEstratti),
    numeriOvertime: readNumbers(answer.numeriOvertime),
  }
}

const isWord = (value: unknown): value is string => typeof value === 'string' && value !== ''

function readWin(win: unknown): ReceiptVerifyResponse['vincita'] {
  if (!win) return undefined
  const { vincitaSpeciale, ricevitoria }: Members = isRecord(win) ? win : {}
  return {
    importoVincita: prizeOf(win),
    vincitaSpeciale: vincitaSpeciale === true,
    ricevitoria: isPointOfSale(ricevitoria) ? ricevitoria : null,
  }
}

/** What stands in place of the record may be the prize itself. */
const prizeOf = (win: unknown) => readPrize(isRecord(win) ? win.importoVincita : win)

const isPointOfSale = (value: unknown): value is string | number =>
  typeof value === 'string' || typeof value === 'number'

const isList = Array.isArray

/** What the screens cannot do without. A play that lacks it counts as none: the outcome stands. */
const IS_READABLE: Record<ReceiptGame, (play: Members) => boolean> = {
  MARBO: isMarboPlay,
  MARBOPIU: isMarboPlay,
  '10EMARBO': ({ numeri }) => isList(numeri),
  '10EMARBO_MULTIBET': ({ elencoGiocateSingole }) => haveNumbers(elencoGiocateSingole),
  DORABELLA: ({ numeri, cinquine }) => (cinquine ? haveNumbers(cinquine) : isList(numeri)),
}

function haveNumbers(plays: unknown): boolean {
  return isList(plays) && plays.every((play) => isRecord(play) && isList(play.numeri))
}

function isMarboPlay({ numeri, ruota, ruote, poste, simbomarbiGiocati }: Members): boolean {
  const hasWheels = isList(ruote) && ruote.every((wheel) => isRecord(wheel) && isWord(wheel.ruota))
  const hasSymbols = isList(simbomarbiGiocati ?? [])
  return isList(numeri) && isList(ruota) && hasWheels && isRecord(poste) && hasSymbols
}

function readPlay(answer: Members, tipo: string): VerifiedPlays {
  const play = answer[tipo]
  if (!Object.hasOwn(IS_READABLE, tipo) || !isRecord(play)) return {}
  if (!IS_READABLE[tipo as ReceiptGame](play)) return {}
  const isDay = /^\d{8}$/.test(String(play.dataEstrazione))
  return { [tipo]: { ...withoutDamage(play), ...(!isDay && { dataEstrazione: '' }) } }
}

const COMPOUND_MEMBERS = new Set([
  'numeri',
  'ruota',
  'ruote',
  'poste',
  'posteOro',
  'simbomarbiGiocati',
  'elencoGiocateSingole',
  'cinquine',
])

/** All other members are shown as they are, and an object would read "[object Object]". */
function withoutDamage(shown: Members): Members {
  const isWhole = ([name, value]: [string, unknown]) =>
    COMPOUND_MEMBERS.has(name) || typeof value !== 'object' || value === null
  return Object.fromEntries(Object.entries(shown).filter(isWhole))
}

function readWheels(wheels: unknown): ReceiptVerifyResponse['estrazioneMarbo'] {
  const drawn = recordsIn(wheels).flatMap(({ ruota, nome, numeriEstratti }) =>
    isWord(ruota) && isList(numeriEstratti)
      ? [{ ruota, ...(isWord(nome) && { nome }), numeriEstratti: readNumbers(numeriEstratti) }]
      : [],
  )
  return drawn.length > 0 ? drawn : undefined
}

function readSymbols(draw: unknown): ReceiptVerifyResponse['estrazioneDedadudozi'] {
  if (!isRecord(draw) || !isWord(draw.ruota)) return undefined
  return { ruota: draw.ruota, simboli: readNumbers(draw.simboli) }
}

/** The second answer of a QR code; saving the receipt keeps all of it. */
export function readDrawAnswer(answer: unknown): ReceiptDrawAnswer | undefined {
  return isRecord(answer) ? (answer as ReceiptDrawAnswer) : undefined
}

/** The first draw of the list for the game, or an empty list. */
export function firstDraw(answer: ReceiptDrawAnswer, gameKey: string): TenMarboDrawRecord | [] {
  const draws = answer[`estrazioni${gameKey}`]
  const draw: unknown = isList(draws) ? draws[0] : undefined
  return isRecord(draw) && isList(draw.numeriEstratti)
    ? {
        ...withoutDamage(draw),
        numeriEstratti: readNumbers(draw.numeriEstratti),
        numeriEstrattiOvertime: readNumbers(draw.numeriEstrattiOvertime),
      }
    : []
}

/** NaN for a win without its amount. */
export function prizeIn({ messaggio, vincita }: ReceiptDrawAnswer): number {
  const prize = prizeOf(vincita)
  return prize === 0 && messaggio === 'VINCENTE' ? NaN : prize
}

/** 0 when the answer has no play to give. */
export function pointOfSaleIn(answer: ReceiptDrawAnswer): string | number {
  const play = answer[answer.tipo]
  return isRecord(play) && isPointOfSale(play.ricevitoria) ? play.ricevitoria : 0
}
