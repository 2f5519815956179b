/*
 * Takes a login through the retailer's reminders against a fake account service and checks what
 * the player is asked and how the login then goes on. A round usually starts in receive, which
 * fills CLIENT and awaits getReminders; the test then passes the arguments of a pressed button to
 * respPopUpChangeData. The outcome is read from CLIENT and from the requested paths.
 */
import { afterEach, expect, it } from 'vitest'
import { ZEVO_MESSAGES } from '@/core/messages'
import { CLIENT, type PlatformSession } from '@/core/store'
import { expectConsole } from '@/testing/expectConsole'
import { getReminders, respPopUpChangeData } from './reminders'
import { RETAILER, startAccount } from './testing'

const POPUPS = ZEVO_MESSAGES.LOGIN.POPUPS
/**
 * Single quotes keep ${token} as plain text: a listed reminder carries the unsigned address, and
 * the token is filled in when the page opens.
 */
const PAGES = { blocking: 'https://r/1', no_blocking: 'https://r/2?t=${token}' }
const DOCUMENT = {
  type: 'caricamentoDocumento',
  blocking: 0,
  dueDate: '2024-05-31',
  visibilityFlag: 1,
}

let account: ReturnType<typeof startAccount>
afterEach(() => account.stop())

async function receive(...reminders: object[]) {
  account?.stop()
  account = startAccount({
    reminders: { esito: 'OK', timestamp: '2024-05-20T10:15:00', reminders },
    validate: { esito: 'OK', messaggio: 'UTENTE_AUTORIZZATO' },
  })
  const page_urls = {
    _openTarget: 'external',
    caricamentoDocumento: PAGES,
    scadenzaDocumento: PAGES,
    consensoMigrazione: PAGES,
  }
  CLIENT.currentRetailer = {
    ...RETAILER,
    reminders: { service_url: 'https://host/reminders', page_urls },
  }
  CLIENT.stateClient = { idContoGioco: '55', token: 'T', vendorId: '102' } as PlatformSession
  await getReminders()
}

it('lists all reminders and asks for the first that wants to be seen', async () => {
  // Flag 0 is listed but passed over in the search for a popup, so the second reminder, which
  // inherits flag 1, is shown.
  await receive({ ...DOCUMENT, visibilityFlag: 0 }, { ...DOCUMENT, type: 'consensoMigrazione' })
  expect(account.sent[0]?.body).toBe('{"idContoGioco":"55","idRivenditore":"102","token":"T"}')
  expect(CLIENT.reminders).toMatchObject([
    {
      blocking: 'no_blocking',
      dueDate: '31/05/2024',
      message: { desc: 'Hai tempo fino al 31/05/2024', url: PAGES.no_blocking },
    },
    { type: 'consensoMigrazione' },
  ])
  expect(CLIENT.reminders?.[1]).not.toHaveProperty('message')
  expect(account.shown()).toEqual(POPUPS.consensoMigrazione.no_blocking)
  expect(CLIENT.logged).toBe(false)

  await respPopUpChangeData(account.press('chiudi'))
  expect(CLIENT.logged).toBe(true)
})

it('asks for a document once a day, and goes straight on after that', async () => {
  await receive(DOCUMENT)
  expect(account.shown()).toEqual(POPUPS.caricamentoDocumento.no_blocking)
  // The day 2024-05-20 is already in sessionStorage for this type, so checkPopUps returns false
  // and getReminders validates at once.
  await receive(DOCUMENT)
  expect([account.shown(), CLIENT.logged]).toEqual([undefined, true])
})

it('has other words on the last day, and ends the login when a blocking one is put off', async () => {
  const expiring = { ...DOCUMENT, type: 'scadenzaDocumento' }
  await receive({ ...expiring, dueDate: '2024-05-22' })
  expect(account.shown()?.desc).toBe(POPUPS.scadenzaDocumento.no_blocking.desc)
  // Counted from the server's 20 May, the 22nd leaves two days and gives desc, while the 21st
  // leaves one and gives desc2.
  await receive({ ...expiring, dueDate: '2024-05-21' })
  expect(account.shown()?.desc).toBe(POPUPS.scadenzaDocumento.no_blocking.desc2)

  await receive({ ...expiring, blocking: '1' })
  await respPopUpChangeData(account.press('Chiudi'))
  expect(CLIENT).toMatchObject({ stateClient: null, reminders: null, logged: false })
})

it('validates at once when a page cannot open or the service fails', async () => {
  // A page that fails to open must not bring the reminders back for ever.
  expectConsole('warn', /openPageReseller TypeError/)
  await receive(DOCUMENT)
  // The emptied address makes signAddress throw before it asks for a token; openPageReseller
  // catches that and goes straight to the validation.
  await respPopUpChangeData({ ...(account.press('Carica ora') as object), url: '' } as never)
  expect(account.paths()).toEqual(['reminders', 'validate'])

  account.stop()
  account = startAccount({ reminders: 500, validate: { esito: 'OK', messaggio: 'X' } })
  CLIENT.currentRetailer = { ...RETAILER, reminders: { service_url: 'https://host/reminders' } }
  CLIENT.stateClient = { idContoGioco: '55', token: 'T', vendorId: '102' } as PlatformSession
  expectConsole('warn', /Reminders HttpFailure/)
  await getReminders()
  expect(account.paths()).toEqual(['reminders', 'validate'])
})
