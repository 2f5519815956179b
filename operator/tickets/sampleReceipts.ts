import { inRome } from '../clock'
import { dorabellaDraw, nextDorabellaDraw } from '../draws/dorabellaDraws'
import { frequentDraw, nextFrequentDraw } from '../draws/frequentDraws'
import { contestCode } from '../draws/marboContests'
import { lastMarboDrawAt, marboDraw, nextMarboDrawAt } from '../draws/marboDraws'

/** A receipt of a point of sale: a play, its draw and a fixed prize. It credits no account. */
export interface PaperReceipt {
  tipo: 'MARBO' | '10EMARBO' | '10EMARBO_MULTIBET' | 'DORABELLA'
  play: Record<string, unknown>
  lastDrawAt: number
  outcome: Outcome
}

interface Outcome {
  codice: string | number
  /** After tax; 0 for a loss. */
  netCents: number
  isSpecial?: boolean
}

const FIVE_MINUTES_MS = 5 * 60_000
const DAY_MS = 86_400_000
const MARBO_LOSS = { codice: 'P003', netCents: 0 }
const TEN_MARBO_LOSS = { codice: 'KW77', netCents: 0 }

/** By the id on the receipt. Each takes its draw from the moment at which it is first asked for. */
export const SAMPLE_RECEIPTS: Record<string, (now: number) => PaperReceipt> = {
  'MARBO-VINCE': (now) => marbo(lastMarboDrawAt(now), { codice: 0, netCents: 250 }),
  'MARBO-PERDE': (now) => marbo(lastMarboDrawAt(now), MARBO_LOSS),
  'MARBO-GRANDE': (now) =>
    marbo(lastMarboDrawAt(now), { codice: 'P012', netCents: 11_040_000 }, 4, {
      poste: { QUATERNA: 100 },
    }),
  'MARBO-ATTESA': (now) =>
    marbo(nextMarboDrawAt(now), { codice: 'GENERIC_1', netCents: 115_000 }, 3, {
      poste: { AMBO: 200, TERNO: 100 },
      tipoGiocataPromozionale: 'MARBO_PIU_3_EURO',
    }),
  'MARBO-VECCHIO': (now) => marbo(lastMarboDrawAt(now - 40 * DAY_MS), MARBO_LOSS),
  '10E-ATTESA': (now) =>
    losingTenMarbo(now, { importoNumeroSpeciale: 100, importoDoppioOro: 100, importoGiocata: 300 }),
  '10E-MULTI': (now) => winningMultibet(now - FIVE_MINUTES_MS),
  '10E-IMMEDIATA': (now) => ({
    ...losingTenMarbo(now, { tipoGiocata: 'IMMEDIATA', progEstrFreq: null }),
    lastDrawAt: now,
  }),
  '10E-SERIE': (now) => ({
    ...losingTenMarbo(now, { numeroAbbonamenti: 3, importoGiocata: 300 }),
    lastDrawAt: nextFrequentDraw(now + 2 * FIVE_MINUTES_MS).startsAt,
  }),
  'DORA-GIORNO': winningDorabella,
}

function marbo(drawAt: number, outcome: Outcome, count = 2, more = {}): PaperReceipt {
  const drawn = marboDraw(drawAt).ruote.find(({ ruota }) => ruota === 'ROMA')?.numeriEstratti ?? []
  const play = {
    dataEstrazione: contestCode(drawAt),
    numeri: outcome.netCents > 0 ? hits(drawn, count) : misses(drawn, count),
    ruota: ['ROMA'],
    poste: { AMBO: 100 },
    numeroOro: false,
    numConcorsi: 1,
    numMultiple: 1,
    ...more,
  }
  return { tipo: 'MARBO', play, lastDrawAt: drawAt, outcome }
}

function fiveMinuteReceipt(boughtAt: number) {
  const { dayMs, number, startsAt } = nextFrequentDraw(boughtAt)
  return {
    drawn: frequentDraw(inRome(dayMs), number).numeri,
    lastDrawAt: startsAt,
    draw: {
      dataEstrazione: contestCode(dayMs),
      tipoGiocata: 'FREQUENTE',
      progEstrFreq: number,
      numeroAbbonamenti: 1,
      numeroMultiple: 1,
    },
  }
}

function tenMarboPlay(numeri: number[]) {
  const options = { importoNumeroSpeciale: 0, importoDoppioOro: 0, importoOvertime: 0 }
  return { numeri, numeroGong: null, importoBase: 100, ...options, importoGong: 0 }
}

function losingTenMarbo(boughtAt: number, more: object): PaperReceipt {
  const { drawn, lastDrawAt, draw } = fiveMinuteReceipt(boughtAt)
  const play = { ...draw, ...tenMarboPlay(misses(drawn, 4)), importoGiocata: 100, ...more }
  return { tipo: '10EMARBO', play, lastDrawAt, outcome: TEN_MARBO_LOSS }
}

function winningMultibet(boughtAt: number): PaperReceipt {
  const { drawn, lastDrawAt, draw } = fiveMinuteReceipt(boughtAt)
  const elencoGiocateSingole = [hits(drawn, 3), misses(drawn, 5)].map(tenMarboPlay)
  return {
    tipo: '10EMARBO_MULTIBET',
    play: { ...draw, elencoGiocateSingole, importoGiocata: 200 },
    lastDrawAt,
    outcome: { codice: 'GENERIC_1', netCents: 4_600, isSpecial: true },
  }
}

function winningDorabella(now: number): PaperReceipt {
  const next = nextDorabellaDraw(now)
  const draw = next.numberOfDay === 1 ? next : nextDorabellaDraw(next.startsAt)
  const { numeri } = dorabellaDraw(draw)
  const play = {
    dataEstrazione: contestCode(draw.startsAt),
    progGiornaliero: draw.numberOfDay,
    tipoModalita: 'CLASSICA',
    numeri: [...hits(numeri, 3), ...misses(numeri, 2)].sort(ascending),
    overtimeSelezionato: false,
    importoOvertime: 0,
    importoBase: 100,
    importoTotale: 100,
    numConcorsi: 1,
    numMultiple: 1,
  }
  const outcome = { codice: 'CW75', netCents: 4_600 }
  return { tipo: 'DORABELLA', play, lastDrawAt: draw.startsAt, outcome }
}

const ascending = (one: number, other: number) => one - other
const hits = (drawn: number[], count: number) => drawn.slice(0, count).sort(ascending)

function misses(drawn: number[], count: number): number[] {
  const candidates = Array.from({ length: 27 }, (_, index) => 2 * index + 3)
  return candidates.filter((number) => !drawn.includes(number)).slice(0, count)
}
