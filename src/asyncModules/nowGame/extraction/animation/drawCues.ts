import type { AwaitedSound, DrawSound } from '@/components/shared/draws/timeline/drawSounds'
import type { Cue } from '@/components/shared/draws/timeline/Timeline'
import { ascending } from '@/core/utils/ascending'
import type { PreparedDraw } from '@/services/draws/immediate/prepareDraws'
import { DRAW_PARTS, type BigBall, type DrawPart, type DrawScene } from './drawScene'

/** The buttons, and the player's numbers, come in one after another. */
export const CONTROL_GAP_MS = 200
export const CELL_GAP_MS = 80

const BALL_AT_MS = 500
const SWELL_AFTER_MS = 200
const SHRINK_MS = 300
const LEAVE_MS = 300

/** The steps of one ball that differ from kind to kind. */
const BALLS = {
  drawn: {
    soundAtMs: 500,
    /** From here it leaves, or swells as a hit. */
    readyAtMs: 1000,
    swellMs: 300,
    /** From its landing to the next ball. */
    restMs: 0,
    match: 'SFX_Numero_DoppioOro_Match',
  },
  zevoroRez: {
    soundAtMs: 200,
    readyAtMs: 1000,
    swellMs: 350,
    restMs: 300,
    match: 'SFX_Numero_Oro_Match',
  },
  vudevaRiv: {
    soundAtMs: 200,
    readyAtMs: 1000,
    swellMs: 300,
    restMs: 300,
    match: 'SFX_Numero_DoppioOro_Match',
  },
  rodaz: {
    soundAtMs: 500,
    readyAtMs: 800,
    swellMs: 300,
    restMs: 300,
    match: 'SFX_Numero_Extra_Match',
  },
} as const

export interface PlayedSound extends DrawSound {
  volume?: number
  loop?: boolean
}

interface Staging {
  giocata: PreparedDraw
  /** The cues change it. */
  scene: DrawScene
  play: (sound: PlayedSound) => void
  onOutcome: () => void
}

const effect = (file: string, volume = 1): PlayedSound => ({ type: 'fastGame', file, volume })
const speech = (file: string): PlayedSound => ({ type: 'speeches', file })
const voice = (number: number): PlayedSound => ({ type: 'numbers', file: number })

export const MAIN_THEME: PlayedSound = { ...effect('10EMarbo_MainTheme', 0.4), loop: true }
const LANDING = effect('SFX_Numeri_Estratti_Panel_Numero_Show', 0.4)

/** What the draw has for the options that were played. */
function playedExtras(giocata: PreparedDraw) {
  return {
    zevoroRez: (giocata.importoNS && giocata.numeroSpecialeEstratto) || null,
    vudevaRiv: (giocata.importoDO && giocata.doppioOroEstratto) || null,
    rodaz: giocata.overtimeSelezionato ? ascending(giocata.numeriOvertime) : [],
  }
}

/** The whole draw of a quick play, from its first sight to its outcome, which stands at `esitoMs`. */
export function drawCues({ giocata, scene, play, onOutcome }: Staging) {
  const { numeri, numeriGiocati } = giocata
  const cues: Cue[] = []
  let phaseAtMs = 500

  function at(ms: number, change: Partial<DrawScene>, ...sounds: PlayedSound[]) {
    cues.push({
      atMs: phaseAtMs + ms,
      show: () => Object.assign(scene, change),
      sound: () => sounds.forEach(play),
    })
  }

  function intro() {
    const enter = (ms: number, part: DrawPart, ...sounds: PlayedSound[]) =>
      at(ms, { entered: DRAW_PARTS.slice(0, DRAW_PARTS.indexOf(part) + 1) }, ...sounds)

    enter(0, 'header', effect('SFX_Header_Enter'))
    enter(300, 'panel')
    for (let place = 0; place < 3; place += 1) {
      enter(800 + place * CONTROL_GAP_MS, 'controls', effect('SFX_Button_Show'))
    }
    enter(1800, 'play', effect('SFX_Giocate_Panel_Enter'))
    numeriGiocati.forEach((_, place) => {
      enter(2300 + place * CELL_GAP_MS, 'cells', effect('SFX_Giocata_Numero_Show'))
    })
    phaseAtMs += 2650 + CELL_GAP_MS * (numeriGiocati.length - 1)
  }

  function drawBall(
    currentNumber: number,
    look: BigBall['look'],
    { spoken, shownBy, landed }: { spoken: string; shownBy: PlayedSound; landed: object },
  ) {
    const { soundAtMs, readyAtMs, swellMs, restMs, match } = BALLS[look]
    const ball = { currentNumber, look }
    let leavesAtMs: number = readyAtMs
    at(soundAtMs, {}, shownBy, voice(currentNumber))
    at(BALL_AT_MS, { ball: { ...ball, move: 'coming' }, spoken })
    if (numeriGiocati.includes(currentNumber)) {
      at(readyAtMs, { ball: { ...ball, move: 'matched' } })
      at(readyAtMs + SWELL_AFTER_MS, {}, effect(match))
      leavesAtMs += SWELL_AFTER_MS + swellMs + SHRINK_MS
    }
    at(leavesAtMs, { ball: { ...ball, move: 'leaving' } }, effect('SFX_Numero_Estratto_Hide'))
    at(leavesAtMs + LEAVE_MS, { ball: null, ...landed })
    phaseAtMs += leavesAtMs + LEAVE_MS + restMs
  }

  function estrazioneVentina(number: number, index: number) {
    drawBall(number, 'drawn', {
      spoken: `${index + 1}° Numero estratto: ${number}`,
      shownBy: anyShowSound(),
      landed: { numberExtrated: numeri.slice(0, index + 1) },
    })
    at(0, {}, LANDING)
  }

  function uscitanumerooro() {
    const sounds = [effect('SFX_lBackground_Color_Switch'), speech('speech_start_A_oro')]
    at(1000, { isGold: true }, ...sounds)
    phaseAtMs += 1500
  }

  function estrazioneNumeroOro(number: number) {
    phaseAtMs += 500
    drawBall(number, 'zevoroRez', {
      spoken: `Zevoro Rez: ${number}`,
      shownBy: effect('SFX_Numero_Estratto_Show_v4'),
      landed: { zevoroRez: number },
    })
  }

  /** It is told while the ball before it still leaves. */
  function uscitaDoppiooro() {
    phaseAtMs -= 1000
    at(0, {}, speech('speech_start_B_doppioOro'))
    phaseAtMs += 200
  }

  function estrazioneDoppioOro(number: number) {
    phaseAtMs += 1000
    drawBall(number, 'vudevaRiv', {
      spoken: `Vudeva Riv: ${number}`,
      shownBy: effect('SFX_Numero_Estratto_Show_v3'),
      landed: { vudevaRiv: number },
    })
  }

  function uscitanumeriExtra() {
    phaseAtMs += 500
    at(0, { panel: 'twentyLeaving' }, effect('SFX_Numeri_Estratti_Panel_Exit'))
    const sounds = ['SFX_lBackground_Color_Switch', 'SFX_Numeri_Extra_Panel_Exit']
    at(300, { panel: 'rodaz', isGold: false }, ...sounds.map((file) => effect(file)))
    at(800, {}, speech('speech_start_Extra'))
    phaseAtMs += 1800
  }

  function estrazioneExtra(number: number, index: number) {
    drawBall(number, 'rodaz', {
      spoken: `Rodaz: ${number}`,
      shownBy: anyShowSound(),
      landed: { numeriOvertimeExtracted: rodaz.slice(0, index + 1) },
    })
    at(0, {}, LANDING)
  }

  function exit() {
    phaseAtMs += 1000
    at(0, { isLeaving: true }, effect('SFX_Giocata_Hide'))
    phaseAtMs += 900
  }

  function resultBox() {
    const isWin = giocata.esitoGiocata === 'VINCENTE'
    at(0, { view: 'outcome', ball: null, spoken: '' })
    cues.push({ atMs: phaseAtMs, show: onOutcome })
    at(500, { isBoxShown: true })
    at(1300, { hasEnded: true }, effect(isWin ? 'SFX_Esito_Vincente' : 'SFX_Esito_Perdente'))
  }

  const { zevoroRez, vudevaRiv, rodaz } = playedExtras(giocata)
  intro()
  if (!giocata.estrazioneFinita) {
    phaseAtMs += 500
    numeri.forEach(estrazioneVentina)
    if (zevoroRez) {
      uscitanumerooro()
      estrazioneNumeroOro(zevoroRez)
    }
    if (vudevaRiv) {
      uscitaDoppiooro()
      estrazioneDoppioOro(vudevaRiv)
    }
    if (rodaz.length) {
      uscitanumeriExtra()
      rodaz.forEach(estrazioneExtra)
    }
    exit()
  }
  const esitoMs = phaseAtMs
  resultBox()
  return { cues, esitoMs }
}

/** One of five; the three in the middle come twice as often. */
function anyShowSound(): PlayedSound {
  return effect(`SFX_Numero_Estratto_Show_v${Math.round(1 + 4 * Math.random())}`, 0.5)
}

/** What to fetch ahead. The draw begins once the theme and the first numbers are there. */
export function awaitedSounds(giocata: PreparedDraw): AwaitedSound[] {
  const { zevoroRez, vudevaRiv, rodaz } = playedExtras(giocata)
  const first = [MAIN_THEME, ...giocata.numeriDaEstrarre.map(voice)]
  const others = [
    ...(zevoroRez ? [speech('speech_start_A_oro'), voice(zevoroRez)] : []),
    ...(vudevaRiv ? [speech('speech_start_B_doppioOro'), voice(vudevaRiv)] : []),
    ...(rodaz.length ? [speech('speech_start_Extra'), ...rodaz.map(voice)] : []),
  ]
  return [
    ...first.map((sound) => ({ ...sound, counter: true })),
    ...others.map((sound) => ({ ...sound, counter: false })),
  ]
}
