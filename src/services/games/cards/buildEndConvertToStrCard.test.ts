/*
 * Compares card texts character by character, so a changed key order fails just as a changed value
 * does. The table covers both ways through the writer: plays reported by a draw show or a checked
 * receipt, which must first be brought into the card layout, and plays that have this layout
 * already and are only tidied and labelled.
 */
import { expect, it } from 'vitest'
import { buildEndConvertToStrCard } from './buildEndConvertToStrCard'
import type { GameCardEnvelope } from './gameCardEnvelope'

/**
 * `numeroMultiple` is 1 for the selected draw too, because neither of the two draw shows hands one
 * on and the default stays.
 */
const draw = (selezionata: boolean, subscriptions = 1) =>
  `{"selezionata":${selezionata},"numeroMultiple":1,"numeroAbbonamenti":${subscriptions},"importoOvertime":0,"importoGong":0}`
/**
 * `end` brings its own trailing comma, as the keys between `estrazioni` and `tipo` differ from
 * case to case.
 */
const dieciEmarbo = (frequent: string, immediate: string, end: string) =>
  `{"numeri":[3,12,45],"importo":100,"estrazioni":{"FREQUENTE":${frequent},"MARBO":${draw(false)},"IMMEDIATA":${immediate}},${end}"tipo":"DIECIEMARBO"}`
const stakes = { importoBase: 100, importoOvertime: 0, importoGong: 0 }

// A member that the play lacks must leave no key behind: the verified Dorabella play has no
// `numConcorsi`, so its text has no `abbonamenti`. MarboPiu has neither a receipt layout nor a
// sorter, hence null.
it.each<[string, GameCardEnvelope, string | null]>([
  [
    'a five-minute play without the key of a Vure',
    {
      typeGame: '10EMARBO',
      origin: 'estrazioneFrequenteDetail',
      card: {
        ...stakes,
        numeriGiocati: [45, 3, 12],
        modalitaGiocata: 'FREQUENTE',
        numeroRaccolteFrequenti: 4,
        importoNumeroSpeciale: 100,
        importoDoppioOro: 100,
      },
    },
    dieciEmarbo(draw(true, 4), draw(false), '"numeroSpeciale":true,"doppioOro":true,'),
  ],
  [
    'an immediate play',
    {
      typeGame: '10EMARBO',
      origin: 'estrazioneImmediataDetail',
      card: {
        ...stakes,
        numeriGiocati: [45, 3, 12],
        importoOvertimeBase: 0,
        numeroMultipleForSave: 3,
        numeroSpecialeSelezionato: false,
        doppioOroSelezionato: false,
        numeroGong: 7,
      },
    },
    dieciEmarbo(
      draw(false),
      draw(true, 3),
      '"numeroSpeciale":false,"doppioOro":false,"numeroGong":7,',
    ),
  ],
  [
    'a confirmed Marbo play',
    {
      typeGame: 'MARBO',
      origin: 'confirm',
      card: {
        numeri: [10, 9],
        ruote: ['ROMA', 'BARI'],
        sorti: [{ key: 'AMBO', value: 100, moltiplicatore: 250, precisione: 2 }],
      },
    },
    '{"numeri":[9,10],"ruote":["BARI","ROMA"],"sorti":[{"key":"AMBO","value":100}],"tipo":"MARBO"}',
  ],
  [
    'a verified Marbo play',
    {
      typeGame: 'MARBO',
      origin: 'verificaVincite',
      card: { numeri: [7], ruota: ['ROMA'], poste: { AMBO: 100 }, numConcorsi: 2, numMultiple: 1 },
    },
    '{"numeri":[7],"ruote":["ROMA"],"sorti":[{"key":"AMBO","value":100}],"numeroOro":false,"abbonamenti":2,"multiple":1,"tipo":"MARBO"}',
  ],
  [
    'a verified single Dorabella play',
    {
      typeGame: 'DORABELLA',
      origin: 'verificaVincite',
      card: { tipoModalita: 'CLASSICA', numeri: [20, 3], importoBase: 100, progGiornaliero: 2 },
    },
    '{"giocate":[{"combinazione":1,"numeri":[3,20],"importo":100}],"tipoAbbonamento":2,"tipo":"CINQUEEMARBO"}',
  ],
  [
    'several Dorabella plays',
    {
      typeGame: 'CINQUEEMARBO',
      origin: 'confirm',
      card: {
        tipoModalita: 'PLURIMA',
        cinquine: [
          { posizione: 2, numeri: [11, 2] },
          { posizione: 1, numeri: [5] },
        ],
      },
    },
    '{"tipoModalita":"PLURIMA","cinquine":[{"posizione":1,"numeri":[5]},{"posizione":2,"numeri":[2,11]}],"tipo":"CINQUEEMARBO"}',
  ],
  ['a verified MarboPiu play', { typeGame: 'MARBOPIU', origin: 'verificaVincite', card: {} }, null],
])('writes %s, and leaves the envelope as it is', (_case, envelope, text) => {
  // The writer sorts and deletes in place, so only a copy taken beforehand can show that it worked
  // on a clone.
  const before = structuredClone(envelope)
  expect(buildEndConvertToStrCard(envelope)).toBe(text)
  expect(envelope).toEqual(before)
})
