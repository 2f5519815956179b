import { expect, it } from 'vitest'
import { rehearse } from '@/components/shared/draws/timeline/testing'
import type { PreparedDraw } from '@/services/draws/immediate/prepareDraws'
import { awaitedSounds, drawCues } from './drawCues'
import { newScene } from './drawScene'

const TWENTY = [34, 47, 8, 71, 12, 55, 29, 90, 3, 66, 18, 64, 5, 21, 27, 39, 43, 50, 76, 82]

/** Three of the ten come out among the twenty, no gold number, one of the Rodaz. */
const DRAW = {
  numeri: TWENTY,
  numeriDaEstrarre: TWENTY,
  numeriGiocati: [8, 71, 12, 1, 2, 4, 6, 7, 9, 40],
  numeriOvertime: [13, 40, 10],
  numeroSpecialeEstratto: 34,
  doppioOroEstratto: 47,
  importoNS: 0,
  importoDO: 0,
  overtimeSelezionato: false,
  estrazioneFinita: false,
  esitoGiocata: 'PERDENTE',
} as unknown as PreparedDraw
const GOLD = { importoNS: 100, importoDO: 100 }

/** Runs through the cues; `heard` has each sound with its moment. */
function stage(change: Partial<PreparedDraw> = {}) {
  const scene = newScene()
  const heard: string[] = []
  let outcomeAtMs = -1
  const { cues, esitoMs } = drawCues({
    giocata: { ...DRAW, ...change },
    scene,
    play: ({ file }) => heard.push(`${run.nowMs} ${file}`),
    onOutcome: () => (outcomeAtMs = run.nowMs),
  })
  const run = rehearse(cues)
  function playUntil(ms: number) {
    run.playUntil(ms)
    return scene
  }
  const momentsOf = (file: string) =>
    heard.filter((sound) => sound.endsWith(` ${file}`)).map((sound) => Number.parseInt(sound))
  return { playUntil, momentsOf, heard, esitoMs, outcomeAtMs: () => outcomeAtMs }
}

it.each([
  ['both gold numbers', GOLD, 40_070],
  ['both, of which one was played', { ...GOLD, numeroSpecialeEstratto: 8 }, 40_920],
  ['no option', {}, 34_670],
  ['the second gold number alone', { importoDO: 100 }, 36_470],
  ['the Rodaz numbers', { overtimeSelezionato: true }, 41_970],
  ['Rodaz, but a draw without them', { overtimeSelezionato: true, numeriOvertime: [] }, 34_670],
  ['a draw that is over', { ...GOLD, estrazioneFinita: true }, 3870],
])('takes its time for %s', (_, change, esitoMs) => {
  const draw = stage(change)
  const scene = draw.playUntil(Infinity)
  expect([draw.esitoMs, draw.outcomeAtMs()]).toEqual([esitoMs, esitoMs])
  expect(draw.momentsOf('SFX_Esito_Perdente')).toEqual([esitoMs + 1300])
  expect(scene).toMatchObject({ view: 'outcome', isBoxShown: true, hasEnded: true })
})

it('brings one ball after another, and holds those that were played', () => {
  const draw = stage(GOLD)
  const marked = (ms: number) => {
    const { ball, numberExtrated, zevoroRez, vudevaRiv } = draw.playUntil(ms)
    return [ball?.currentNumber, ball?.move, numberExtrated.length, zevoroRez, vudevaRiv]
  }
  expect(marked(4869)).toEqual([undefined, undefined, 0, null, null])
  expect(marked(4870)).toEqual([34, 'coming', 0, null, null])
  expect(marked(5670)).toEqual([undefined, undefined, 1, null, null])
  expect(marked(7970)).toEqual([8, 'matched', 2, null, null])
  expect(marked(8770)).toEqual([8, 'leaving', 2, null, null])

  expect(marked(36_069)).toEqual([34, 'leaving', 20, null, null])
  expect(marked(36_070)).toEqual([undefined, undefined, 20, 34, null])
  expect(marked(37_870)).toEqual([undefined, undefined, 20, 34, 47])
  expect(draw.momentsOf('SFX_Numero_DoppioOro_Match')).toHaveLength(3)
  expect(draw.momentsOf('speech_start_A_oro')).toEqual([33_770])
  expect(draw.momentsOf('speech_start_B_doppioOro')).toEqual([35_370])
  expect(draw.momentsOf('34')).toEqual([4870, 34_970])
})

it('lays the Rodaz numbers out in their order, after the twenty have left', () => {
  const draw = stage({ ...GOLD, overtimeSelezionato: true })
  expect(draw.playUntil(38_969)).toMatchObject({ panel: 'twentyLeaving', isGold: true })
  expect(draw.playUntil(38_970)).toMatchObject({ panel: 'rodaz', isGold: false })
  draw.playUntil(Infinity)
  const numbers = ['10', '13', '40'].flatMap((number) => draw.momentsOf(number))
  expect(numbers).toEqual([40_970, 42_370, 43_770])
  expect(draw.momentsOf('SFX_Numero_Extra_Match')).toEqual([44_270])
  expect(draw.playUntil(Infinity).numeriOvertimeExtracted).toEqual([10, 13, 40])
  expect(DRAW.numeriOvertime).toEqual([13, 40, 10])
})

it('fetches every voice and speech ahead, and waits only for the theme and the twenty', () => {
  const change = { ...GOLD, overtimeSelezionato: true }
  const sounds = awaitedSounds({ ...DRAW, ...change })
  const counted = sounds.filter(({ counter }) => counter).map(({ file }) => file)
  expect(counted).toEqual(['10EMarbo_MainTheme', ...TWENTY])

  const draw = stage(change)
  draw.playUntil(Infinity)
  const fetched = new Set(sounds.map(({ file }) => `${file}`))
  const late = draw.heard.map((sound) => sound.split(' ')[1]!).filter((file) => !fetched.has(file))
  expect(late.filter((file) => !file.startsWith('SFX_'))).toEqual([])
})
