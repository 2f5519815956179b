/*
 * Makes the sample paper receipts: each id has a function that takes the present moment and
 * returns a play, its prize and the moment of its last draw. The played numbers are picked from
 * the draw itself, as hits or misses, so that they agree with the outcome; the prize is a fixed
 * amount and isn't computed from them. Older receipts come from shifting the moment back, for
 * instance by 20 days for the archived one. PaperReceipts keeps what a function returned, because
 * a later call could land on another draw.
 */
import { inRome } from '../clock'
import { dorabellaDraw, nextDorabellaDraw } from '../draws/dorabellaDraws'
import { frequentDraw, nextFrequentDraw, tenNumbersDraw } from '../draws/frequentDraws'
import { contestCode } from '../draws/marboContests'
import { lastMarboDrawAt, marboDraw, nextMarboDrawAt } from '../draws/marboDraws'

/** A receipt of a point of sale: a play, its draw and a fixed prize. It credits no account. */
export interface PaperReceipt {
  tipo: 'MARBO' | 'MARBOPIU' | '10EMARBO' | '10EMARBO_MULTIBET' | 'DORABELLA'
  /**
   * Stands in the answers under a key that is named by tipo.
   */
  play: Record<string, unknown>
  /**
   * In milliseconds. PaperReceipts withholds the outcome until the clock reaches it, and counts
   * the age of the receipt from it.
   */
  lastDrawAt: number
  outcome: Outcome
  /** What a verification tells of the draw once it has been held. */
  draw?: Record<string, unknown>
  /** The same for 10eMarbo, whose numbers only the second answer brings. */
  drawnNumbers?: Record<string, unknown>
}

interface Outcome {
  /**
   * Only the second answer tells it, and says ATTESA in its place until the last draw has been
   * held.
   */
  codice: string | number
  /** After tax; 0 for a loss. */
  netCents: number
  isSpecial?: boolean
  /** The service cannot judge the receipt, nor tell its play. */
  isUnknown?: boolean
}

/**
 * 10E-SERIE adds two of these steps to reach the last of its three draws: bought at 12:03, it has
 * those of 12:05, 12:10 and 12:15.
 */
const FIVE_MINUTES_MS = 5 * 60_000
const DAY_MS = 86_400_000
const MARBO_WIN = { codice: 0, netCents: 250 }
const MARBO_LOSS = { codice: 'P003', netCents: 0 }
const TEN_MARBO_LOSS = { codice: 'KW77', netCents: 0 }

/** By the id on the receipt. Each takes its draw from the moment at which it is first asked for. */
export const SAMPLE_RECEIPTS: Record<string, (now: number) => PaperReceipt> = {
  'MARBO-VINCE': (now) => marbo(lastMarboDrawAt(now), MARBO_WIN),
  'MARBO-PERDE': (now) => marbo(lastMarboDrawAt(now), MARBO_LOSS),
  'MARBO-GRANDE': (now) =>
    marbo(lastMarboDrawAt(now), { codice: 'P012', netCents: 11_040_000 }, 4, {
      poste: { QUATERNA: 100 },
    }),
  'MARBO-ATTESA': (now) =>
    marbo(nextMarboDrawAt(now), { codice: 'GENERIC_1', netCents: 115_000 }, 3, {
      poste: { AMBO: 200, TERNO: 100 },
      importoBase: 300,
      tipoGiocataPromozionale: 'MARBO_PIU_3_EURO',
    }),
  'MARBO-VECCHIO': (now) => marbo(lastMarboDrawAt(now - 40 * DAY_MS), MARBO_WIN),
  '10E-ATTESA': (now) =>
    losingTenMarbo(now, { importoNumeroSpeciale: 100, importoDoppioOro: 100, importoGiocata: 300 }),
  '10E-MULTI': (now) => winningMultibet(now - FIVE_MINUTES_MS),
  '10E-IMMEDIATA': losingImmediate,
  '10E-SERIE': (now) => ({
    ...losingTenMarbo(now, { numeroAbbonamenti: 3, importoGiocata: 300 }),
    lastDrawAt: nextFrequentDraw(now + 2 * FIVE_MINUTES_MS).startsAt,
  }),
  'DORA-GIORNO': winningDorabella,
  'DORA-SISTEMA': (now) => winningDorabellaSystem(now - DAY_MS),
  'MARBO-ORO': (now) => goldMarbo(lastMarboDrawAt(now)),
  'MARBO-PIU': (now) => ({
    ...marbo(lastMarboDrawAt(now), MARBO_WIN, 2, {
      poste: { AMBO: 200 },
      importoBase: 200,
      tipoGiocataPromozionale: 'MARBO_PIU_2_EURO',
    }),
    tipo: 'MARBOPIU',
  }),
  'MARBO-DUBBIO': (now) =>
    marbo(lastMarboDrawAt(now), { codice: 'ATTESA', netCents: 0, isUnknown: true }),
  'MARBO-SCADUTO': (now) => marbo(lastMarboDrawAt(now - 70 * DAY_MS), MARBO_WIN),
  '10E-VURE': (now) => winningTenMarbo(now - FIVE_MINUTES_MS),
  '10E-ARCHIVIO': (now) => winningMultibet(now - 20 * DAY_MS),
}

/**
 * The prize decides the numbers: above 0 the play gets the first ones drawn on ROMA, else ones
 * that were not drawn there. The members of more come last and so replace the defaults, as the
 * stakes of MARBO-GRANDE do.
 */
function marbo(drawAt: number, outcome: Outcome, count = 2, more = {}): PaperReceipt {
  const { ruote, dedadudozi, numeroOro } = marboDraw(drawAt)
  const drawn = ruote.find(({ ruota }) => ruota === 'ROMA')?.numeriEstratti ?? []
  const play = {
    dataEstrazione: contestCode(drawAt),
    numeri: outcome.netCents > 0 ? hits(drawn, count) : misses(drawn, count),
    ruota: ['ROMA'],
    ruote: [{ ruota: 'ROMA', dedadudozi: false }],
    poste: { AMBO: 100 },
    importoBase: 100,
    numeroOro: false,
    numConcorsi: 1,
    numMultiple: 1,
    ...more,
  }
  const draw = {
    estrazioneMarbo: ruote,
    estrazioneDedadudozi: { ...dedadudozi, ruota: dedadudozi.ruota.toUpperCase() },
    numeroOro,
  }
  return { tipo: 'MARBO', play, lastDrawAt: drawAt, outcome, draw }
}

/** With everything that a Marbo receipt can have: its first number came first on the symbols' wheel. */
function goldMarbo(drawAt: number): PaperReceipt {
  const { ruote, dedadudozi } = marboDraw(drawAt)
  // The names in ruote are in capitals, so this one is raised too before the search; a wheel that
  // isn't found would leave first at 1.
  const ruota = dedadudozi.ruota.toUpperCase()
  const [first = 1, ...others] = ruote.find((wheel) => wheel.ruota === ruota)?.numeriEstratti ?? []
  const [symbol = 1] = dedadudozi.simboli
  // The numbers from misses can go up to 55, but no symbol above 45 may be added. With 3 and 8
  // drawn, the others are 5, 7, 9 and 11.
  const otherSymbols = misses(dedadudozi.simboli, 4).filter((other) => other <= 45)
  // One number that was drawn first and one that wasn't drawn at all. They replace those that
  // marbo picks from ROMA, and importoBase is the sum of the two stakes in poste.
  return marbo(drawAt, { codice: 'GENERIC_1', netCents: 23_000 }, 2, {
    numeri: [first, ...misses([first, ...others], 1)],
    ruota: [ruota],
    ruote: [{ ruota, dedadudozi: true }],
    poste: { ESTRATTO_DETERMINATO_1: 100, AMBO: 100 },
    posteOro: { AMBO: 100 },
    importoBase: 200,
    numeroOro: true,
    simbomarbiGiocati: [symbol, ...otherSymbols],
  })
}

/**
 * The numbers are worked out from the day and the number of the draw, even while it still lies
 * ahead. That lets a play be made to win or lose in advance; PaperReceipts keeps the result back
 * until lastDrawAt.
 */
function fiveMinuteReceipt(boughtAt: number) {
  const { dayMs, number, startsAt } = nextFrequentDraw(boughtAt)
  const drawn = frequentDraw(inRome(dayMs), number)
  return {
    drawn: drawn.numeri,
    gong: drawn.numeroGongEstratto,
    lastDrawAt: startsAt,
    drawnNumbers: { ...drawnNumbersOf(drawn), progressivoGiornaliero: number },
    draw: {
      dataEstrazione: contestCode(dayMs),
      tipoGiocata: 'FREQUENTE',
      progEstrFreq: number,
      numeroAbbonamenti: 1,
      numeroMultiple: 1,
    },
  }
}

const drawnNumbersOf = (drawn: ReturnType<typeof tenNumbersDraw>) => ({
  numeriEstratti: drawn.numeri,
  numeriEstrattiOvertime: drawn.numeriOvertime,
  numeroSpecialeEstratto: drawn.numeroSpecialeEstratto,
  doppioOroEstratto: drawn.doppioOroEstratto,
  gongEstratto: drawn.numeroGongEstratto,
})

function tenMarboPlay(numeri: number[]) {
  const options = { importoNumeroSpeciale: 0, importoDoppioOro: 0, importoOvertime: 0 }
  return { numeri, numeroGong: null, importoBase: 100, ...options, importoGong: 0 }
}

function losingTenMarbo(boughtAt: number, more: object): PaperReceipt {
  const { drawn, lastDrawAt, drawnNumbers, draw } = fiveMinuteReceipt(boughtAt)
  // This draw holds members of the play, not the draw of the receipt, which is left out here: the
  // first answer therefore brings no drawn numbers. A stake in more replaces the 100.
  const play = { ...draw, ...tenMarboPlay(misses(drawn, 4)), importoGiocata: 100, ...more }
  return { tipo: '10EMARBO', play, lastDrawAt, outcome: TEN_MARBO_LOSS, drawnNumbers }
}

/** Its draw was made when it was bought, for it alone, and has no number among the day's. */
function losingImmediate(boughtAt: number): PaperReceipt {
  const drawn = tenNumbersDraw('immediate 10E-IMMEDIATA')
  const play = {
    dataEstrazione: contestCode(boughtAt),
    tipoGiocata: 'IMMEDIATA',
    progEstrFreq: null,
    numeroAbbonamenti: 1,
    numeroMultiple: 1,
    ...tenMarboPlay(misses(drawn.numeri, 4)),
    importoGiocata: 100,
  }
  const drawnNumbers = drawnNumbersOf(drawn)
  // With the purchase as its last draw, the receipt counts as held at once.
  return { tipo: '10EMARBO', play, lastDrawAt: boughtAt, outcome: TEN_MARBO_LOSS, drawnNumbers }
}

/** With every option. Both gold numbers and the Vure are among its hits. */
function winningTenMarbo(boughtAt: number): PaperReceipt {
  const { drawn, gong, lastDrawAt, drawnNumbers, draw } = fiveMinuteReceipt(boughtAt)
  // Four hits and three misses, sorted together so that their order doesn't tell them apart. The
  // 500 is the sum of the five stakes of 100.
  const play = {
    ...draw,
    numeri: [...drawn.slice(0, 4), ...misses(drawn, 3)].sort(ascending),
    numeroGong: gong,
    importoBase: 100,
    importoNumeroSpeciale: 100,
    importoDoppioOro: 100,
    importoOvertime: 100,
    importoGong: 100,
    importoGiocata: 500,
  }
  const outcome = { codice: 'GENERIC_1', netCents: 9_200 }
  return { tipo: '10EMARBO', play, lastDrawAt, outcome, drawnNumbers }
}

function winningMultibet(boughtAt: number): PaperReceipt {
  const { drawn, lastDrawAt, drawnNumbers, draw } = fiveMinuteReceipt(boughtAt)
  // Two bets on the same draw, one with three hits and one with none, at 100 each.
  const elencoGiocateSingole = [hits(drawn, 3), misses(drawn, 5)].map(tenMarboPlay)
  return {
    tipo: '10EMARBO_MULTIBET',
    play: { ...draw, elencoGiocateSingole, importoGiocata: 200 },
    lastDrawAt,
    outcome: { codice: 'GENERIC_1', netCents: 4_600, isSpecial: true },
    drawnNumbers,
  }
}

function winningDorabella(now: number): PaperReceipt {
  const next = nextDorabellaDraw(now)
  // Looks for the first draw of a day. If the next one is number 2, the one after it is taken,
  // which is a first one as long as a day has no more than two.
  const time = next.numberOfDay === 1 ? next : nextDorabellaDraw(next.startsAt)
  const { numeri } = dorabellaDraw(time)
  return dorabella(
    time,
    { codice: 'CW75', netCents: 4_600 },
    {
      tipoModalita: 'CLASSICA',
      numeri: [...hits(numeri, 3), ...misses(numeri, 2)].sort(ascending),
      overtimeSelezionato: false,
      importoOvertime: 0,
      importoTotale: 100,
    },
  )
}

/** A reduced system of seven numbers with its Rodaz. */
function winningDorabellaSystem(boughtAt: number): PaperReceipt {
  const time = nextDorabellaDraw(boughtAt)
  const drawn = dorabellaDraw(time).numeri
  const numeri = [...hits(drawn, 3), ...misses(drawn, 4)].sort(ascending)
  // Places in the sorted numbers, not the numbers themselves. If the hits are 10, 20 and 30 and
  // the misses 3, 5, 7 and 9, the last row gives 7, 9, 10, 20 and 30, with all three hits.
  const places = [
    [0, 1, 2, 3, 4],
    [0, 1, 2, 5, 6],
    [2, 3, 4, 5, 6],
  ]
  const cinquine = places.map((combination, index) => ({
    posizione: index + 1,
    numeri: combination.map((place) => numeri[place]),
    overtimeSelezionato: true,
  }))
  // The total is three cinquine at 100, with another 100 of overtime for each.
  return dorabella(
    time,
    { codice: 'GENERIC_1', netCents: 1_840 },
    {
      tipoModalita: 'SISTEMA_RIDOTTO',
      numeri,
      cinquine,
      numeroCinquine: cinquine.length,
      overtimeSelezionato: true,
      importoOvertime: 100,
      importoTotale: 600,
    },
  )
}

function dorabella(
  time: ReturnType<typeof nextDorabellaDraw>,
  outcome: Outcome,
  combinations: object,
): PaperReceipt {
  // The callers have already asked for this draw to choose their numbers. Both calls must get the
  // same time, or the hits would not match the numbers shown.
  const { numeri: numeriEstratti, numeriOvertime } = dorabellaDraw(time)
  const play = {
    dataEstrazione: contestCode(time.startsAt),
    dataOraEstrazione: time.startsAt,
    progGiornaliero: time.numberOfDay,
    importoBase: 100,
    numConcorsi: 1,
    numMultiple: 1,
    ...combinations,
  }
  const draw = { numeriEstratti, numeriOvertime }
  return { tipo: 'DORABELLA', play, lastDrawAt: time.startsAt, outcome, draw }
}

/**
 * Without it, sort would compare the numbers as text and put 10 before 9.
 */
const ascending = (one: number, other: number) => one - other
/**
 * The slice is a copy, so sorting it leaves the order of the draw as it was.
 */
const hits = (drawn: number[], count: number) => drawn.slice(0, count).sort(ascending)

/**
 * Tries the 27 odd numbers from 3 to 55 in ascending order: with 3, 7 and 8 drawn, two misses are
 * 5 and 9. If too few are left, the result is shorter than count.
 */
function misses(drawn: number[], count: number): number[] {
  const candidates = Array.from({ length: 27 }, (_, index) => 2 * index + 3)
  return candidates.filter((number) => !drawn.includes(number)).slice(0, count)
}
