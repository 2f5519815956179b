/*
 * Exercises the archive of online slips from the filing of a slip to its restoring from the
 * backup, against a pretend server and, where a test asks for it, a pretend safe. What a service
 * has kept is mostly judged through a second one, started afterwards on the same `localStorage`,
 * so that memory alone cannot make a test pass. Dialogs are answered by the tests themselves,
 * which therefore leave a question pending, press a button and only then look at the outcome. The
 * server is set up anew before each test and the services are stopped after it.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { platform } from '@/platform'
import { AppDialog, markPressed } from '@/services/AppDialog'
import { LoadingService } from '@/services/LoadingService'
import { stubService } from '@/testing/stubService'
import {
  fillStorage,
  initialised,
  logIn,
  ms,
  newOnlineService,
  pretendServer,
  settle,
  slip,
  stopServices,
  tenMarboSlip,
} from '../testing'
import { slipIdOf } from './onlineTicket'

let server: ReturnType<typeof pretendServer>
// `void` keeps the hook from returning the server: Vitest takes a function returned from
// `beforeEach` for a cleanup.
beforeEach(() => void (server = pretendServer()))
afterEach(stopServices)

const start = (configuration?: object) => initialised(newOnlineService(), configuration)
/**
 * Reads through a new service, so it sees what was stored and not what another instance remembers.
 * It lists pending slips alone: a closed one is missing here.
 */
const storedIds = async () => (await start()).model.ticketsPending.map(slipIdOf).sort()

/** A safe that answers after the given times, and at once when they have run out. */
function pretendSafe(...delaysMs: number[]) {
  const later = async (convert: () => string) => {
    // Sealing and reading draw on the same queue, so the delays go to the calls in the order in
    // which they are made.
    const delayMs = delaysMs.shift()
    if (delayMs) await new Promise((resolve) => setTimeout(resolve, delayMs))
    return convert()
  }
  const { credentials } = platform
  vi.spyOn(credentials, 'encryptData').mockImplementation((text) => later(() => `sealed:${text}`))
  // The spy on reading is handed back so that a test can make the safe fail, or work again, later
  // on.
  return vi
    .spyOn(credentials, 'decryptData')
    .mockImplementation((text) => later(() => text.replace('sealed:', '')))
}

describe('the store', () => {
  it('is UTF-8 in base64 without a safe', async () => {
    // The euro sign lies outside Latin-1, so a bare `btoa` would throw on this text: it has to
    // become UTF-8 bytes first.
    await (await start()).saveOnlineDetail(slip('A', { messaggio: 'più di 3 €' }))
    const json = Buffer.from(localStorage.getItem('online-tickets')!, 'base64').toString()
    expect(json).toContain('più di 3 €')
    expect((await start()).model.ticketsPending).toMatchObject([{ messaggio: 'più di 3 €' }])
  })

  it('starts without an answer of the safe, and takes in what comes late', async () => {
    // Sealing A takes the 0 and is done at once; the second service's reading takes the 60
    // seconds.
    pretendSafe(0, 60_000)
    await (await start()).saveOnlineDetail(slip('A'))
    const service = newOnlineService()
    const request = slip('B')
    // The first three calls come before `init` and have to wait for `loaded`, not fail or work on
    // an empty model.
    const work = Promise.all([
      service.saveOnlineDetail(request),
      service.changeOnlineTicketsNotifications(),
      service.updateTicket('A', 'ticketsClosed', false),
      service.init({}),
    ])
    // The request is altered while its call is still waiting. Slip B survives because
    // `saveOnlineDetail` copies the request before its first `await`.
    Object.assign(request.detail as object, { card: null })
    await vi.advanceTimersByTimeAsync(5_000)
    await work
    // A is still locked in the safe, so `updateTicket` finds no such slip and changes nothing.
    expect(service.model.ticketsPending.map(slipIdOf)).toEqual(['B'])
    // 5 + 55 seconds make up the 60 of the delay: now the safe answers, and the late content has
    // to be merged with B.
    await vi.advanceTimersByTimeAsync(55_000)

    expect(await storedIds()).toEqual(['A', 'B'])
    // The choice made meanwhile went from false to true. The older stored value, which arrives
    // later, must not undo it.
    expect((await start()).model.pushNotification).toEqual({ showPopup: true, status: true })
  })

  it('is not set back by an earlier save that takes longer', async () => {
    // Sealing the first save takes 900 ms, the second 10 ms. If each wrote as soon as it was
    // sealed, the list with A alone would land last and B would be lost.
    pretendSafe(900, 10)
    const service = await start()
    const first = service.saveOnlineDetail(slip('A'))
    await settle()
    const second = service.saveOnlineDetail(slip('B'))
    // Long enough even when the saves run one after the other: 900 + 10 = 910 ms.
    await vi.advanceTimersByTimeAsync(1000)
    await Promise.all([first, second])
    expect(await storedIds()).toEqual(['A', 'B'])
  })

  it('takes over what another tab has saved and set', async () => {
    const [tab, otherTab] = [await start(), await start()]
    await tab.changeOnlineTicketsNotifications()
    await otherTab.saveOnlineDetail(slip('A'))
    // Ends at false only if this tab has taken over the other's true while saving A: false, true,
    // false. From its own old false it would arrive at true.
    await otherTab.changeOnlineTicketsNotifications()
    // A browser sends this event only to other documents, and both "tabs" live in one window, so
    // the test sends it.
    window.dispatchEvent(new StorageEvent('storage', { key: 'online-tickets' }))
    await tab.saveOnlineDetail(slip('B'))
    expect(await storedIds()).toEqual(['A', 'B'])
    expect((await start()).model.pushNotification).toEqual({ showPopup: true, status: false })
  })

  it('outlives a start at which the safe fails', async () => {
    const decrypt = pretendSafe()
    await (await start()).saveOnlineDetail(slip('A'))
    decrypt.mockRejectedValueOnce(new Error('locked'))
    vi.spyOn(platform.push, 'getToken').mockResolvedValue('PUSH')
    logIn('7')
    // The one rejected reading is used up here, so the service starts with nothing. Its pass must
    // not write that emptiness over the stored slip, which the next start can read again.
    const blind = await start()
    await blind.cycle.getTimeServer()
    expect(blind).toMatchObject({ ready: true, model: { ticketsPending: [], restoreBackups: [] } })
    expect(await storedIds()).toEqual(['A'])
  })

  it('sets aside what the safe cannot read, and takes it back as soon as it can', async () => {
    const decrypt = pretendSafe()
    const before = await start()
    await before.changeOnlineTicketsNotifications()
    for (const id of ['A', 'B']) await before.saveOnlineDetail(slip(id))
    const text = localStorage.getItem('online-tickets')

    decrypt.mockRejectedValue(new Error('locked'))
    const full = fillStorage()
    // The unreadable text cannot be set aside while the storage is full, so the save has to fail
    // and leave that text where it is.
    await expect((await start()).saveOnlineDetail(slip('C'))).rejects.toBeDefined()
    expect(localStorage.getItem('online-tickets')).toBe(text)
    full.mockRestore()
    // Neither service can read what was there before, so B is accepted a second time. After the
    // safe recovers it must still count once.
    for (const id of ['B', 'C']) await (await start()).saveOnlineDetail(slip(id))
    expect(localStorage.getItem('online-tickets')).toMatch(/^sealed:/)

    decrypt.mockImplementation((sealed) => Promise.resolve(sealed.replace('sealed:', '')))
    await start()
    expect(localStorage.getItem('online-tickets-unread')).toBeNull()
    expect(await storedIds()).toEqual(['A', 'B', 'C'])
    // Set before the safe failed. The services that could not read started from the default, and
    // their saves must not win over the player's answer.
    expect((await start()).model.pushNotification.status).toBe(true)
  })
})

it('refuses a slip that it has, cannot read, has outlived or cannot store', async () => {
  const service = await start()
  await service.cycle.getTimeServer()
  // All four start together. The second has the number 12 for an id and the first the text "12":
  // ids are compared as texts, so it is a duplicate.
  const outcomes = await Promise.allSettled([
    service.saveOnlineDetail(slip('12')),
    service.saveOnlineDetail(slip('12', { idSchedina: 12 })),
    service.saveOnlineDetail(slip('B', { tipoGioco: 'BINGO' })),
    service.saveOnlineDetail(tenMarboSlip('C', { IMMEDIATA: { codiceConcorsoFinale: 20260331 } })),
  ])
  expect(outcomes).toMatchObject([
    { value: { esito: 'OK' } },
    { reason: { esito: 'KO', messaggio: 'SCONTRINO_ESISTENTE' } },
    { reason: { messaggio: 'ERRORE_GENERICO' } },
    { reason: { messaggio: 'SCONTRINO_SCADUTO' } },
  ])

  const full = fillStorage()
  await expect(service.saveOnlineDetail(slip('D'))).rejects.toMatchObject({
    messaggio: 'ERRORE_GENERICO',
  })
  full.mockRestore()
  // The same slip is accepted now, so the failed save has left no D behind in the list; otherwise
  // this would be refused as SCONTRINO_ESISTENTE.
  await service.saveOnlineDetail(slip('D'))
  expect(await storedIds()).toEqual(['12', 'D'])
})

it('keeps the news of an immediate slip for its account until it is opened', async () => {
  const service = await start()
  const statusAfterLogin = async (account: string, retailer = '1001') => {
    logIn(account, retailer)
    await service.cycle.getTimeServer()
    return service.getStatus(account, retailer)
  }
  const nothing = { ticketsClosed: 0, ticketsPending: 0, new: false }
  await service.saveOnlineDetail(tenMarboSlip('A', { IMMEDIATA: {} }))
  expect(service.getStatus('7', '1001')).toEqual({ ...nothing, ticketsClosed: 1, new: true })

  // This login empties `new` for account 7 as well. Its entry comes back at its own login below,
  // from the flag on the closed slip.
  expect(await statusAfterLogin('8')).toEqual(nothing)
  // The same account number at another retailer is another account.
  expect(await statusAfterLogin('7', '1000')).toEqual(nothing)
  expect(await statusAfterLogin('7')).toMatchObject({ new: true })
  await service.updateTicket('A', 'ticketsClosed', false)
  expect((await start()).getStatus('7', '1001')).toEqual({ ...nothing, ticketsClosed: 1 })
})

describe('notifications', () => {
  let dialogs: AppDialog
  beforeEach(() => void (dialogs = stubService('AppDialog', new AppDialog())))

  async function press(action: string) {
    await settle()
    // Also proves that simultaneous questions share one dialog, and that an earlier one has gone
    // before the next is pressed.
    expect(dialogs.model).toHaveLength(1)
    const dialog = dialogs.model[0]!
    const button = dialog.btn.find((one) => one.action === action)!
    markPressed(dialog, button)
    dialog.handler(button, dialog)
  }

  it.each([
    ['yes', {}, 1],
    ['no', {}, 0],
    ['yes', { globalOnlineSendNotifications: false }, 0],
  ])('are asked about once: %s with %j subscribes %i', async (action, configuration, count) => {
    const service = await start(configuration)
    // The second call joins the promise in `openQuestion`, so one press answers both.
    const questions = Promise.all([1, 2].map(() => service.checkPushNotificationPopup()))
    await press(action)
    expect(await questions).toContainEqual({ status: 'USER-ACTION-CHOOSE' })
    await service.saveOnlineDetail(slip('A'))
    await settle()
    expect(server.asked('subscribeNotificationOnline')).toHaveLength(count)
    // A "no" counts as an answer too: `showPopup` is stored, and a restarted service does not ask
    // again.
    expect(await (await start()).checkPushNotificationPopup()).toEqual({
      status: 'USE-USER-SETTINGS',
    })
  })

  it('that the phone forbids are not promised, and its settings can be opened', async () => {
    vi.spyOn(platform.push, 'isPermitted').mockResolvedValue(false)
    const open = vi.spyOn(platform.push, 'openNotificationSettings').mockResolvedValue()
    const service = await start()
    // Set only after the start, which therefore still runs as it does off a device.
    vi.spyOn(platform, 'onDevice', 'get').mockReturnValue(true)
    void service.checkPushNotificationPopup()
    await press('yes')
    await press('settings')
    await settle()
    expect(open).toHaveBeenCalledOnce()
  })

  it('are sent for the slip that was filed before the answer', async () => {
    const service = await start()
    // The slip is filed while notifications are still off, so nothing is sent yet. Passing it on
    // lets the answer "yes" make up for that.
    void service.checkPushNotificationPopup(await service.saveOnlineDetail(slip('A')))
    expect(server.asked('subscribe')).toHaveLength(0)
    await press('yes')
    await settle()
    expect(server.asked('subscribe')).toHaveLength(1)
  })

  it('do not hold the slip up when the back button clears the question, which comes again', async () => {
    const service = await start()
    const question = service.checkPushNotificationPopup()
    await settle()
    // The dialog's own promise stays open here. The watcher on the dialog list ends the question
    // with undefined, which is not stored as an answer, so the next call asks again.
    dialogs.clearDialog()
    await question
    void service.checkPushNotificationPopup()
    await press('no')
  })

  it('name the draws, but neither the account nor the slip', async () => {
    const service = await start()
    await service.changeOnlineTicketsNotifications()
    await service.saveOnlineDetail(slip('A'))
    await settle()
    // The whole `detail` is compared, so an added `contoGioco` or `idSchedina` would fail the
    // test.
    expect(server.asked('subscribe')[0]?.body).toHaveProperty('detail', {
      tipo: 'MARBO',
      idRivenditore: '1001',
      scontrini: [{ tipoGiocata: 'MARBO', dataConcorso: ms('2026-05-01') }],
    })
  })
})

describe('the backup', () => {
  // The account is given in numbers, as the backup may send it, while the tests ask with texts.
  const entry = (idSchedina: string | number) => ({
    idSchedina,
    tipo: 'MARBOPIU',
    contoGioco: 7,
    idRivenditore: 1001,
    dataAcquisizione: ms('2026-04-30T10:00'),
    scontrini: [{ dataConcorso: ms('2026-04-30') }],
  })

  it('is tried until it comes, adds only unknown slips, and is judged at once', async () => {
    const loading = stubService('LoadingService', new LoadingService())
    const service = await start()
    logIn('7')
    await service.saveOnlineDetail(slip('12'))
    // Of these four, one row is added: 12 is known as "12", the second B repeats the first, and
    // null is no record.
    const backup = { esito: 'OK', scontrini: [entry(12), entry('B'), entry('B'), null] }
    for (const answer of [undefined, { esito: 'KO' }, backup, backup]) {
      server.answers['restoreArchive.json'] = answer
      await service.checkAndBackupRestore('7', '1001')
      expect(loading.isLoading()).toBe(false)
    }
    const restarted = await start()
    await restarted.checkAndBackupRestore('7', '1001')

    // Three requests: the missing answer and the KO leave the account unmarked, the first good
    // answer marks it. The fourth round and the restarted service then ask no more.
    expect(server.asked('restoreArchive')).toHaveLength(3)
    expect(restarted.getStatus('7', '1001')).toEqual({
      ticketsClosed: 1,
      ticketsPending: 1,
      new: true,
    })
    expect(restarted.model.ticketsClosed).toMatchObject([{ restored: { processed: false } }])
  })

  it('is asked for again after a purchase, whose slip gets one row on either way', async () => {
    const service = await start()
    logIn('7')
    const open = async (archive: typeof service, ...ids: string[]) => {
      server.answers['restoreArchive.json'] = { esito: 'OK', scontrini: ids.map(entry) }
      await archive.checkAndBackupRestore('7', '1001')
      return archive.getStatus('7', '1001').ticketsClosed
    }
    await open(service)
    await service.expectSlip()
    expect(await open(await start())).toBe(0) // too early: the purchase is still running
    // Works only because the empty answer before, within ten minutes of the purchase, did not mark
    // the account as restored.
    expect(await open(await start(), 'A')).toBe(1)

    await service.expectSlip()
    expect(await open(service, 'A', 'B')).toBe(2)
    await expect(service.saveOnlineDetail(slip('B'))).rejects.toMatchObject({
      messaggio: 'SCONTRINO_ESISTENTE',
    })
  })

  it('lets an entry without draws expire from its purchase', async () => {
    const service = await start()
    const old = { ...entry('old'), dataAcquisizione: ms('2026-03-30T10:00') }
    // Without draws, `awaitedDraw` falls back on `dataAcquisizione`, so the purchase of 30 March
    // has expired while that of 30 April is still pending.
    const scontrini = [entry('young'), old].map((one) => ({ ...one, scontrini: undefined }))
    server.answers['restoreArchive.json'] = { esito: 'OK', scontrini }
    await service.checkAndBackupRestore('7', '1001')
    expect(await storedIds()).toEqual(['young'])
  })

  it('can be switched off by the operator', async () => {
    await (await start({ globalOnlineBackupStatus: false })).checkAndBackupRestore('7', '1001')
    expect(server.asked('restoreArchive')).toEqual([])
  })
})
