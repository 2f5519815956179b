import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { Answer, text } from '../answers'
import type { Operator } from '../Operator'
import { drawSound } from '../resources/drawSounds'

const PART_SECONDS = 2
const PARTS_LISTED = 5

/** A show fetches its sounds ahead, and must find them again when it plays them. */
const SOUND_CACHING = { 'cache-control': 'public, max-age=86400' }

const packageFile = (name: string) =>
  readFileSync(createRequire(import.meta.url).resolve(`video.js/dist/${name}`), 'utf8')

const PLAYER = `${packageFile('video.min.js')}\n${packageFile('lang/it.js')}`
const PLAYER_STYLES = packageFile('video-js.min.css')
const RECORDING = readFileSync(new URL('../resources/liveDraw/recording.mp4', import.meta.url))

/** The video player that the app downloads, the live stream of the draws, and their sounds. */
export function liveDrawService(operator: Operator) {
  operator.serveCode('{hostService}/player/video-player.js', PLAYER)
  operator.serveCode('{hostService}/player/video-player.css', PLAYER_STYLES)

  const { start, parts } = splitRecording(RECORDING)
  operator.answer('GET', '/live/:game/playlist.m3u8', () => {
    const playlist = livePlaylist(operator.clock.now(), parts.length)
    return new Answer(200, 'application/vnd.apple.mpegurl', playlist, {
      'cache-control': 'no-cache',
    })
  })
  operator.answer('GET', '/live/:game/start.mp4', () => video(start))
  operator.answer('GET', '/live/:game/part-:index.mp4', ({ params }) => {
    const part = parts[Number(params.index)]
    return part ? video(part) : text('', 404)
  })

  operator.answer('GET', '/app/info/assets/audio/:folder/:name.mp3', ({ params }) => {
    const sound = drawSound(params.folder ?? '', params.name ?? '')
    return sound ? new Answer(200, 'audio/wav', sound, SOUND_CACHING) : text('', 404)
  })
}

const video = (data: Buffer) => new Answer(200, 'video/mp4', data)

/** The recording holds one fragment for every part of the stream, each from a whole picture on. */
function splitRecording(recording: Buffer) {
  const cuts: number[] = []
  for (let at = 0; at < recording.length; at += recording.readUInt32BE(at)) {
    const box = recording.toString('latin1', at + 4, at + 8)
    if (box === 'moof' || box === 'mfra') cuts.push(at)
  }
  const parts = cuts.slice(1).map((end, index) => recording.subarray(cuts[index], end))
  return { start: recording.subarray(0, cuts[0]), parts }
}

/** The recording over and over, in step with the clock: everybody sees the same moment. */
function livePlaylist(nowMs: number, partCount: number): string {
  const latest = Math.floor(nowMs / 1000 / PART_SECONDS)
  const first = latest - PARTS_LISTED + 1
  const lines = Array.from({ length: PARTS_LISTED }, (_, offset) => {
    const index = (first + offset) % partCount
    const isNewRound = index === 0
    return `${isNewRound ? '#EXT-X-DISCONTINUITY\n' : ''}#EXTINF:${PART_SECONDS}.0,\npart-${index}.mp4`
  })
  return [
    '#EXTM3U',
    '#EXT-X-VERSION:7',
    `#EXT-X-TARGETDURATION:${PART_SECONDS}`,
    `#EXT-X-MEDIA-SEQUENCE:${first}`,
    `#EXT-X-DISCONTINUITY-SEQUENCE:${Math.ceil(first / partCount)}`,
    '#EXT-X-MAP:URI="start.mp4"',
    ...lines,
    '',
  ].join('\n')
}
