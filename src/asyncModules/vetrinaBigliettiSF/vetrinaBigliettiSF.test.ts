/*
 * These tests open the retail showcase in its frame and compare the address it shows, letter by
 * letter, as the player logs in and out. They then send it messages as the embedded page would, to
 * see which ones it answers. The order of the query parameters is part of what is checked.
 */
import { nextTick } from 'vue'
import { expect, it } from 'vitest'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { ZEVO_MESSAGES } from '@/core/messages'
import { CLIENT } from '@/core/store'
import { noteEvents, openSection, PARTNER, session } from '@/services/frames/testing'
import { watchMessageBox } from '@/testing/watchMessageBox'
import vetrinaBigliettiSF from './vetrinaBigliettiSF.vue'

const channelMessage = 'VETRINABIGLIETTISCF'
const value = `${PARTNER}/biglietti/`
const open = () =>
  openSection(vetrinaBigliettiSF, 'vetrinaBigliettiSF', { urlRemoteVetrinaBigliettiSF: { value } })

it('ignores a logout, and begins anew with the next login', async () => {
  ZEVO_CONFIGURATIONS.channel = 'APP_IOS'
  CLIENT.defaultVendorIdSCF = '2000'
  // The stored game number ends up in the path, as giochi/42.
  sessionStorage.setItem('ZEVOgameBigliettiSF', '{"type":"OPEN-GAME","gioco":42}')
  const { address, say } = await open()
  const shared = `cacheVersion=7&kind=classic_app_ios&channelMessage=${channelMessage}&context=appLotterie`
  const device = 'tokenapp=ZEVO1a2b&appVersion=9.2'
  expect(address()).toBe(`/biglietti/giochi/42?${shared}&idRivenditore=2000&${device}`)

  // The login drops game 42 and starts from the first page, now with the account, its token and
  // retailer 1001 in place of the default 2000.
  Object.assign(CLIENT, { stateClientSCF: session('555'), loggedSCF: true })
  await nextTick()
  const player = 'idConto=555&token=token+of+555&idRivenditore=1001'
  expect(address()).toBe(`/biglietti/?${shared}&${player}&${device}`)
  await say({ channelMessage, action: 'change-view', url: 'altro' })
  // Noted after the page has turned, so that the comparison below proves that a logout leaves even
  // a later page alone.
  const shown = address()
  Object.assign(CLIENT, { stateClientSCF: null, loggedSCF: false })
  await nextTick()
  expect(address()).toBe(shown)
})

it('knows a part of what the online games know, and always offers the login', async () => {
  const box = watchMessageBox()
  const events = noteEvents('toggle-fullscreen', 'FAVORITE-DEV-CHANGE')
  const { say } = await open()
  // Every plain object inherits a `constructor`, so a careless lookup of actions by name would
  // find something for it; like the two others it must stay unanswered.
  for (const action of ['favourite', 'SCF_GET_LOCAL_STORAGE', 'constructor']) {
    expect(await say({ channelMessage, action, data: { key: 'a' } })).toEqual([])
  }
  expect(events).toEqual([])
  // Even for a player who is logged in, but not to this platform, the box has both buttons, while
  // the online showcase then offers only OK.
  CLIENT.logged = true
  await say({ channelMessage, action: 'login' })
  expect(box.shown).toMatchObject({
    message: ZEVO_MESSAGES.NON_LOGGATO_SCF,
    buttons: [{ properties: 'CHIUDI' }, { properties: 'OK' }],
  })
})
