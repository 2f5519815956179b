/*
 * Lays out draws with drawCues and runs their cues on a rehearsed clock, without components or
 * real sounds. stage() wires the cues to a scene, a progress and a log of sounds that are renewed
 * before each test; playUntil() then moves to a moment, and the tests compare what stands there.
 * Since the moments are exact sums of phase lengths, changing a pace or a constant in drawCues
 * moves the expected numbers.
 */
import { beforeEach, expect, it } from 'vitest'
import { rehearse } from '../timeline/testing'
import { drawCues } from './drawCues'
import { DRAW_PACES } from './drawPaces'
import { newScene, type DrawScene } from './drawScene'
import { newProgress, type DrawOptions, type DrawProgress, type ShownDraw } from './shownDraw'

const TWENTY = [34, 47, 8, 71, 12, 55, 29, 90, 3, 66, 18, 64, 5, 21, 27, 39, 43, 50, 76, 82]
const RODAZ = [2, 11, 16, 23, 31, 36, 44, 49, 53, 60, 68, 73, 79, 84, 88]

/**
 * The gold numbers are the first two of the twenty, while 52 and the Rodaz numbers appear nowhere
 * else, so a mix-up between phases shows.
 */
const DRAW: ShownDraw = {
  numeri: TWENTY,
  numeriDaEstrarre: TWENTY,
  numeriOvertime: RODAZ,
  numeroSpecialeEstratto: 34,
  doppioOroEstratto: 47,
  numeroGongEstratto: 52,
}
const ALL: DrawOptions = { numeroSpeciale: true, doppioOro: true, overtime: true, gong: true }
const NONE: DrawOptions = { numeroSpeciale: false, doppioOro: false, overtime: false, gong: false }

let scene: DrawScene
let progress: DrawProgress
let heard: string[]
let endsAtMs: number | undefined

beforeEach(() => {
  scene = newScene()
  progress = newProgress()
  heard = []
  endsAtMs = undefined
})

function stage(pace: keyof typeof DRAW_PACES, options = ALL, draw = DRAW) {
  const { cues, sounds } = drawCues({
    draw,
    options,
    pace: DRAW_PACES[pace],
    scene,
    progress,
    // These callbacks may name run before it is declared, because drawCues only stores them; they
    // are called once the cues play.
    play: ({ type, file }) => heard.push(`${run.nowMs} ${type}/${file}`),
    onEnd: () => (endsAtMs = run.nowMs),
  })
  const run = rehearse(cues)
  return { playUntil: run.playUntil, sounds }
}

// The first row adds up as 40,000 for the twenty, 19,000 for both gold phases, 33,000 for the
// Rodaz, 4,800 and 9,600 for the Vure and 2,000 for the close.
it.each([
  ['frequent', ALL, DRAW, 108_400],
  ['frequent', ALL, { ...DRAW, numeroGongEstratto: undefined }, 94_000],
  ['immediate', ALL, DRAW, 88_900],
  ['immediate', NONE, DRAW, 34_000],
  // Without its Rodaz numbers a draw has none of their phases.
  ['immediate', { ...NONE, overtime: true }, { ...DRAW, numeriOvertime: [] }, 34_000],
] as const)('takes its time: %s %o', (pace, options, draw, lengthMs) => {
  stage(pace, options, draw).playUntil(Infinity)
  expect([endsAtMs, scene.view]).toEqual([lengthMs, 'summary'])
})

it('shows a number as it is drawn, and nothing of what is still to come', () => {
  const { playUntil } = stage('frequent')
  playUntil(499)
  expect([scene.title?.text, scene.ball, scene.spoken]).toEqual(['1° Numero estratto', null, ''])
  expect(heard).toEqual(['0 numbers/34'])
  playUntil(1499)
  expect([scene.ball, progress.numberExtrated]).toEqual([{ number: 34, look: 'drawn' }, []])
  playUntil(1500)
  expect([scene.isTitleLeaving, progress.numberExtrated]).toEqual([true, [34]])

  playUntil(48_999) // the gold numbers are among the twenty, but nobody knows yet which they are
  expect([scene.zevoroRez, scene.ball]).toEqual([null, { number: 34, look: 'zevoroRez' }])
  playUntil(49_000)
  expect([scene.zevoroRez, scene.vudevaRiv, scene.ball]).toEqual([34, null, null])
  expect(progress).toEqual({
    numberExtrated: TWENTY,
    numeriOvertimeExtracted: [],
    numerGongEstracted: null,
  })
  playUntil(Infinity)
  expect(progress).toEqual({
    numberExtrated: TWENTY,
    numeriOvertimeExtracted: RODAZ,
    numerGongEstracted: 52,
  })
})

// With 17 or more left the draw is shown from its start; with 16 left, four numbers stand at once
// and the next is the fifth.
it.each([
  [20, 1, []],
  [17, 1, []],
  [16, 5, TWENTY.slice(0, 4)],
  [1, 20, TWENTY.slice(0, 19)],
])('goes on where it is joined, with %i numbers left', (left, place, shown) => {
  const draw = { ...DRAW, numeriDaEstrarre: TWENTY.slice(-left) }
  stage('frequent', ALL, draw).playUntil(0)
  expect(scene.title?.text).toBe(`${place}° Numero estratto`)
  expect(progress.numberExtrated).toEqual(shown)
})

it('gives each gold phase its own number', () => {
  // The twenty take 32,000 ms, the announcement 2,000, and the ball leaves 6,500 later, at 40,500.
  // The phase lasts until 41,500.
  stage('immediate', { ...NONE, doppioOro: true }).playUntil(41_499)
  expect([scene.zevoroRez, scene.vudevaRiv]).toEqual([null, 47])
})

it('names its sounds ahead, in the order in which it plays them', () => {
  const { playUntil, sounds } = stage('frequent')
  playUntil(Infinity)
  // The twenty numbers fill the places 0 to 19 of the log, and the announcement at 40,000 ms is
  // silent.
  expect(heard.slice(20, 22)).toEqual(['42000 speeches/speech_start_A_oro', '46000 numbers/34'])
  const played = heard.map((sound) => sound.split(' ')[1])
  expect(sounds.map(({ type, file }) => `${type}/${file}`)).toEqual(played)
})
