/*
 * Drives SoundOutput through action and setMuted against a fake output and a stubbed fetch. The
 * fake changes its state on resume and collects the sources it creates, from which the tests read
 * starts, volumes and stops. Each test builds its own output, since decoded sounds, failed
 * addresses and the stop count live in the instance.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { expectConsole } from '@/testing/expectConsole'
import { SoundOutput } from './SoundOutput'

/** The web view's output as far as we use it: it keeps what was started. */
function fakeContext() {
  const sources: { start: unknown; stop: unknown; loop: boolean; level: () => number }[] = []
  const context = {
    state: 'suspended',
    currentTime: 0,
    destination: {},
    resume: vi.fn(async () => void (context.state = 'running')),
    suspend: vi.fn(async () => void (context.state = 'suspended')),
    decodeAudioData: async () => ({}),
    createGain: () => {
      const gain = { value: 1, setValueAtTime: (value: number) => (gain.value = value) }
      return { gain, connect: () => {} }
    },
    createBufferSource: () => {
      let output = { gain: { value: 1 } }
      const source = {
        loop: false,
        start: vi.fn(),
        stop: vi.fn(),
        connect: (next: typeof output) => (output = next),
        level: () => output.gain.value,
      }
      sources.push(source)
      return source
    },
  }
  return { context, sources, output: new SoundOutput(context as unknown as AudioContext) }
}

const url = 'https://sounds.test/7.mp3'
const download = vi.fn<typeof fetch>()

beforeEach(() => {
  // mockReset drops the calls counted in the test before. The downloads of a test would share this
  // one Response, whose body can be read only once; that is enough while a sound is decoded once
  // and then kept.
  vi.stubGlobal('fetch', download.mockReset().mockResolvedValue(new Response('sound')))
  return () => vi.unstubAllGlobals()
})

describe('draw sounds', () => {
  it('never wake the output of a hidden app, and wait for its return', async () => {
    const { context, sources, output } = fakeContext()
    const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true)
    await output.action({ type: 'PLAY', url })
    expect(context.state).toBe('suspended')
    expect(sources[0]?.start).toHaveBeenCalledOnce()

    hidden.mockReturnValue(false)
    // This PLAY finds the sound already decoded, so it wakes the output without a second download.
    await output.action({ type: 'PLAY', url })
    expect(context.state).toBe('running')
    expect(download).toHaveBeenCalledOnce()
  })

  it('wake the output that a phone call has interrupted', async () => {
    const { context, output } = fakeContext()
    context.state = 'interrupted'
    await output.action({ type: 'PLAY', url })
    expect(context.state).toBe('running')
  })

  it('keep their own volume while muted, and all end with one stop', async () => {
    const { sources, output } = fakeContext()
    output.setMuted(true)
    await output.action({ type: 'PLAY', url, volume: 0.5, loop: true })
    // The text 'true' is not the boolean true that play compares with, so this sound doesn't
    // repeat. Without a volume it gets 1.
    await output.action({ type: 'PLAY', url, loop: 'true' as unknown as boolean })
    expect(sources.map((source) => source.level())).toEqual([0, 0])
    expect(sources.map(({ loop }) => loop)).toEqual([true, false])

    output.setMuted(false)
    expect(sources.map((source) => source.level())).toEqual([0.5, 1])
    await output.action({ type: 'STOP' })
    for (const { stop } of sources) expect(stop).toHaveBeenCalledOnce()
  })

  it('stay silent when the stop comes while they are still loading', async () => {
    const { sources, output } = fakeContext()
    // Not awaited: this PLAY has noted a stopCount of 0 and waits for its download when STOP
    // raises the count to 1. The two then differ and nothing is played, but the decoded sound
    // stays for the next PLAY.
    const coming = output.action({ type: 'PLAY', url, loop: true })
    await output.action({ type: 'STOP' })
    await coming
    expect(sources).toEqual([])
    await output.action({ type: 'PLAY', url })
    expect(sources).toHaveLength(1)
  })

  it('are not asked for again once they have failed', async () => {
    expectConsole('warn', /cannot play failed URL: .*7\.mp3/)
    download.mockResolvedValue(new Response('', { status: 404 }))
    const { sources, output } = fakeContext()
    await output.action({ type: 'PLAY', url })
    // The address is among the failed ones by now, so load is skipped and play only warns again.
    await output.action({ type: 'PLAY', url })
    expect(download).toHaveBeenCalledOnce()
    expect(sources).toEqual([])
  })
})
