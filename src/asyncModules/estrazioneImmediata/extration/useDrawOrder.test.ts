/*
 * Runs the order of the draws without a screen. A helper builds a slip with the wanted number of
 * draws, and two lists record the turns asked of the pager and the tracking keys. The recorded
 * turn moves nothing, so the tests report the pager's new place themselves.
 */
import { beforeEach, expect, it } from 'vitest'
import type { ImmediateDrawTicket } from '@/services/draws/immediate/immediateTicket'
import { prepareDraws } from '@/services/draws/immediate/prepareDraws'
import { useDrawOrder } from './useDrawOrder'

let tracked: string[]
let turns: number[]

beforeEach(() => {
  tracked = []
  turns = []
})

function start(count: number) {
  // The draws differ in their first number: index 0 has 1 and 40, index 1 has 2 and 40.
  const estrazione = Array.from({ length: count }, (_, index) => ({
    numeri: [index + 1, 40],
    numeriOvertime: [50],
    numeroGongEstratto: 60,
  }))
  const ticket = { estrazione, numeriGiocati: [1] } as unknown as ImmediateDrawTicket
  return useDrawOrder(prepareDraws(ticket), {
    turnTo: (index) => turns.push(index),
    tracking: (key) => tracked.push(key.replace('S5_ANIMAZIONE_IMMEDIATA_', '')),
  })
}

it('shows one draw after another, each once the pager has turned', () => {
  const order = start(3)
  for (const next of [1, 2]) {
    order.playNextExtraction()
    // Ending a draw only asks for the turn; the current index stays one behind until the pager
    // reports its page.
    expect([turns.at(-1), order.currentExtration.value.index]).toEqual([next, next - 1])
    order.show(next)
  }
  expect(order.allExtrationsEnd.value).toBe(false)
  order.playNextExtraction()
  // The third end makes the count equal to the number of draws, and the last draw asks for no
  // further turn.
  expect([order.allExtrationsEnd.value, turns]).toEqual([true, [1, 2]])

  order.show(0) // to look at it again
  expect(tracked).toEqual([
    'INCORSO_DIVERSE_GIOCATE',
    'FINE_DIVERSE_GIOCATE',
    'ANIMAZIONE_VISUALIZZATA_IMMEDIATA',
  ])
})

it('leads to the end at once when the draws are skipped', () => {
  const order = start(3)
  order.endAllExtrations()
  expect([order.currentExtration.value.index, turns]).toEqual([2, [2]])
  expect(order.listExtrations.map(({ numberExtrated }) => numberExtrated)).toEqual([
    [1, 40],
    [2, 40],
    [3, 40],
  ])
  expect(order.allExtrationsEnd.value).toBe(true)
  // The first entry is the one tracked at the start. After a skip, the key for a fully watched
  // animation is missing.
  expect(tracked.slice(1)).toEqual(['ESTRAZIONE_IMMEDIATA_SALTA', 'FINE_DIVERSE_GIOCATE'])
})

it('counts a draw that is left as seen, but ends only when one is seen again', () => {
  const order = start(2)
  order.show(1)
  expect(order.listExtrations[0]).toMatchObject({
    estrazioneFinita: true,
    numberExtrated: [1, 40],
    numeriOvertimeExtracted: [50],
    numerGongEstracted: 60,
  })
  // Both draws are finished now, but only one ran to its end, so the count is 1 of 2 and the end
  // waits for the return to a seen draw.
  order.playNextExtraction()
  expect(order.allExtrationsEnd.value).toBe(false)
  order.show(0)
  expect(order.allExtrationsEnd.value).toBe(true)
})

it('needs no pager for a single draw', () => {
  const order = start(1)
  order.playNextExtraction()
  expect([order.allExtrationsEnd.value, turns]).toEqual([true, []])
  expect(tracked[1]).toBe('FINE_SINGOLA_GIOCATA')
})
