/** An answer of the proposals service; each list holds the models of one game. */
export const proposalsAnswer = (
  { mrb, mrb10, drb }: { mrb?: object[]; mrb10?: object[]; drb?: object[] },
  timestamp = 1000,
) => {
  // A list that isn't given makes its game null, while an empty list is truthy and still gives a
  // record with no models.
  const published = (modelliGiocata?: object[]) => (modelliGiocata ? { modelliGiocata } : null)
  return {
    esito: 'OK',
    timestamp,
    proposteDiGiocataPdv: {
      mrb: published(mrb),
      mrb10: published(mrb10),
      drb: published(drb),
    },
  }
}

/**
 * The cost of 700 stands on the model itself, where proposedPlay reads the total amount.
 */
const model = (game: string, kind: string, detail: object, nome: string) => ({
  nome,
  costoModello: 700,
  tipoGiocata: { nome: kind, verticaleDiGioco: { nome: game, costoGiocata: 100 } },
  dettaglioGiocata: detail,
})

/**
 * The changes are spread last and replace whole members: a new ruote takes the place of both
 * wheels.
 */
export const marboModel = (changes: object = {}, nome = 'Marbo') =>
  model(
    'Marbo',
    'Semplice',
    { pannelli: [{ marcature: [8, 90] }], ruote: ['Bari', 'roma'], ambo: 100, ...changes },
    nome,
  )

export const tenMarboModel = (changes: object = {}, nome = '10eMarbo') =>
  model(
    '10eMarbo',
    'Semplice',
    { marcatureUnivoche: [5, 3, 81], costoGiocata: 100, estrazioneCinqueMinuti: true, ...changes },
    nome,
  )

/**
 * Given to tenMarboModel as changes, it switches the five-minute draw off and the immediate one
 * on.
 */
export const IMMEDIATE = { estrazioneCinqueMinuti: false, estrazioneImmediata: true }

/**
 * The kind ends up in tipoGiocata.nome, which proposedPlay hands to dorabellaPlay.
 */
export const dorabellaModel = (kind: string, changes: object = {}, nome = 'Dorabella') =>
  model(
    'Dorabella',
    kind,
    { marcatureUnivoche: [1, 2, 3, 4, 55], costoOpzioneX: 100, ...changes },
    nome,
  )
