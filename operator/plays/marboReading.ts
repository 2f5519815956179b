/*
 * Checks a value of unknown shape and turns it into a MarboPlay, or into undefined at the first
 * check that fails. Control runs from the shape of single members, through the groups and
 * multipliers derived from them, to isAllowed, which judges the finished play against the rules.
 * The later checks lean on the earlier ones: bet keys are known and unique before sizes and stakes
 * are looked up by them.
 */
import { WHEELS } from '../draws/marboDraws'
import { recordOf } from '../recordOf'
import type { MarboRules, StakeLimits } from '../resources/marbo/marboRules'
import { BET_SIZES, stakeCents, type Bet, type MarboPlay } from './marbo'
import { groupsOf } from './marboSystems'
import { isWhole } from './playValues'

const WHEEL_NAMES = ['TUTTE', ...WHEELS.map((wheel) => wheel.toUpperCase())]

/** Reads a `giocata`; undefined when it is no play that the rules allow. */
export function readPlay(giocata: unknown, rules: MarboRules): MarboPlay | undefined {
  const members = recordOf(giocata)
  const { numeri, ruote, abbonamenti = 1, multiple = 1, sistema = 'NESSUNO' } = members
  const sorti = readBets(members.sorti)
  // Empty lists pass here, because GEMELLI is played without numbers; isAllowed refuses empty
  // wheels and bets later.
  if (!isSetOf(numeri, isNumber) || !isSetOf(ruote, isWheel) || !sorti) return undefined
  if (!isWhole(abbonamenti, 1, rules.massimoNumeroAbbonamenti)) return undefined
  if (!isWhole(multiple, 1, rules.massimoNumeroMultiple)) return undefined

  const type = members.giocataPromozionale ? String(members.giocataPromozionale) : null
  const numeroOro = members.numeroOro === true
  const multipliers = type
    ? rules.moltiplicatoriPerTipoGiocataPromozionaleMarbo?.[type]?.moltiplicatore
    : rules.moltiplicatori
  const gold = rules.moltiplicatoriPerTipoGiocataPromozionaleOro?.ORO1?.moltiplicatore
  const play: MarboPlay = {
    numeri,
    sistema: String(sistema),
    groups: groupsOf(String(sistema), numeri),
    ruote,
    sorti,
    numeroOro,
    abbonamenti,
    multiple,
    giocataPromozionale: type,
    multipliers: multipliers ?? {},
    goldMultipliers: (numeroOro && gold) || {},
  }
  return isAllowed(play, rules) ? play : undefined
}

function readBets(sorti: unknown): Bet[] | undefined {
  if (!Array.isArray(sorti)) return undefined
  // An entry that is no object becomes {} and fails on its undefined key; members other than key
  // and value are dropped.
  const bets = sorti.map(recordOf).map(({ key, value }) => ({ key, value }))
  const keys = bets.map(({ key }) => key)
  return isSetOf(keys, isBetKey) && bets.every(({ value }) => isWhole(value, 1))
    ? (bets as Bet[])
    : undefined
}

function isAllowed(play: MarboPlay, rules: MarboRules): boolean {
  const limits = limitsOf(play, rules)
  // Groups of one system are equally long, so the first speaks for all; with no group the size is
  // 0.
  const groupSize = play.groups[0]?.length ?? 0
  return (
    play.ruote.length > 0 &&
    play.sorti.length > 0 &&
    play.sorti.every(({ key }) => Number(BET_SIZES[key]) <= groupSize) &&
    (!play.numeroOro || rules.oroAbilitato) &&
    (!play.giocataPromozionale || isAsItsType(play, rules)) &&
    limits !== undefined &&
    areWithinLimits(play.sorti, limits)
  )
}

function limitsOf(play: MarboPlay, rules: MarboRules): StakeLimits | undefined {
  // The gold number decides the limits even when a promotional type is given too.
  const kind = play.numeroOro ? 'ORO1' : play.giocataPromozionale
  if (!kind) return rules.parametriGioco
  const entries = rules.parametriGiocoPerTipoGiocataPromozionaleMarbo
  // `parametri` may be one object or a list: flat() makes both a list, and its first entry counts.
  // Without a matching entry the result is undefined, which refuses the play.
  return [entries?.find(({ tipoGioco }) => tipoGioco === kind)?.parametri].flat()[0]
}

function areWithinLimits(bets: Bet[], limits: StakeLimits): boolean {
  const totalCents = stakeCents(bets)
  const isBetAllowed = ({ value }: Bet) =>
    isWhole(value, limits.minimoImportoSingolaSorte, limits.massimoImportoSingolaSorte) &&
    value % limits.risoluzioneImportoSingolaSorte === 0
  return (
    bets.every(isBetAllowed) &&
    isWhole(totalCents, limits.minimoImportoTotale, limits.massimoImportoTotale) &&
    totalCents % limits.risoluzioneImportoTotale === 0
  )
}

function isAsItsType(play: MarboPlay, { promozioni }: MarboRules): boolean {
  const offer = promozioni?.find(({ tipoPromozione }) => tipoPromozione === 'MARBO_PIU')
  const type = offer?.tipiGiocatePromo[String(play.giocataPromozionale)]
  // An unknown type stops at the comparison with undefined, before `type.sorti` is read. Equal
  // counts and unique keys make the last check an exact match of the bets.
  return (
    play.sistema === 'NESSUNO' &&
    play.numeri.length === type?.numeri &&
    play.sorti.length === Object.keys(type.sorti).length &&
    play.sorti.every(({ key, value }) => type.sorti[key]?.importo === value)
  )
}

function isSetOf<T>(list: unknown, isMember: (value: unknown) => value is T): list is T[] {
  // A repeated member shrinks the set: [5, 5, 7] gives size 2 against length 3.
  return Array.isArray(list) && new Set(list).size === list.length && list.every(isMember)
}

const isNumber = (value: unknown) => isWhole(value, 1, 90)
const isWheel = (value: unknown): value is string => WHEEL_NAMES.some((name) => name === value)
/**
 * Object.hasOwn keeps inherited names such as "toString" from passing as bets.
 */
const isBetKey = (value: unknown): value is string =>
  typeof value === 'string' && Object.hasOwn(BET_SIZES, value)
