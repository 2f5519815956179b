/*
 * Rewrites a reported play into the card layout of its game. The game selects a builder, and for
 * 10eMarbo the origin then decides which source members feed one common layout; a pairing without
 * a builder gives an empty string. Values are mostly handed over as they are, so a list such as
 * `numeri` stays shared with the source, and whoever sorts the result reorders the source as well.
 */
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import { DRAW_TYPES } from '../drawTypes'
import type { GameCardEnvelope, Play } from './gameCardEnvelope'

// The keys stand in the order of the stored cards. A value that the source lacks stays undefined, so
// that the text leaves its key out.

/** A play as a draw show or a verification reports it, in the card layout of its game. */
export function modelGame(envelope: GameCardEnvelope): Play | '' {
  logInfo('[view mix modelGame]', envelope)
  const { typeGame, origin } = envelope
  const play = envelope.card as Play
  if (typeGame === 'DIECIEMARBO') return dieciEmarboModel(origin, play)
  if (typeGame === 'MARBO') return marboModel(play)
  if (typeGame === 'CINQUEEMARBO' && origin === 'verificaVincite') return dorabellaModel(play)
  return ''
}

function dieciEmarboModel(origin: GameCardEnvelope['origin'], play: Play): Play | '' {
  const { importoOvertime, importoGong } = play
  // `Number` comes first because the text "0" is truthy. A stake of 100 gives true, while 0, "0"
  // and a missing stake, which becomes NaN, give false.
  const byStakes = {
    numeroSpeciale: Boolean(Number(play.importoNumeroSpeciale)),
    doppioOro: Boolean(Number(play.importoDoppioOro)),
  }
  const layout = (numeri: unknown, drawType: unknown, draw: Play, goldNumbers: Play) => ({
    numeri,
    importo: play.importoBase,
    estrazioni: drawsWith(drawType, draw),
    ...goldNumbers,
    numeroGong: play.numeroGong,
  })

  switch (origin) {
    case 'verificaVincite': {
      const { numeroMultiple, numeroAbbonamenti } = play
      const draw = { numeroMultiple, numeroAbbonamenti, importoOvertime, importoGong }
      return layout(play.numeri, play.tipoGiocata, draw, byStakes)
    }
    case 'estrazioneFrequenteDetail': {
      const draw = { numeroAbbonamenti: play.numeroRaccolteFrequenti, importoOvertime, importoGong }
      return layout(play.numeriGiocati, play.modalitaGiocata, draw, byStakes)
    }
    case 'estrazioneImmediataDetail': {
      // The count of an immediate play goes into `numeroAbbonamenti`: a `numeroMultipleForSave` of
      // 3 is written there as 3, and `numeroMultiple` keeps its default of 1.
      const draw = {
        numeroAbbonamenti: play.numeroMultipleForSave,
        importoOvertime: play.importoOvertimeBase,
        importoGong,
      }
      return layout(play.numeriGiocati, 'IMMEDIATA', draw, {
        numeroSpeciale: play.numeroSpecialeSelezionato,
        doppioOro: play.doppioOroSelezionato,
      })
    }
    default:
      return ''
  }
}

const UNSELECTED_DRAW = {
  selezionata: false,
  numeroMultiple: 1,
  numeroAbbonamenti: 1,
  importoOvertime: 0,
  importoGong: 0,
}

/**
 * Gives each draw type an entry and lays `draw` over the selected one. With FREQUENTE selected and
 * `numeroAbbonamenti` 4, that entry is selected with 4 and the others keep the defaults. A member
 * that is present in `draw` but undefined still replaces its default, so its key drops out of the
 * text.
 */
function drawsWith(selected: unknown, draw: Play): Play {
  return Object.fromEntries(
    DRAW_TYPES.map((drawType) => [
      drawType,
      { ...UNSELECTED_DRAW, ...(drawType === selected && { selezionata: true, ...draw }) },
    ]),
  )
}

function marboModel(play: Play): Play {
  const bets = isRecord(play.poste) ? Object.entries(play.poste) : []
  // `numeroOro` is written even when false, whereas an empty promotional type becomes undefined
  // and leaves no key.
  return {
    numeri: play.numeri,
    ruote: play.ruota,
    sorti: bets.map(([key, value]) => ({ key, value })),
    numeroOro: play.numeroOro || false,
    abbonamenti: play.numConcorsi,
    multiple: play.numMultiple,
    giocataPromozionale: play.tipoGiocataPromozionale || undefined,
  }
}

function dorabellaModel(play: Play): Play {
  // A `progGiornaliero` of null becomes undefined and leaves no key, but 0 is kept.
  return {
    tipoModalita: play.tipoModalita,
    multiple: play.numMultiple,
    abbonamenti: play.numConcorsi,
    ...dorabellaCombinations(play),
    tipoAbbonamento: play.progGiornaliero ?? undefined,
  }
}

function dorabellaCombinations(play: Play): Play {
  const { numeri, importoBase: importo, overtimeSelezionato, importoOvertime } = play
  const combination = { numeri, importo, overtimeSelezionato, importoOvertime }
  switch (play.tipoModalita) {
    case 'CLASSICA':
      return { giocate: [{ combinazione: 1, ...combination }] }
    case 'PLURIMA': {
      const slots = Array.isArray(play.cinquine) ? play.cinquine.filter(isRecord) : []
      return { cinquine: slots.map((slot) => dorabellaSlot(slot, importo)), importo }
    }
    case 'SISTEMA_INTEGRALE':
    case 'SISTEMA_RIDOTTO':
      return { ...combination, numeroCinquine: play.numeroCinquine }
    default:
      return {}
  }
}

/** One of several combinations. A receipt only tells whether it has the Rodaz, which costs as much again. */
export function dorabellaSlot(slot: Play, stakeCents: unknown): Play {
  const { posizione, numeri, overtimeSelezionato } = slot
  // With a stake of 100, a slot that has it gets 100 and one that says false gets 0. A slot that
  // says nothing gets neither key.
  const importoOvertime = overtimeSelezionato ? stakeCents : 0
  return {
    posizione,
    numeri,
    ...(overtimeSelezionato !== undefined && { overtimeSelezionato, importoOvertime }),
  }
}
