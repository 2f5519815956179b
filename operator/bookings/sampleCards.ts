/*
 * Holds fixed plays as plain data in the two shapes that a card takes: the saved one, which the
 * app stores as JSON, and the booked one, which a terminal reads. The plays are written in the
 * saved shape, and three of them are then copied field by field into the booked shape, partly
 * under other names, such as `sorti` to `poste`. A stake changed in one of these three thus
 * changes on both sides. The booked cards state no total, as `writeWager` works it out.
 */
import type { TerminalCard } from './terminalCards'

/**
 * One object stands for both draw types that are not chosen, so nothing may change it in place.
 */
const NOT_CHOSEN = {
  selezionata: false,
  numeroMultiple: 1,
  numeroAbbonamenti: 1,
  importoOvertime: 0,
  importoGong: 0,
}
/**
 * Pricing looks at `overtimeSelezionato` alone and adds its own fixed amount, so the price does
 * not follow `importoOvertime`.
 */
const WITH_RODAZ = { overtimeSelezionato: true, importoOvertime: 100 }
const WITHOUT_RODAZ = { overtimeSelezionato: false, importoOvertime: 0 }

// The members stand in the order that the games write.

const DIECI_E_MARBO = {
  numeri: [7, 12, 23, 47, 61, 64, 90],
  importo: 100,
  estrazioni: {
    FREQUENTE: {
      selezionata: true,
      numeroMultiple: 1,
      numeroAbbonamenti: 2,
      importoOvertime: 100,
      importoGong: 100,
    },
    MARBO: NOT_CHOSEN,
    IMMEDIATA: NOT_CHOSEN,
  },
  numeroSpeciale: true,
  doppioOro: false,
  numeroGong: 31,
  tipo: 'DIECIEMARBO',
}

const MARBO = {
  numeri: [5, 17, 42],
  ruote: ['BARI', 'NAPOLI'],
  sorti: [
    { key: 'AMBO', value: 100 },
    { key: 'TERNO', value: 50 },
  ],
  abbonamenti: 2,
  multiple: 1,
  numeroOro: true,
  tipo: 'MARBO',
}

/**
 * It shares its `tipo` with the plain card, and `giocataPromozionale` sets it apart. The stakes
 * add up to 200 + 100 + 100 = 400.
 */
const MARBO_PIU = {
  numeri: [8, 26, 59, 77],
  ruote: ['ROMA'],
  sorti: [
    { key: 'AMBO', value: 200 },
    { key: 'TERNO', value: 100 },
    { key: 'QUATERNA', value: 100 },
  ],
  abbonamenti: 1,
  multiple: 1,
  numeroOro: false,
  giocataPromozionale: 'MARBO_PIU_4_EURO',
  tipo: 'MARBO',
}

/**
 * The stake stands in each row of `giocate` here, not on the card.
 */
const CLASSICA = {
  multiple: 1,
  abbonamenti: 3,
  giocate: [{ combinazione: 1, numeri: [2, 13, 24, 35, 46], importo: 100, ...WITHOUT_RODAZ }],
  tipoAbbonamento: 0,
  tipo: 'CINQUEEMARBO',
}

/**
 * One `importo` holds for all rows, while Rodaz is chosen row by row: here for the first and the
 * third.
 */
const PLURIMA = {
  tipoModalita: 'PLURIMA',
  multiple: 1,
  abbonamenti: 1,
  cinquine: [
    { posizione: 1, numeri: [3, 14, 27, 38, 52], ...WITH_RODAZ },
    { posizione: 2, numeri: [6, 11, 29, 40, 55], ...WITHOUT_RODAZ },
    { posizione: 3, numeri: [9, 18, 21, 33, 47], ...WITH_RODAZ },
  ],
  importo: 100,
  tipoAbbonamento: 2,
  tipo: 'CINQUEEMARBO',
}

/**
 * Six numbers contain six different groups of five, hence `numeroCinquine`. The booked form is
 * priced from `numeri`, not from that count.
 */
const SISTEMA_INTEGRALE = {
  tipoModalita: 'SISTEMA_INTEGRALE',
  multiple: 1,
  abbonamenti: 1,
  numeri: [4, 15, 22, 36, 41, 53],
  importo: 100,
  ...WITH_RODAZ,
  numeroCinquine: 6,
  tipoAbbonamento: 0,
  tipo: 'CINQUEEMARBO',
}

const SISTEMA_RIDOTTO = {
  tipoModalita: 'SISTEMA_RIDOTTO',
  multiple: 1,
  abbonamenti: 1,
  numeri: [1, 10, 19, 25, 30, 37, 44, 50],
  importo: 100,
  ...WITHOUT_RODAZ,
  numeroCinquine: 5,
  tipoAbbonamento: 1,
  tipo: 'CINQUEEMARBO',
}

/** One card of each kind, as the app keeps it. */
export const SAMPLE_CARDS = [
  DIECI_E_MARBO,
  MARBO,
  MARBO_PIU,
  CLASSICA,
  PLURIMA,
  SISTEMA_INTEGRALE,
  SISTEMA_RIDOTTO,
]

/** Three of them, each with the same play as the terminal reads it. */
export const SAMPLE_CART: readonly { saved: object; booked: TerminalCard }[] = [
  {
    saved: DIECI_E_MARBO,
    booked: {
      tipologia: 'DIECI_E_MARBO',
      numeri: DIECI_E_MARBO.numeri,
      estrazioni: DIECI_E_MARBO.estrazioni,
      importoNS: DIECI_E_MARBO.importo,
      importoDO: 0,
      importoDieciEMarbo: DIECI_E_MARBO.importo,
      numeroGong: DIECI_E_MARBO.numeroGong,
    },
  },
  {
    saved: MARBO,
    booked: {
      tipologia: 'MARBO',
      numeroAbbonamenti: MARBO.abbonamenti,
      numeroMultiple: MARBO.multiple,
      ruote: MARBO.ruote,
      poste: MARBO.sorti,
      numeroOro: MARBO.numeroOro,
      numeri: MARBO.numeri,
    },
  },
  {
    saved: SISTEMA_INTEGRALE,
    booked: {
      tipologia: 'DORA_BELLA',
      tipoAbbonamento: SISTEMA_INTEGRALE.tipoAbbonamento,
      importoBase: SISTEMA_INTEGRALE.importo,
      abbonamenti: SISTEMA_INTEGRALE.abbonamenti,
      multiple: SISTEMA_INTEGRALE.multiple,
      tipoModalita: SISTEMA_INTEGRALE.tipoModalita,
      numeri: SISTEMA_INTEGRALE.numeri,
      numeroCinquine: SISTEMA_INTEGRALE.numeroCinquine,
      ...WITH_RODAZ,
    },
  },
]
