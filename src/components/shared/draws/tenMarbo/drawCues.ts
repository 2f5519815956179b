/*
 * Turns a draw into a list of timed cues that change the scene and the progress, together with the
 * sounds they will play. Each phase function places its cues from phaseAtMs and then moves that
 * mark on by its own length, so the order of the calls at the end is the order of the show.
 * Nothing on the screen changes while the list is built; the changes happen when a timeline runs
 * the cues. A phase whose number or list is missing adds neither cues nor time.
 */
import type { DrawSound } from '../timeline/drawSounds'
import type { Cue } from '../timeline/Timeline'
import type { DrawPace } from './drawPaces'
import type { DrawScene, SceneBall } from './drawScene'
import type { DrawOptions, DrawProgress, ShownDraw } from './shownDraw'

/** The ball grows, and shrinks again. */
const BALL_MS = 1000
const TITLE_IN_MS = 500
const ANNOUNCEMENT_MS = 2000
const GOLD_MS = 7500
/**
 * Like the other AT_MS values, this counts from the start of its phase.
 */
const GOLD_BALL_AT_MS = 4000
const CLEARING_MS = 1000
const BLINK_COUNT = 4
const STRIKE_AT_MS = 1000
const WAVES_AT_MS = 1600
const WAVE_COUNT = 3
const FADE_MS = 1000

/**
 * The keys are also the look of the ball and the name of the scene field that takes the number, so
 * all three must stay the same. Each ballOutAtMs has to lie before GOLD_MS, the end of the phase.
 */
const GOLD = {
  zevoroRez: {
    name: 'Zevoro Rez',
    title: 'Estrazione zevoro rez',
    speech: 'speech_start_A_oro',
    sign: 'opzione-zevoro-rez',
    ballOutAtMs: 7000,
  },
  vudevaRiv: {
    name: 'Vudeva Riv',
    title: 'Estrazione vudeva riv',
    speech: 'speech_start_B_doppioOro',
    sign: 'opzione-vudeva-riv',
    ballOutAtMs: 6500,
  },
} as const

interface Staging {
  draw: ShownDraw
  options: DrawOptions
  pace: DrawPace
  /** The cues change these two. */
  scene: DrawScene
  progress: DrawProgress
  play: (sound: DrawSound) => void
  onEnd: () => void
}

/**
 * What of the draw is shown number by number. Whoever joins it after the first three still sees all
 * of it; later, what is out stands there at once.
 */
export function fixDelayNumber({ numeri, numeriDaEstrarre }: ShownDraw): readonly number[] {
  // From 17 on, at most three of twenty numbers are out. The whole list is then replayed,
  // including those.
  if (numeriDaEstrarre.length >= 17) return numeri
  return numeri.filter((number) => numeriDaEstrarre.includes(number))
}

/** What the player has not played, or the draw does not have, is left out. */
export function drawnExtras(draw: ShownDraw, options: DrawOptions) {
  // A missing number, or a 0, becomes null, so callers need only test for truth.
  return {
    zevoroRez: (options.numeroSpeciale && draw.numeroSpecialeEstratto) || null,
    vudevaRiv: (options.doppioOro && draw.doppioOroEstratto) || null,
    rodaz: options.overtime ? draw.numeriOvertime : [],
    vure: (options.gong && draw.numeroGongEstratto) || null,
  }
}

/** The whole draw, from the first number to the summary, and its sounds in the order of their use. */
export function drawCues({ draw, options, pace, scene, progress, play, onEnd }: Staging) {
  const cues: Cue[] = []
  const sounds: DrawSound[] = []
  // Where the current phase starts. It is read when a cue is placed, so moving it later leaves the
  // earlier cues where they are.
  let phaseAtMs = 0

  // Places one cue, ms after the start of the phase. The change is merged into the scene before
  // show runs, and fields it does not name keep their values.
  function at(ms: number, change: Partial<DrawScene>, { show, sound }: Extra = {}) {
    cues.push({
      atMs: phaseAtMs + ms,
      show() {
        Object.assign(scene, change)
        show?.()
      },
      sound: sound && (() => play(sound)),
    })
    // Kept in the order of the calls, not sorted by time; cues with sounds must therefore be
    // placed in the order they are heard, or preloading would fetch them in the wrong order.
    if (sound) sounds.push(sound)
  }

  // Also takes back isTitleLeaving, which the previous number has left at true.
  function titled(text: string, inMs = TITLE_IN_MS): Partial<DrawScene> {
    return { title: { text, inMs }, isTitleLeaving: false }
  }

  // For a Rodaz number at the immediate pace the ball comes at 400 ms, the title leaves at 1,000,
  // the number lands at 1,400 and the phase ends at 1,500.
  function drawNumber(
    number: number,
    { look, place, landed }: { look: SceneBall['look']; place: number; landed: () => void },
  ) {
    const { ballAtMs, titleOutAtMs, lengthMs } = look === 'rodaz' ? pace.rodaz : pace.number
    const title = `${place}° Numero estratto`
    at(0, { ...titled(title, ballAtMs), sign: null }, { sound: numberSound(number) })
    at(ballAtMs, { ball: { number, look }, spoken: `${title}: ${number}` })
    at(titleOutAtMs, { isTitleLeaving: true })
    at(ballAtMs + BALL_MS, {}, { show: landed })
    // Falls on the same moment as the first cue of the next phase, but was placed earlier and so
    // runs before it.
    at(lengthMs, { ball: null })
    phaseAtMs += lengthMs
  }

  // The sound is optional: the gold phases are announced silently and speak only once drawGold
  // starts.
  function announce(name: string, sign: DrawScene['sign'], sound?: DrawSound) {
    const title = { text: 'Estrazione', coming: { name, end: 'in arrivo' }, inMs: TITLE_IN_MS }
    const spoken = `Estrazione ${name} in arrivo`
    at(0, { title, isTitleLeaving: false, sign, spoken }, { sound })
    phaseAtMs += ANNOUNCEMENT_MS
  }

  const uscitanumerooro = () => announce(GOLD.zevoroRez.name, GOLD.zevoroRez.sign)
  const estrazioneNumeroOro = (number: number) => drawGold('zevoroRez', number)
  const uscitaDoppiooro = () => announce(GOLD.vudevaRiv.name, GOLD.vudevaRiv.sign)
  const estrazioneDoppioOro = (number: number) => drawGold('vudevaRiv', number)

  function drawGold(kind: keyof typeof GOLD, number: number) {
    const { name, title, speech, ballOutAtMs } = GOLD[kind]
    at(0, { ...titled(title), isPulsing: true }, { sound: { type: 'speeches', file: speech } })
    at(
      GOLD_BALL_AT_MS,
      { isPulsing: false, sign: null, ball: { number, look: kind }, spoken: `${name}: ${number}` },
      { sound: numberSound(number) },
    )
    // The ball goes and the number takes its gold place in one cue. Until then the field stays
    // null, so the scene does not give away which of the twenty it is.
    at(ballOutAtMs, { ball: null, [kind]: number })
    phaseAtMs += GOLD_MS
  }

  function estrazioneVentina(number: number, index: number) {
    const landed = () => progress.numberExtrated.push(number)
    // The place counts the numbers that stood there at once: with 16 of twenty left these are
    // four, and the first one drawn is the fifth.
    drawNumber(number, { look: 'drawn', place: shownAtOnce.length + index + 1, landed })
  }

  function nascondiEstratti() {
    // A gold phase leaves its title standing, so it is sent away here together with the twenty.
    at(0, { isBoardCleared: true, isTitleLeaving: true })
    phaseAtMs += CLEARING_MS
  }

  function uscitanumeriExtra() {
    announce('Rodaz', 'opzione-extra', { type: 'speeches', file: 'speech_start_Extra' })
  }

  function estrazioneExtra(number: number, index: number) {
    const landed = () => progress.numeriOvertimeExtracted.push(number)
    drawNumber(number, { look: 'rodaz', place: index + 1, landed })
  }

  function introGong() {
    const sound = { type: 'speeches', file: 'speech_start_Gong_A_premi' } as const
    const spoken = "L'estrazione Vure sta per cominciare"
    at(0, { view: 'vure', vure: 'announced', spoken }, { sound })
    // Each blink goes up and down, hence the 2: 4 × 2 × 600 = 4,800 ms at the frequent pace.
    phaseAtMs += BLINK_COUNT * 2 * pace.blinkMs
  }

  function animazioneGong(number: number) {
    at(0, { vure: 'ready' })
    at(STRIKE_AT_MS, { vure: 'struck' })
    // With a gongAfterMs of 300 the gong sounds at 1,300 ms, between the strike and the waves at
    // 1,600.
    at(STRIKE_AT_MS + pace.gongAfterMs, {}, { sound: { type: 'sound', file: 'gong' } })
    at(WAVES_AT_MS, { vure: 'ringing' })
    // Three waves that come and go take six times waveMs: 1,600 + 6 × 500 = 4,600 ms at the
    // frequent pace.
    const drawnAtMs = WAVES_AT_MS + 2 * WAVE_COUNT * pace.waveMs
    at(
      drawnAtMs,
      { vure: 'drawn', spoken: `Vure: ${number}` },
      { show: () => (progress.numerGongEstracted = number), sound: numberSound(number) },
    )
    phaseAtMs += drawnAtMs + pace.vureHoldMs
  }

  function resume() {
    at(0, { isLeaving: true })
    at(FADE_MS, { view: 'summary' })
    // The summary has already stood for a second when the end is reported, by the last cue of the
    // list.
    at(2 * FADE_MS, {}, { show: onEnd })
  }

  const { zevoroRez, vudevaRiv, rodaz, vure } = drawnExtras(draw, options)
  const numberToExtract = fixDelayNumber(draw)
  const shownAtOnce = draw.numeri.filter((number) => !numberToExtract.includes(number))

  // Has to come first, since the landing numbers are pushed onto the lists that restart sets. It
  // also removes the ball without a number that stands there during the wait.
  at(0, { ball: null }, { show: () => restart(progress, shownAtOnce) })
  numberToExtract.forEach(estrazioneVentina)
  if (zevoroRez) {
    uscitanumerooro()
    estrazioneNumeroOro(zevoroRez)
  }
  if (vudevaRiv) {
    uscitaDoppiooro()
    estrazioneDoppioOro(vudevaRiv)
  }
  if (rodaz.length) {
    nascondiEstratti()
    uscitanumeriExtra()
    rodaz.forEach(estrazioneExtra)
  }
  if (vure) {
    introGong()
    animazioneGong(vure)
  }
  resume()
  return { cues, sounds }
}

interface Extra {
  show?: () => void
  sound?: DrawSound
}

const numberSound = (number: number): DrawSound => ({ type: 'numbers', file: number })

function restart(progress: DrawProgress, shownAtOnce: number[]): void {
  // The landing numbers are pushed onto this same array; their places were worked out while the
  // cues were built, so its growth does not shift them.
  progress.numberExtrated = shownAtOnce
  progress.numeriOvertimeExtracted = []
  progress.numerGongEstracted = null
}
