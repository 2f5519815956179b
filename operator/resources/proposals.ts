/*
 * Builds the ready-made plays that points of sale offer, grouped by the point's code and then by
 * game. Each game has a builder that turns a short description into the input of that game's price
 * function, and then passes the price and the published detail to proposal, which wraps them in a
 * common shape. Price and detail come from the same arguments, so a new field that affects the
 * cost has to reach both. The plays are built anew on each call of proposalsAt, because one of
 * them carries the promotion it is given.
 */
import { priceCents, type DrawType, type PlayPart } from '../plays/dieciEmarbo'
import { developSystem, dorabellaPriceCents, RODAZ_CENTS, STAKE_CENTS } from '../plays/dorabella'
import { marboPriceCents } from '../plays/marbo'

/** When the month's wheel is in promotion, and which it is. */
export interface WheelPromotion {
  /**
   * These three fields are spread into a play's options and from there into its published detail,
   * so their names are part of the output.
   */
  dataInizioDedadudozi: number
  dataFineDedadudozi: number
  /**
   * Also comes first among the wheels of that play. The Set drops a repeat before the cut to
   * three: "ROMA" gives ROMA, BARI, NAPOLI, and "TORINO" gives TORINO, BARI, NAPOLI.
   */
  ruotaDedadudozi: string
}

/** A play as a point of sale publishes it. It costs what its game asks for it. */
function proposal(
  nome: string,
  costoModello: number,
  game: string,
  dettaglioGiocata: object,
  kind = 'Semplice',
) {
  // This is the fixed unit stake, whatever the game; what the whole play costs stands in
  // costoModello.
  const verticaleDiGioco = { nome: game, costoGiocata: STAKE_CENTS }
  return { nome, costoModello, tipoGiocata: { nome: kind, verticaleDiGioco }, dettaglioGiocata }
}

/**
 * Options are published under these names. One left out adds no key to the detail, except
 * marboPiu, which is then null.
 */
interface MarboOptions extends Partial<WheelPromotion> {
  estrattoDet?: number
  posizioniEstrattoDet?: number[]
  opzioneOro?: boolean
  marboPiu?: string
}

/** The stakes stand by their fields: `{ ambo: 100 }`. */
function marbo(
  nome: string,
  numbers: number[],
  ruote: string[],
  stakes: Record<string, number>,
  options: MarboOptions = {},
) {
  // The defaults serve the price alone; the detail gets the options as they were given.
  const { estrattoDet = 0, posizioniEstrattoDet = [], opzioneOro = false } = options
  const counts = { abbonamenti: 1, multiple: 1 }
  // One entry for each stake, then one for each chosen position, all positions at the same stake.
  // With { ambo: 100 }, estrattoDet 100 and positions 3 and 1, the entries are AMBO,
  // ESTRATTO_DETERMINATO_3 and ESTRATTO_DETERMINATO_1, at 100 each.
  const sorti = [
    ...Object.entries(stakes).map(([bet, value]) => ({ key: bet.toUpperCase(), value })),
    ...posizioniEstrattoDet.map((place) => ({
      key: `ESTRATTO_DETERMINATO_${place}`,
      value: estrattoDet,
    })),
  ]
  const play = { groups: [numbers], ruote, sorti, numeroOro: opzioneOro, ...counts }
  // The options are spread last so that a given marboPiu replaces the null before it.
  return proposal(nome, marboPriceCents(play), 'Marbo', {
    pannelli: [{ marcature: numbers }],
    ruote,
    ...stakes,
    numeroAbbonamenti: 1,
    numeroMultiple: 1,
    marboPiu: null,
    ...options,
  })
}

interface TenMarboOptions {
  draw?: DrawType
  subscriptions?: number
  stakeCents?: number
  oro?: boolean
  doppioOro?: boolean
  extraCents?: number
  gong?: number
}

function tenMarbo(nome: string, numbers: number[], options: TenMarboOptions = {}) {
  // With no options the play is one immediate draw at a stake of 100 cents.
  const { draw = 'IMMEDIATA', subscriptions = 1, stakeCents = 100, extraCents = 0 } = options
  // A missing gong is null for the price, but an empty text in the detail.
  const { oro = false, doppioOro = false, gong = null } = options
  const part: PlayPart = { type: draw, subscriptions, multiples: 1, extraCents }
  // The double gold wins over the single: both flags together count 2, not 3, and doppioOro alone
  // counts 2 as well.
  const goldNumbers = doppioOro ? 2 : oro ? 1 : 0
  const price = priceCents({ numbers, stakeCents, goldNumbers, gongNumber: gong, parts: [part] })
  // Only the chosen draw carries the subscriptions; the others report 1. Two subscriptions to
  // IMMEDIATA give 2 there and 1 for FREQUENTE and MARBO.
  const countOn = (type: DrawType) => (draw === type ? subscriptions : 1)
  return proposal(nome, price, '10eMarbo', {
    marcatureUnivoche: numbers,
    costoGiocata: stakeCents,
    estrazioneCinqueMinuti: draw === 'FREQUENTE',
    numeroMultipleCinqueMinuti: 1,
    numeroAbbonamentiCinqueMinuti: countOn('FREQUENTE'),
    estrazioneDelMarbo: draw === 'MARBO',
    numeroMultipleDelMarbo: 1,
    numeroAbbonamentiDelMarbo: countOn('MARBO'),
    estrazioneImmediata: draw === 'IMMEDIATA',
    numeroAbbonamentiImmediata: countOn('IMMEDIATA'),
    costoOpzioneX: extraCents,
    numeroGongSelezionato: gong ?? '',
    oro,
    doppioOro,
  })
}

/** `rodaz` counts for each combination whether it takes part in the Rodaz. */
function dorabella(
  kind: string,
  nome: string,
  combinations: number[][],
  detail: object,
  rodaz = [0],
) {
  // The flags are matched to the combinations by position, and a missing flag counts as none. So
  // the default [0] leaves even a long system without the Rodaz, while [0, 1, 0] charges it on the
  // second combination alone.
  const price = dorabellaPriceCents({
    combinations: combinations.map((numeri, index) => ({
      numeri,
      stakeCents: STAKE_CENTS,
      rodazCents: rodaz[index] ? RODAZ_CENTS : 0,
    })),
    abbonamenti: 1,
    multiple: 1,
  })
  // The option's unit price is published even when no combination takes part. The detail is spread
  // after these fields and may replace them.
  const options = { costoOpzioneX: RODAZ_CENTS, numeroAbbonamenti: 1 }
  return proposal(nome, price, 'Dorabella', { ...options, ...detail }, kind)
}

const SINGLE = [4, 16, 28, 37, 50]
const SYSTEM = [3, 9, 17, 28, 36, 41, 52]
/**
 * Developed once on loading; the price and the published number of combinations both come from
 * this list, so they agree.
 */
const SYSTEM_PLAYS = developSystem('SISTEMA_INTEGRALE', SYSTEM)
const THREE_PLAYS = [
  [5, 14, 21, 44, 53],
  [2, 11, 29, 39, 55],
  [7, 19, 30, 46, 51],
]
/**
 * Stands in the order of THREE_PLAYS and is used twice, for the price and for the published
 * panels, so the two cannot drift apart.
 */
const RODAZ_ON_SECOND = [0, 1, 0]

/** What the points of sale propose, by their codes and in no order. "BV0001" is the quick play's. */
export const proposalsAt = (promotion: WheelPromotion) => ({
  '1000': {
    mrb: [
      marbo(
        'Proposta 10',
        [12, 45],
        ['TORINO'],
        { ambo: 100 },
        {
          estrattoDet: 100,
          posizioniEstrattoDet: [3, 1],
        },
      ),
      marbo(
        'Proposta 2',
        [8, 19, 44, 71, 90],
        [...new Set([promotion.ruotaDedadudozi, 'BARI', 'NAPOLI', 'ROMA'])].slice(0, 3),
        { ambo: 100, terno: 50, quaterna: 50 },
        { opzioneOro: true, ...promotion },
      ),
      marbo(
        'Proposta 4',
        [6, 27, 58],
        ['ROMA'],
        { ambo: 200, terno: 100 },
        {
          marboPiu: 'MARBO_PIU_3_EURO',
        },
      ),
    ],
    mrb10: [
      tenMarbo('Proposta 9', [10, 20, 30, 40], { subscriptions: 2 }),
      tenMarbo('Proposta 1', [5, 18, 33, 47, 62, 81], {
        draw: 'FREQUENTE',
        doppioOro: true,
        extraCents: 100,
        gong: 26,
      }),
      tenMarbo('Proposta 7', [9, 21, 77]),
      proposal('Proposta 8', 100, 'Altro gioco', {}),
    ],
    drb: [
      dorabella('Integrale', 'Proposta 5', SYSTEM_PLAYS, {
        marcatureUnivoche: SYSTEM,
        numeroOpzioniX: 0,
        numeroCombinazioni: SYSTEM_PLAYS.length,
      }),
      dorabella(
        'Multi',
        'Proposta 3',
        THREE_PLAYS,
        {
          pannelli: THREE_PLAYS.map((marcature) => ({ marcature })),
          opzioniXpannelli: RODAZ_ON_SECOND,
        },
        RODAZ_ON_SECOND,
      ),
      dorabella('Semplice', 'Proposta 6', [SINGLE], {
        marcatureUnivoche: SINGLE,
        numeroOpzioniX: 0,
      }),
    ],
  },
  BV0001: {
    mrb: [marbo('Marbo', [12, 45], ['TORINO'], { ambo: 100 })],
    mrb10: [
      tenMarbo('Veloce 10', [4, 17, 22, 38, 45, 51, 63, 70, 79, 88], {
        doppioOro: true,
        extraCents: 100,
        gong: 26,
      }),
      tenMarbo('Veloce 1', [42]),
      tenMarbo('Veloce 2', [11, 29, 65], { oro: true }),
      tenMarbo('Veloce 3', [3, 24, 36, 57, 68, 90], { oro: true, doppioOro: true }),
      tenMarbo('Veloce 4', [8, 15, 33, 54, 76], { extraCents: 100 }),
      tenMarbo('Veloce 5', [1, 19, 27, 40, 59, 61, 73, 84], { oro: true, extraCents: 100 }),
      tenMarbo('Veloce 6', [7, 66], { stakeCents: 300 }),
      tenMarbo('Due estrazioni', [13, 31], { subscriptions: 2 }),
    ],
    drb: null,
  },
})
