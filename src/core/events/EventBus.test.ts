/*
 * Drives an `EventBus` through chained listeners, named steps and two refused registrations, a new
 * bus for each test, so that no topic or step carries over. What ran is read from arrays and
 * mocks. Nothing is awaited: steps and listeners run inside `emit` itself, unless a step keeps its
 * `proceed` for later, as one test does on purpose.
 */
import { describe, expect, it, vi } from 'vitest'
import { expectConsole } from '@/testing/expectConsole'
import { EventBus, type EventBusControl } from './EventBus'

/**
 * The value given to `next` lands in `control.nextData` and not in the next listener's first
 * argument, so the calls show the emitted data throughout.
 */
function named(calls: string[], name: string, continues = true) {
  return (value: unknown, control: EventBusControl) => {
    calls.push(`${name}:${String(value)}`)
    if (continues) control.next(`from ${name}`)
  }
}

describe('EventBus', () => {
  it('runs the listener with the lowest priority and hands on only by next', () => {
    const calls: string[] = []
    const bus = new EventBus()
    bus.on('draw', named(calls, 'default'))
    bus.on('draw', named(calls, 'second', false), 1)
    bus.on('draw', named(calls, 'first'), -1)

    expect(bus.emit('draw', 'data')).toBe(bus)
    // Sorted by priority the order is -1, 1, 999. The listener at 1 doesn't call `next`, so the
    // default one stays out.
    expect(calls).toEqual(['first:data', 'second:data'])
    expect(bus.emit('nobody', 'data', () => calls.push('answered'))).toBeUndefined()
    expect(calls).toHaveLength(2)
  })

  it('places a priority of 0 with the default one', () => {
    const calls: string[] = []
    const bus = new EventBus()
    // 0 is falsy and falls through `||` to 999, which puts this listener behind the one at 1.
    bus.on('draw', named(calls, 'zero', false), 0)
    bus.on('draw', named(calls, 'one'), 1)
    bus.emit('draw')
    expect(calls).toEqual(['one:undefined', 'zero:undefined'])
  })

  it('passes each step its predecessor’s result, and an unknown step ends the steps', () => {
    const bus = new EventBus()
    const listener = vi.fn()
    bus.cmd('double', (value: number, proceed) => proceed(value * 2))
    bus.cmd('add', (value: number, proceed) => proceed(value + 1))
    bus.on('count|double|add', listener)
    bus.on('skipped|double||add', listener)

    bus.emit('count', 5)
    bus.emit('skipped', 5)
    // 5 doubled is 10, plus 1 is 11. In the second chain the empty name between the bars finds no
    // step, so the listener gets 10 and `add` never runs.
    expect(listener.mock.calls.map(([value]) => value as number)).toEqual([11, 10])
  })

  it('goes straight to the listener when a step fails, and later listeners see the error', () => {
    const bus = new EventBus()
    const skipped = vi.fn()
    const seen: [unknown, boolean][] = []
    bus.cmd('buy', (_card, _proceed, fail) => fail('refused'))
    bus.cmd('show', skipped)
    bus.on(
      'play|buy|show',
      (value, control) => {
        seen.push([value, control.error])
        control.next()
      },
      1,
    )
    bus.on('play', (value, control) => seen.push([value, control.error]))

    bus.emit('play', 'card')
    // `next` passes on the emitted card, not the failure, while `error` stays true because both
    // listeners share one control object.
    expect(seen).toEqual([
      ['refused', true],
      ['card', true],
    ])
    expect(skipped).not.toHaveBeenCalled()
  })

  it('keeps overlapping emits apart while their steps wait', () => {
    const bus = new EventBus()
    const waiting: (() => void)[] = []
    const answers: unknown[] = []
    bus.cmd('ask', (value, proceed) => waiting.push(() => proceed(value)))
    bus.on('play|ask', (value, control) => control.callback?.(value))

    bus.emit('play', 'one', (answer) => answers.push(answer))
    bus.emit('play', 'two', (answer) => answers.push(answer))
    // Answering in reverse shows that each emit holds its own callback and step position.
    waiting.reverse().forEach((answer) => answer())
    expect(answers).toEqual(['two', 'one'])
  })

  it('keeps the first of two steps with one name and refuses an empty topic', () => {
    expectConsole('error', /buy ALREADY EXIST !/)
    expectConsole('error', /NO EventBus ON topic: \|/)
    const bus = new EventBus()
    const listener = vi.fn()
    bus.cmd('buy', (_value, proceed) => proceed('first'))
    bus.cmd('buy', (_value, proceed) => proceed('second'))
    bus.on('play|buy', listener)
    bus.on('', listener)
    bus.emit('play')
    expect(listener).toHaveBeenCalledExactlyOnceWith('first', expect.anything(), undefined)
  })
})
