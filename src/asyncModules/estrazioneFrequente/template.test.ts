/*
 * Mounts the five-minute show against a replaced network and checks what becomes of it when the
 * app is hidden and shown again or covered by another layer. The first test follows the countdown,
 * the second a draw under way. The answers sit in an object that the tests change while the show
 * stays mounted.
 */
import { mount } from '@vue/test-utils'
import { expect, it, onTestFinished, vi } from 'vitest'
import { appState, showLayer } from '@/appState'
import { LAYERS } from '@/core/constants'
import '@/core/draws/CountdownFrequenteController'
import { CLIENT } from '@/core/store'
import { ok, replaceNetwork, settle, word } from '@/testing/gameNetwork'
import estrazioneFrequente from './template.vue'

const props = { remoteConfig: null, client: CLIENT, local: false, audioStatus: 'on' }

it('starts anew when its countdown stood still, and asks for nothing under a game', async () => {
  vi.useFakeTimers()
  const next = {
    secondiProssimaRaccoltaFrequente: 90,
    dataRaccolta: Date.parse('2025-12-04T00:00+01:00'),
    progressivoGiornaliero: 1,
  }
  const answers = {
    prossimaRaccolta: word('NESSUNA_RACCOLTA'),
    raccolteFrequenti: ok({ raccolteFrequenti: [] }),
  }
  replaceNetwork(answers)
  const show = mount(estrazioneFrequente, { props, attachTo: document.body })
  // The app state is shared by the tests and must be put back even when an expectation fails.
  onTestFinished(() => {
    Object.assign(appState, { visibilityState: true })
    showLayer(LAYERS.MAIN)
  })
  const restarts = () => show.emitted('recreate')?.length ?? 0
  const hideAndShow = async () => {
    // Each value settles by itself: set both in one tick, and a watcher would see no change.
    for (const visibilityState of [false, true]) {
      Object.assign(appState, { visibilityState })
      await settle()
    }
  }

  await settle()
  await hideAndShow()
  expect([show.text().includes('Connessione in corso'), restarts()]).toEqual([true, 0])

  // The same mounted show has to pick up the new answer; it is not mounted again.
  answers.prossimaRaccolta = ok(next)
  await settle(5000)
  expect(show.text()).toContain('n. 1 del 04/12/2025')
  // The 90 seconds read as 1:30, and now that a draw is known, coming back asks once for a new
  // start. The test only counts that event.
  await hideAndShow()
  expect([show.text().includes('Tra 1:30 minuti'), restarts()]).toEqual([true, 1])

  showLayer(LAYERS.STACK)
  await settle()
  // Under the stack layer no timer is left, and hiding the app adds no restart; the second one
  // comes with the return to the main layer.
  expect(vi.getTimerCount()).toBe(0)
  await hideAndShow()
  expect(restarts()).toBe(1)
  showLayer(LAYERS.MAIN)
  await settle()
  expect(restarts()).toBe(2)

  show.unmount()
})

it('goes on with a draw after an interruption, as long as it ends before the next one', async () => {
  vi.useFakeTimers()
  const answers = {
    prossimaRaccolta: ok({
      secondiProssimaRaccoltaFrequente: 0,
      dataRaccolta: Date.parse('2025-12-04T00:00+01:00'),
      progressivoGiornaliero: 7,
    }),
    raccolteFrequenti: ok({
      raccolteFrequenti: [
        {
          progressivoGiornaliero: 7,
          numeri: [7, 3, 90],
          numeriDaEstrarre: [3, 90],
          numeroSpecialeEstratto: 7,
          doppioOroEstratto: 3,
        },
      ],
    }),
  }
  replaceNetwork(answers)
  const show = mount(estrazioneFrequente, { props, attachTo: document.body })
  onTestFinished(() => {
    Object.assign(appState, { visibilityState: true })
  })
  const isOn = () => show.text().includes("devi effettuare l'accesso")
  const interrupt = async (minutes: number) => {
    Object.assign(appState, { visibilityState: false })
    await settle()
    vi.setSystemTime(Date.now() + minutes * 60_000) // no timer runs meanwhile
    Object.assign(appState, { visibilityState: true })
    await settle()
  }

  await settle(100)
  await interrupt(2)
  expect(isOn()).toBe(true)
  // By the end of the second gap the clock has moved four minutes in all and the server names no
  // next draw, so the text of the draw is gone.
  answers.prossimaRaccolta = word('NESSUNA_RACCOLTA')
  await interrupt(2)
  expect(isOn()).toBe(false)
  show.unmount()
})
