/*
 * Drives an embedded section in a test from both sides, as the app around it and as the partner's
 * page in its frame. The section's steps and the test's way back share one list, and each change
 * of it is announced on `BUS`. A session or channel that the section should start with has to be
 * set before `openSection`, which puts both back when the test ends.
 */
import { mount } from '@vue/test-utils'
import { h, nextTick, ref, type Component } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { onTestFinished } from 'vitest'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import type { SectionName } from '@/core/sections'
import { CLIENT, type PlatformSession } from '@/core/store'
import { BUS, type ViewEvents } from '@/core/events/viewBus'
import { speakAsFrame } from '@/testing/speakAsFrame'
import { relayWindowMessage } from './windowMessages'

export const PARTNER = 'https://partner.example.test'
export const DEVICE_ID = 'ZEVO_1a-2b'

/**
 * The token follows from the account, as in 'token of 12' for '12', so two players can be told
 * apart.
 */
export const session = (idContoGioco: string): PlatformSession => ({
  codiceRisultato: '1',
  descrizioneRisultato: '',
  idContoGioco,
  nickname: 'Giulia',
  saldoContoGioco: 1,
  token: `token of ${idContoGioco}`,
  vendorId: '1001',
})

/** Everything that the app asks for on `BUS` until the test has ended. */
export function noteEvents<Event extends keyof ViewEvents>(...names: Event[]) {
  // The caller holds this same array, so events that come later show up in it.
  const noted: unknown[][] = []
  for (const name of names) {
    const note = (...values: unknown[]) => noted.push([name, ...values])
    BUS.on(name, note as never)
    onTestFinished(() => BUS.off(name, note as never))
  }
  return noted
}

interface SectionOptions {
  /** Of the screen below. */
  path?: string
  configurations?: RemoteConfiguration['configurations']
}

/** Mounts a section as the stack layer does, and plays the page in its frame. */
export async function openSection(
  module: Component,
  name: SectionName,
  services: RemoteConfiguration['services'],
  { path = '/home', configurations = {} }: SectionOptions = {},
) {
  const check_version = { CACHE_VERSION: { value: 7 } }
  appState.remoteConfig = { check_version, services, configurations }
  localStorage.setItem(ZEVO_CONFIGURATIONS.nameSaveDeviceID, DEVICE_ID)
  window.addEventListener('message', relayWindowMessage)
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ name: 'home', path: '/home', component: {} }],
  })
  await router.push(path)

  const passed: SectionName[] = [name]
  // A first step announces `name-1` after `name`, 1 after 0, which the section does not take for a
  // step back.
  const follow = (section: string) => {
    const last = passed.at(-1)!
    passed.push(section as SectionName)
    BUS.emit('NEW-VIEW-SECTION', passed.at(-1)!, last, undefined, null)
  }
  BUS.on('CHANGE-VIEW-SECTION', follow)
  const isActive = ref(true)
  const layer = mount(() => isActive.value && h(module), { global: { plugins: [router] } })
  const app = layer.getComponent(module)
  // The section chooses its page once mounted, so its frame is drawn only on the next tick.
  await nextTick()

  onTestFinished(() => {
    // This comes first: with its watchers gone, the section opens no page anew when the sessions
    // below are cleared.
    layer.unmount()
    BUS.off('CHANGE-VIEW-SECTION', follow)
    window.removeEventListener('message', relayWindowMessage)
    ZEVO_CONFIGURATIONS.channel = 'APP'
    Object.assign(CLIENT, { logged: false, loggedSCF: false, loggedKDV: false })
    Object.assign(CLIENT, { stateClientSCF: null, stateClientKDV: null })
  })

  return {
    app,
    router,
    passed,
    async takeDown() {
      isActive.value = false
      await nextTick()
    },
    /** What stands in the frame; empty without one. */
    address: () => {
      const frame = app.find('iframe')
      return frame.exists() ? frame.attributes('src')!.replace(PARTNER, '') : ''
    },
    /** The page shown now says something. What it is told goes into the list, late answers too. */
    async say(message: object, sender = {}) {
      const { postMessage, say } = speakAsFrame(app.get('iframe').element, PARTNER)
      const answers: Record<string, unknown>[] = []
      postMessage.mockImplementation((answer: Record<string, unknown>) => answers.push(answer))
      say(message, sender)
      await nextTick()
      return answers
    },
    async back() {
      const last = passed.pop()!
      // After one step this announces `name` after `name-1`: 0 is below 1, so the section drops
      // its newest page and shows the earlier one. Without a step before it, no section would be
      // left to announce.
      BUS.emit('NEW-VIEW-SECTION', passed.at(-1)!, last, false, null)
      await nextTick()
    },
  }
}
