/*
 * Steps TutorialToolTip through fake seconds with a stubbed fetch, to check when tips show and how
 * taps, pauses, removals and an early end change that.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { TutorialToolTip } from './TutorialToolTip'

const tip = (idElement: string, enabled = true) => ({
  idElement,
  txt: idElement,
  waitSec: 2,
  durationSec: 5,
  enabled,
})
const FILE = { enabled: true, sections: { one: [tip('A'), tip('X', false), tip('B'), tip('C')] } }

let guide: TutorialToolTip
const load = () => guide.loadConfigEndStart('https://tips.example/tips.json', 'one')
function shownAfter(seconds: number) {
  vi.advanceTimersByTime(seconds * 1000)
  return guide.currentTT && guide.currentTT.txt
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('fetch', () => Promise.resolve(Response.json(FILE)))
  guide = new TutorialToolTip()
})

it('shows each enabled tip once, after its wait and for its duration', async () => {
  await load()
  // The checks fall at seconds 1, 2, 7, 9, 16 and 23. A shows from 2 to 7, B from 9 to 14 and C
  // from 16 to 21; the disabled X takes no time.
  expect([1, 1, 5, 2, 7, 7].map(shownAfter)).toEqual(['', 'A', '', 'B', 'C', ''])
})

it('at a tap waits anew or moves on, and skips what the player has found alone', async () => {
  await load()
  shownAfter(1)
  guide.next()
  expect([1, 1].map(shownAfter)).toEqual(['', 'A'])

  guide.next()
  // B was waiting, so its removal brings up C. Stopped, C does not come in nine seconds; play then
  // gives it its full wait of two.
  guide.remove('one', ['B'])
  guide.stop()
  expect(shownAfter(9)).toBe('')
  guide.play()
  expect(shownAfter(2)).toBe('C')
  guide.end()
})

it('starts nothing when its file comes after the end', async () => {
  const loading = load()
  guide.end()
  await loading
  expect(shownAfter(2)).toBe('')
})
