import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { showLayer } from '@/appState'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { startEstrazioneImmediata } from '@/services/draws/immediate/EstrazioneImmediataController'
import { ok, replaceNetwork, settle, type Answers } from '@/testing/gameNetwork'
import { hear, press } from '@/testing/gameScreens'
import { watchMessageBox } from '@/testing/watchMessageBox'
import DrawHost from './template.vue'

const EVENTS = PUBLIC_EVENTS_ZEVO.ESTRAZIONE_IMMEDIATA
const configuration = {
  configurations: { audioEstrazioniUrl: { mainFolder: 'https://sounds.test/' } },
} as unknown as RemoteConfiguration
/** From the start to the label of the outcome. */
const DRAW_MS = 9030

startEstrazioneImmediata()

let answers: Answers
let sounds: unknown[][]
let tracked: unknown[][]
let box: ReturnType<typeof watchMessageBox>

const heard = () =>
  sounds.map(([request]) => {
    const { type, url } = request as { type: string; url?: string }
    return type === 'PLAY' ? url?.replace(/.*\/|\.mp3/g, '') : type
  })
const trackedNames = () => tracked.map(([, event]) => (event as { name: string }).name)

beforeEach(() => {
  vi.useFakeTimers()
  showLayer('stack')
  onTestFinished(() => showLayer('main'))
  sounds = hear('PLAYER_AUDIO_FILE')
  tracked = hear('APP-TRACKING')
  box = watchMessageBox()
  const draw = { numeri: [7, 3], numeriOvertime: [9, 5], esitoGiocata: 'PERDENTE' }
  answers = { 'estrazioneImmediata.json': ok({ numeriGiocati: [7, 8], estrazione: [draw, draw] }) }
  replaceNetwork(answers)
})

function ask() {
  EVENTS.BUS_EVENT.emit(EVENTS.viewEmit_estrazioneImmediata_GetExtrations, { idSchedina: '12' })
  return settle()
}

function open() {
  const host = mount(DrawHost, {
    attachTo: document.body,
    props: { remoteConfig: configuration, audioStatus: 'on', local: false },
    global: { stubs: { NowListGames: true } },
  })
  onTestFinished(() => host.unmount())
  return host
}

it('shows the new slip alone, and tells its outcome in the end', async () => {
  await ask()
  const host = open()
  await settle()
  expect(host.text()).toBe('') // that one belongs to an earlier play

  EVENTS.BUS_EVENT.emit(EVENTS.viewEmit_estrazioneImmediata_Enter)
  await settle()
  await ask()
  await settle(DRAW_MS - 50)
  expect(host.text()).toContain('NUMERI ESTRATTI')
  expect(host.text()).not.toMatch(/non hai vinto|NaN/)
  await settle(600)
  expect(host.text()).toContain('non hai vinto')
  expect(host.text()).not.toContain('NUMERI ESTRATTI')
  await settle(2000)
  expect(heard().at(-1)).toBe('SFX_Esito_Perdente')
  expect(trackedNames()).toEqual(['avvio estrazione', 'fine estrazione'])
})

it('stands still when paused, is silent when hurried, and jumps to the outcome with its sound', async () => {
  const host = open()
  await ask()
  await settle(5000)
  const status = () => host.get('[role=status]').text()
  expect(status()).toBe('1° Numero estratto: 7')
  await press('Pausa')
  await settle(60_000)
  expect(status()).toBe('1° Numero estratto: 7')
  await press('Riprendi')

  await press('Velocità 1X')
  await settle()
  const count = heard().length
  await settle(1800)
  expect([status(), heard().length]).toEqual(['2° Numero estratto: 3', count])

  await press('Pausa')
  await settle()
  await press("SALTA L'ESTRAZIONE")
  await settle(2000)
  expect(heard().slice(count)).toEqual(['SFX_Button_Click', 'SFX_Esito_Perdente'])
  expect(trackedNames()).toEqual([
    'avvio estrazione',
    'pausa estrazione',
    'play estrazione',
    'riproduzione estrazione 1.5x',
    'pausa estrazione',
    'salta estrazione',
    'fine estrazione',
    'riproduzione estrazione 1x',
    'play estrazione',
  ])
})

it('has its theme only while it is in sight', async () => {
  const host = open()
  await ask()
  expect(heard()).toEqual(['10EMarbo_MainTheme'])
  showLayer('main')
  await settle(60_000)
  expect(heard().slice(1)).toEqual(['STOP'])
  showLayer('stack')
  await settle()
  expect(heard().slice(2)).toEqual(['10EMarbo_MainTheme'])
  host.unmount()
  expect(heard().at(-1)).toBe('STOP')
})

it('begins its theme once when it was covered at first', async () => {
  showLayer('main')
  const host = open()
  await ask()
  expect(heard()).toEqual([])
  showLayer('stack')
  await settle(400)
  expect(heard()).toEqual(['10EMarbo_MainTheme'])
  host.unmount()
})

it('leaves neither a cover nor a sound behind when it is left before it began', async () => {
  answers['.mp3'] = new Promise(() => {})
  const host = open()
  await ask()
  expect(box.shown).toBeDefined()
  host.unmount()
  await settle(10_000)
  expect([box.shown, heard()]).toEqual([undefined, ['STOP']])
})
