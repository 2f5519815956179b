// @vitest-environment node
import { createContext, runInContext } from 'node:vm'
import { expect, it } from 'vitest'
import { Operator } from '../../Operator'
import type { Answer } from '../../answers'
import { resourceService } from '../../services/resourceService'

type Calculator = { calcola: (slip: object) => Record<string, number | string> }

/**
 * Fetches both scripts through the operator's own site and runs them in one context. Each script
 * assigns its calculator to globalThis, which is that context, so both end up as members of
 * `page`.
 */
function loadCalculators() {
  const operator = new Operator([resourceService])
  const page = createContext({})
  for (const path of [
    '/vetrinaDieciEMarbo/calcoloVincitePotenziali/calcoloMinMax10eMarbo_singola.js',
    '/vetrinaMarbo/calcoloVincitePotenziali/calcoloMinMax_singolaGiocata_DedadudoziV2.js',
  ]) {
    // A path without a handler leaves `script` undefined, and reading its body then fails the
    // whole file at load.
    const script = operator.site.find('GET', path)?.handler({} as never) as Answer
    runInContext(String(script.body), page)
  }
  return page as { calcoloMinMax10eMarbo: Calculator; calcoloMinMaxMarbo: Calculator }
}

/**
 * One load serves both tests, since `calcola` keeps nothing between calls.
 */
const { calcoloMinMax10eMarbo, calcoloMinMaxMarbo } = loadCalculators()

it('10eMarbo: grows with stake, draws and options, and refuses an empty slip', () => {
  const slip = {
    numeriSelezionati: [7],
    importoBase: 100,
    importoOvertime: 0,
    estrazioneFrequenteSelezionata: true,
    estrazioneFrequenteMultiple: 1,
  }
  const win = (change: object) => calcoloMinMax10eMarbo.calcola({ ...slip, ...change })
  // One number of 20 in 90 comes out every 4.5 draws; 60 % of the stakes are paid out.
  expect(win({})).toMatchObject({ esito: 'OK', min: 270, max: 270, maxOvertime: 0, maxGong: 0 })
  // Draws raise only the maximum, 3 * 270 = 810; the minimum stays a win in one draw.
  expect(win({ estrazioneFrequenteMultiple: 3 })).toMatchObject({ min: 270, max: 810 })
  expect(win({ numeroSpecialeSelezionato: true })).toMatchObject({ max: 540 })
  // The extra prize is 100 * 50 = 5000, and the total adds the 270 of the plain win.
  expect(win({ numeroGong: 5, moltiplicatoreGong: 50 })).toMatchObject({
    maxGong: 5000,
    maxPiuMinVincita: 5270,
  })
  // The refusal comes before the prize tables are read, where a count of 0 would look up index -1.
  expect(win({ numeriSelezionati: [] })).toMatchObject({ esito: 'KO', max: 0 })
})

it('Marbo: spreads the stake over the combinations and multiplies by wheels and slips', () => {
  const slip = {
    numeriSelezionati: [1, 2, 3],
    numeroRuoteSelezionate: 2,
    ruotaTutteSelezionata: false,
    sortiSelezionate: [{ key: 'AMBO', value: 300, moltiplicatore: 2500, precisione: 1 }],
    numeroGiocateMultiplaSelezionate: 1,
    numeriSistema: [],
    dedadudoziData: null,
    moltiplicatoriBase: null,
  }
  const win = (change: object) => calcoloMinMaxMarbo.calcola({ ...slip, ...change })
  // 3 pairs of 100 cents each, paid 250 times: one pair at least, all three on both wheels at most.
  expect(win({})).toMatchObject({ min: 25_000, max: 150_000, massimoImportoVincita: 1500 })
  expect(win({ numeroGiocateMultiplaSelezionate: 2 })).toMatchObject({ max: 300_000 })
  // A tenth of the stake lies on each wheel: 25,000 / 10 = 2500.
  expect(win({ numeroRuoteSelezionate: 1, ruotaTutteSelezionata: true }).min).toBe(2500)
  // Each group has one pair, which carries the whole stake: 300 * 250 = 75,000. Both pairs on two
  // wheels make 300,000.
  expect(
    win({
      numeriSistema: [
        [1, 90],
        [2, 89],
      ],
    }),
  ).toMatchObject({ min: 75_000, max: 300_000 }) // a draw of five holds both pairs
  // Without bets the minimum of an empty list is Infinity, which must come out as 0.
  expect(win({ sortiSelezionate: [] })).toMatchObject({ min: 0, max: 0 })

  // One number can be drawn in one of its two positions only.
  const position = { value: 100, moltiplicatore: 50, precisione: 0 }
  const sortiSelezionate = [2, 4].map((place) => ({
    key: `ESTRATTO_DETERMINATO_${place}`,
    ...position,
  }))
  const one = { numeroRuoteSelezionate: 1, sortiSelezionate }
  // Both bets would pay 5000, but one drawn number wins only one position.
  expect(win({ ...one, numeriSelezionati: [33] }).max).toBe(5000)
  // Two played numbers halve each win to 2500, and both positions can now win.
  expect(win({ ...one, numeriSelezionati: [33, 34] }).max).toBe(5000)

  // The symbols pay 50 stakes on top of the best win.
  const dedadudoziData = { ruota: 'BARI', moltiplicatori: { 3: { valore: 50, precisione: 0 } } }
  // 50 * 300 = 15,000 is added once, not per wheel.
  expect(win({ dedadudoziData })).toMatchObject({ max: 150_000, vincitaDedadudozi: 165_000 })
  expect(win({ dedadudoziData, numeroGiocateMultiplaSelezionate: 2 }).vincitaDedadudozi).toBe(
    330_000,
  )
})
