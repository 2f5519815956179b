/*
 * A browser page paints six numbered balls on a canvas, makes a tone for each and records both as
 * one MP4. recordDraw runs inside that page, not in Node, so it can use only its argument and what
 * the browser offers; the font goes in and the recording comes out as Base64 text. It records in
 * real time, so a run takes at least twelve seconds before recording.mp4 is written beside the
 * script.
 */
import { readFile, writeFile } from 'node:fs/promises'
import { chromium } from '@playwright/test'
import { findBrowser } from '../../../scripts/findBrowser.mjs'

/**
 * Draws the picture of the live draw and records it, with one fragment for every two seconds:
 * node operator/resources/liveDraw/record.mjs
 */
const FONT =
  '../../../node_modules/@fontsource-variable/gabarito/files/gabarito-latin-wght-normal.woff2'
const folder = (name) => new URL(name, import.meta.url)

/**
 * Without the autoplay flag the AudioContext would stay suspended, as nobody clicks in this page,
 * and the tones would be missing.
 */
const browser = await chromium.launch({
  executablePath: findBrowser(),
  args: ['--autoplay-policy=no-user-gesture-required'],
})
const page = await browser.newPage()
const font = (await readFile(folder(FONT))).toString('base64')
const recording = Buffer.from(await page.evaluate(recordDraw, font), 'base64')
await browser.close()

await writeFile(folder('recording.mp4'), recording)

/* eslint-disable no-undef -- what follows runs in the page */
/** Answers the recording in Base64. */
async function recordDraw(fontData) {
  const NUMBERS = [7, 23, 41, 58, 64, 90]
  const SECONDS_EACH = 2

  const font = new FontFace('Draw', `url(data:font/woff2;base64,${fontData})`, {
    weight: '400 900',
  })
  // The font must be loaded before the first frame, or the canvas would draw its text in a
  // fallback font.
  document.fonts.add(await font.load())
  const canvas = Object.assign(document.createElement('canvas'), { width: 480, height: 270 })
  const context = canvas.getContext('2d')

  const ball = (number, x, y, radius) => {
    context.fillStyle = '#fff'
    context.beginPath()
    context.arc(x, y, radius, 0, 2 * Math.PI)
    context.fill()
    context.fillStyle = '#004795'
    context.font = `800 ${radius}px Draw`
    context.fillText(String(number), x, y + radius * 0.05)
  }
  const draw = (seconds) => {
    // At 5 seconds the turn is 2, so 41 is the large ball and 7 and 23 stand in the row below. The
    // cap keeps frames painted after the twelfth second from reading past the last number.
    const turn = Math.min(Math.floor(seconds / SECONDS_EACH), NUMBERS.length - 1)
    // A ball rises during the first half second of its turn: after 0.25 seconds rise is 0.5 and
    // the ball stands 50 pixels below its resting place.
    const rise = Math.min(1, (seconds % SECONDS_EACH) * 2)
    context.textAlign = 'center'
    context.textBaseline = 'middle'
    context.fillStyle = '#004795'
    context.fillRect(0, 0, 480, 270)
    context.fillStyle = '#ffbe00'
    context.font = '800 20px Draw'
    context.fillText('ESTRAZIONE IN DIRETTA', 240, 28)
    ball(NUMBERS[turn], 240, 125 + (1 - rise) ** 2 * 200, 62)
    NUMBERS.slice(0, turn).forEach((number, index) => ball(number, 90 + index * 60, 232, 22))
  }

  const sound = new AudioContext()
  const output = sound.createMediaStreamDestination()
  NUMBERS.forEach((_, turn) => {
    const tone = new OscillatorNode(sound, { frequency: 440 + turn * 55 })
    const level = new GainNode(sound, { gain: 0.2 })
    // The half second matches the rise, so a tone sounds as its ball comes to rest.
    const startsAt = sound.currentTime + turn * SECONDS_EACH + 0.5
    level.gain.setTargetAtTime(0, startsAt, 0.12)
    tone.connect(level).connect(output)
    tone.start(startsAt)
    tone.stop(startsAt + 1)
  })

  const stream = new MediaStream([
    ...canvas.captureStream(25).getTracks(),
    ...output.stream.getTracks(),
  ])
  const options = {
    mimeType: 'video/mp4;codecs=avc1.42E01E,opus',
    videoBitsPerSecond: 120_000,
    audioBitsPerSecond: 16_000,
    videoKeyFrameIntervalDuration: SECONDS_EACH * 1000,
  }
  const recorder = new MediaRecorder(stream, options)
  const chunks = []
  recorder.ondataavailable = ({ data }) => chunks.push(data)

  const startedAt = performance.now()
  const next = () => {
    draw((performance.now() - startedAt) / 1000)
    requestAnimationFrame(next)
  }
  // Painting starts before the recorder does, so the canvas already has a picture when recording
  // begins.
  next()
  recorder.start()
  await new Promise((resolve) => setTimeout(resolve, NUMBERS.length * SECONDS_EACH * 1000))
  // The recorder hands over its last data before it reports the stop, so chunks is complete once
  // this promise resolves.
  await new Promise((resolve) => {
    recorder.onstop = resolve
    recorder.stop()
  })

  const bytes = new Uint8Array(await new Blob(chunks).arrayBuffer())
  return btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''))
}
