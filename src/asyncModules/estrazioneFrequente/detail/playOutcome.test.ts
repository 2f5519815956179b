/*
 * Turns answers in the server's form into shown plays and checks the words and the tracking key
 * chosen for them. The way through `readFrequentPlays` and `readSubscriptionDraws` matters, since
 * these settle what an unknown word or an absent amount becomes before `outcomeOf` sees it. For a
 * subscription, `addSubscriptionDraws` changes the play in place and has to run before its outcome
 * is read.
 */
import { expect, it } from 'vitest'
import { word } from '@/testing/gameNetwork'
import {
  readFrequentPlays,
  readSubscriptionDraws,
  type FrequentPlays,
} from '../engine/frequentPlays'
import { addSubscriptionDraws, outcomeKey, outcomeOf, toShownPlay } from './playOutcome'

const MIDNIGHT = Date.parse('2025-12-04T00:00+01:00')
const DAY_MS = 86_400_000

/** As the server sends it. */
function shownPlay(play: object) {
  const answer = word('DATI_TROVATI', {
    raccoltaFrequente: { progressivoGiornaliero: 1 },
    giocateFrequenti: [{ numeriGiocati: [3, 2], ...play }],
  })
  const { giocateFrequenti } = readFrequentPlays(answer) as FrequentPlays
  return toShownPlay(giocateFrequenti[0]!)
}

/**
 * More than one draw makes a subscription; without this member a play counts as a single one.
 */
const subscription = { esitoGiocata: 'NON_NOTO', numeroRaccolteFrequenti: 4 }

// Amounts are in cents: 123_456 becomes 1.234,56 €. `toEqual` passes over undefined members, so
// the win without an amount names none here.
it.each([
  [
    'a win',
    { esitoGiocata: 'VINCENTE', importoVincitaNetto: 123_456 },
    { title: 'Complimenti!', text: 'hai vinto', amount: '1.234,56 €', isWin: true },
    'VINCENTE',
  ],
  [
    'a win whose amount is not told',
    { esitoGiocata: 'VINCENTE' },
    { title: 'Complimenti!', text: 'hai vinto', isWin: true },
    'VINCENTE',
  ],
  ['a loss', { esitoGiocata: 'PERDENTE' }, { title: 'Giocata non vincente' }, 'PERDENTE'],
  [
    'a word that we do not know',
    { esitoGiocata: 'IN_LAVORAZIONE' },
    {
      title: "L'esito non è ancora disponibile,",
      text: 'verificalo su movimenti e giocate.',
    },
    undefined,
  ],
  [
    'a subscription that goes on',
    subscription,
    { title: 'Abbonamento in corso' },
    'ABBONAMENTO_IN_CORSO',
  ],
])('tells of %s', (_case, play, words, key) => {
  const shown = shownPlay(play)
  expect(outcomeOf(shown)).toEqual(words)
  expect(outcomeKey(shown)).toBe(key && `S6_ANIMAZIONE_5_MINUTI_ESITO_${key}`)
})

it('tells of a won draw of a subscription before its amount is known', () => {
  const play = shownPlay(subscription)
  // Without an amount the total stays 0, and the win is found by the outcome of the draw alone.
  const won = { progressivoGiornaliero: 1, dataRaccolta: MIDNIGHT, esitoGiocata: 'VINCENTE' }
  const answer = { esito: 'OK', giocateFrequentiAbbonamento: [won] }
  addSubscriptionDraws(play, readSubscriptionDraws(answer), { progressivoGiornaliero: 1 })
  expect(outcomeOf(play)).toMatchObject({ text: 'Per ora stai vincendo', amount: undefined })
})

it('adds up the draws of a subscription, in the order in which they are held', () => {
  const play = shownPlay(subscription)
  const draw = (number: number, day: number, members: object = {}) => ({
    progressivoGiornaliero: number,
    dataRaccolta: MIDNIGHT + day * DAY_MS,
    ...members,
  })
  // Day 0 holds 287 and 288, day 1 holds 1 and 2, so sorting by number alone would put 1 and 2
  // first. The prizes make 300 + 240 = 540 cents, shown as 5,40.
  const draws = readSubscriptionDraws({
    esito: 'OK',
    messaggio: null,
    giocateFrequentiAbbonamento: [
      draw(2, 1),
      draw(287, 0, { importoVincitaNetto: 300 }),
      draw(1, 1, { importoVincitaNetto: 240, vincitaCS: true }),
      draw(288, 0),
    ],
  })
  addSubscriptionDraws(play, draws, { progressivoGiornaliero: 1 })
  const numbers = play.giocateFrequentiAbbonamento.map((one) => one.progressivoGiornaliero)
  expect(numbers).toEqual([287, 288, 1, 2])
  // Taken from draw 1, the one on show, not from the whole subscription.
  expect(play.vincitaCS).toBe(true)
  expect(outcomeOf(play)).toMatchObject({ text: 'Per ora stai vincendo', amount: '5,40' })
  // A subscription that is winning but not settled has no key.
  expect(outcomeKey(play)).toBeUndefined()
})
