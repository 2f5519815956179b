/*
 * Makes `sessionStorage.setItem` throw and checks that both ways into a game, with a card or with
 * bare numbers, show the general error and request no section.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { ZEVO_MESSAGES } from '@/core/messages'
import { BUS } from '@/core/events/viewBus'
import { watchMessageBox } from '@/testing/watchMessageBox'
import { playNumbersIn10eMarbo } from '../importedNumbers'
import { playCard } from './playCard'

it.each([
  { what: 'a card', play: () => playCard('marbo', '{}') },
  { what: 'numbers', play: () => playNumbersIn10eMarbo([1, 2]) },
])('says when storage has no room for $what, and opens no empty slip', ({ play }) => {
  const box = watchMessageBox()
  const opened = vi.fn()
  BUS.on('CHANGE-VIEW-SECTION', opened)
  // Registered before anything can fail, so the listener leaves the shared bus even after a failed
  // expectation.
  onTestFinished(() => BUS.off('CHANGE-VIEW-SECTION', opened))
  vi.spyOn(sessionStorage, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })

  play()
  expect(box.shown?.message).toEqual(ZEVO_MESSAGES.ERRORE_GENERICO)
  expect(opened).not.toHaveBeenCalled()
})
