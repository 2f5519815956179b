/*
 * Mounts the message box in the document, asks for messages through `showMessage` and checks what
 * the box draws and what a press sets off. `BUS.emit` is replaced by a recorder, so events end up
 * in `emitted` and reach no listener; calls to the account service end up in a list of their own.
 * A request reaches the page only with Vue's next update, so the tests wait a tick between asking,
 * pressing and looking. The bare import of the alert controller is there for its side effects.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { nextTick } from 'vue'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import '@/core/AlertController'
import { closeMessage, showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { BUS } from '@/core/events/viewBus'
import { stubService } from '@/testing/stubService'
import type { ButtonAction } from './messageActions'
import MessageAlert from './MessageAlert.vue'

const { CINQUE_E_MARBO, CLIENT_VIEW, DIECI_E_MARBO, GLOBAL, MARBO } = PUBLIC_EVENTS_ZEVO
const { CREDITO_INSUFFICIENTE, LOADING, RACCOLTA_FREQUENTE_TRASCORSA } = ZEVO_MESSAGES

// Each box is attached to `document.body`; without this unmounting, the box of one test would
// still be found by the next.
enableAutoUnmount(afterEach)

let emitted: unknown[][]
// The recorder reads the variable at each call, so a test may put a fresh array in `emitted`
// halfway and go on recording. `void` drops the length that `push` returns.
beforeEach(() => {
  emitted = []
  vi.spyOn(BUS, 'emit').mockImplementation((...event) => void emitted.push(event))
})

const openBox = () => mount(MessageAlert, { attachTo: document.body })
/**
 * Gives the first value of each event with this name, in order of emission: `['IN_PROGRESS',
 * true]` yields `true`, and an event sent without a value yields `undefined`.
 */
const emittedAs = (event: string) =>
  emitted.filter(([name]) => name === event).map(([, ...values]) => values[0])

describe('a pressed button', () => {
  // Every button of the table below carries these. Account calls must pass them on, while an
  // action that is simply emitted again goes out without them.
  const args = { changeData: true }
  // A failed play must not emit its own action but this one event, the same for all three games.
  const goesHome = [[CLIENT_VIEW.viewEmit_CloseGame_and_goToHome]]

  // In `emits`, an empty array stands for the button's own action sent without a value; a filled
  // one is the exact event expected. `asks` names the account method that must receive `args`, and
  // `comesBack` says that the message is on screen again after the press. A row with the action
  // alone expects nothing but a closed box: so it is for "constructor", a name that every plain
  // object inherits and that must not be taken for a known action.
  it.each<{ action: ButtonAction; emits?: unknown[][]; asks?: string; comesBack?: true }>([
    { action: 'CLOSE-ALERT' },
    { action: 'constructor' as ButtonAction },
    { action: DIECI_E_MARBO.viewEmit_10emarbo_buyNextCombination, emits: [[]] },
    { action: DIECI_E_MARBO.viewEmit_10emarbo_SaveCard, emits: [[]] },
    { action: DIECI_E_MARBO.viewEmit_10emarbo_closePreconvalida, emits: [[]] },
    {
      action: CLIENT_VIEW.viewEmit_No_Logged,
      emits: [[CLIENT_VIEW.viewEmit_Login_Modal], [CLIENT_VIEW.viewEmit_No_Logged]],
    },
    { action: CLIENT_VIEW.viewEmit_Download_App, emits: [[]], comesBack: true },
    { action: CLIENT_VIEW.viewEmit_RELOAD_ALL, emits: [[]], comesBack: true },
    { action: CLIENT_VIEW.viewEmit_ClientConfirm_registration, asks: 'confirmTerms' },
    { action: CLIENT_VIEW.viewEmit_ClientNOconfirm_registration, asks: 'noConfirmTerms' },
    { action: CLIENT_VIEW.viewEmit_ClientConfirm_registration_Platforms, emits: [[]] },
    {
      action: CLIENT_VIEW.viewEmit_ClientNOconfirm_registration_platforms,
      asks: 'noConfirmTermsPlatform',
    },
    { action: CLIENT_VIEW.viewEmit_retailer_cambio_pass, asks: 'respChangePass' },
    { action: CLIENT_VIEW.viewEmit_retailer_login_popup_change_data, asks: 'respPopUpChangeData' },
    { action: CLIENT_VIEW.viewEmit_Client_RESET_PW, asks: 'openBrowser' },
    { action: CLIENT_VIEW.viewEmit_Client_OPEN_EXTERNAL_BROWSER, asks: 'openBrowser' },
    {
      action: CLIENT_VIEW.viewEmit_cardessa_message_6,
      emits: [['OPEN-DEEP-LINK', 'urlMessageCardessa']],
    },
    {
      action: DIECI_E_MARBO.viewEmit_10emarbo_ClientConfirm_ConvertToQrcode,
      emits: [[]],
      comesBack: true,
    },
    { action: MARBO.viewEmit_marbo_ClientConfirm_ConvertToQrcode, emits: [[]], comesBack: true },
    {
      action: CINQUE_E_MARBO.viewEmit_5emarbo_ClientConfirm_ConvertToQrcode,
      emits: [[]],
      comesBack: true,
    },
    { action: MARBO.viewEmit_marbo_confirmDedadudozi, emits: [[]] },
    { action: DIECI_E_MARBO.viewEmit_10emarbo_ErroreGiocata, emits: goesHome },
    { action: MARBO.viewEmit_marbo_ErroreGiocata, emits: goesHome },
    { action: CINQUE_E_MARBO.viewEmit_5emarbo_ErroreGiocata, emits: goesHome },
    { action: CLIENT_VIEW.viewEmit_CloseIFrameGame, emits: [[]] },
    { action: CLIENT_VIEW.viewEmit_No_CloseIFrameGame, emits: [[]] },
    { action: CLIENT_VIEW.viewEmit_CheckVersionAppEnd, emits: [[]] },
    {
      action: GLOBAL.viewEmit_openUrlFromPopUpButton,
      emits: [
        [
          GLOBAL.viewEmit_openUrlFromPopUpButton,
          { properties: 'OK', action: GLOBAL.viewEmit_openUrlFromPopUpButton, args },
        ],
      ],
    },
    { action: CINQUE_E_MARBO.viewEmit_5emarbo_Change_Card, emits: [[]] },
    { action: CINQUE_E_MARBO.viewEmit_5emarbo_confirm_popup_partial_combinations, emits: [[]] },
    { action: CINQUE_E_MARBO.viewEmit_5emarbo_callBack_max_subscription, emits: [[]] },
    {
      action: 'COPY-APP-VERSION',
      emits: [['COPY-APP-VERSION', expect.objectContaining({ locked: true })]],
      comesBack: true,
    },
  ])('$action', async ({ action, emits = [], asks, comesBack = false }) => {
    const calls: unknown[][] = []
    // The proxy answers every property with a function that notes its name and argument, so a call
    // to a wrong account method shows up in `calls` instead of throwing.
    const noteCall = (_: object, name: string | symbol) => (given: unknown) =>
      calls.push([name, given])
    stubService('AuthService', new Proxy({}, { get: noteCall }))
    const box = openBox()
    // Locked, so that the press itself has to release the box: `closeMessage` alone would leave it
    // standing.
    showMessage(CREDITO_INSUFFICIENTE, {
      locked: true,
      buttons: [{ properties: 'OK', action, args }],
    })
    await nextTick()
    // Drops the events that came with the showing of the box, so that only those of the press are
    // compared.
    emitted = []

    await box.get('button').trigger('click')
    await nextTick()

    const boxEvents = ['IN_PROGRESS', 'GLOBAL-POPUP-VISIBLE']
    // The box reports its own state with these two events on the way; they are tested further down
    // and would only blur the comparison here.
    expect(emitted.filter(([name]) => !boxEvents.includes(String(name)))).toEqual(
      emits.map((event) => (event.length ? event : [action])),
    )
    expect(calls).toEqual(asks ? [[asks, args]] : [])
    expect(box.find('.message-alert').exists()).toBe(comesBack)
    closeMessage() // a box that came back is no longer locked
    await nextTick()
    expect(box.find('.message-alert').exists()).toBe(false)
  })

  it('acts once when the finger leaves, and its click reaches the page', async () => {
    const box = openBox()
    const onPageClick = vi.fn()
    document.body.addEventListener('click', onPageClick, { once: true })
    showMessage(CREDITO_INSUFFICIENTE, {
      buttons: [{ properties: 'OK', action: CLIENT_VIEW.viewEmit_CheckVersionAppEnd }],
    })
    await nextTick()

    // Only a `touchend` is dispatched, so the click that the page receives must come from the box
    // itself. The event has to be cancelable, or `defaultPrevented` would stay false whatever the
    // handler does.
    const touchEnd = new Event('touchend', { bubbles: true, cancelable: true })
    box.get('button').element.dispatchEvent(touchEnd)
    await nextTick()

    expect(touchEnd.defaultPrevented).toBe(true) // no second click for what lies below
    expect(onPageClick).toHaveBeenCalledOnce()
    expect(emittedAs(CLIENT_VIEW.viewEmit_CheckVersionAppEnd)).toHaveLength(1)
  })

  it('sends a typed one-time code, and asks again for a missing one', async () => {
    const box = openBox()
    const action = CLIENT_VIEW.viewEmit_Client_SendOTP
    showMessage(ZEVO_MESSAGES.RICHIESTA_OTP, {
      otp: true,
      buttons: [{ properties: 'Invia', action }],
    })
    await nextTick()
    await box.get('button').trigger('click')
    await nextTick()
    // With an empty field nothing is sent and the same message returns, which is why the button
    // can be pressed a second time below. The spaces around 1234 must be gone from what is sent.
    expect(emittedAs(action)).toEqual([])

    await box.get('input').setValue(' 1234 ')
    await box.get('button').trigger('click')
    await nextTick()
    expect(emittedAs(action)).toEqual(['1234'])
    expect(box.find('.message-alert').exists()).toBe(false)
  })

  it('tells the login form that wrong credentials have been read', async () => {
    const box = openBox()
    showMessage(ZEVO_MESSAGES.AUTENTICAZIONE_CREDENZIALI_ERRATE, { buttons: true })
    await nextTick()
    await box.get('button').trigger('click')
    await nextTick()
    expect(emittedAs('ALERT-CODE-ACTION-CLOSE')).toEqual([227])
  })

  it('is tracked on the messages that ask for it', async () => {
    const message = ZEVO_MESSAGES.LOGIN.POPUPS.cambioPassword.no_blocking
    const box = openBox()
    showMessage(message, { buttons: message.buttons })
    await nextTick()
    await box.get('button').trigger('click')
    // The first event comes from showing the message, the second from the press. They differ in
    // the ending of `types`, and the press adds the button's label, in lower case, as the last
    // part of `action`.
    expect(emitted.filter(([name]) => name === 'TRACKING-ADOBE-EVENT-INTERACTION')).toEqual(
      [
        [' profilo_rivenditori:popup:impression', 'popup:scadenza password'],
        [' profilo_rivenditori:popup:click', 'popup:scadenza password:aggiorna ora'],
      ].map(([types, action]) => [
        'TRACKING-ADOBE-EVENT-INTERACTION',
        'GLOBAL_POPUP',
        { types, action },
      ]),
    )
  })
})

it('keeps a locked box, and frees the back button when its button is pressed', async () => {
  const box = openBox()
  showMessage(CREDITO_INSUFFICIENTE, { locked: true, buttons: true })
  // Neither another message nor a request to close may displace a locked box; both are tried
  // before the text is checked.
  showMessage(LOADING)
  closeMessage()
  await nextTick()
  expect(box.text()).toContain(CREDITO_INSUFFICIENTE.desc)
  // The last value counts: `true` holds the back button for as long as the locked box stands, and
  // the press must be followed by `false`.
  expect(emittedAs('IN_PROGRESS')).toEqual([false, true])

  await box.get('button').trigger('click')
  expect(box.find('.message-alert').exists()).toBe(false)
  expect(emittedAs('IN_PROGRESS').at(-1)).toBe(false)
  // One pair only, so the refused message and the refused closing have not announced a pop-up of
  // their own.
  expect(emittedAs('GLOBAL-POPUP-VISIBLE')).toEqual([true, false])
})

it('refuses the back button during a progress message, which is no pop-up', async () => {
  const box = openBox()
  showMessage(LOADING)
  await nextTick()
  expect(box.find('[role="status"]').exists()).toBe(true)
  closeMessage()
  await nextTick()
  expect(box.find('[role="status"]').exists()).toBe(false)
  expect(emittedAs('IN_PROGRESS')).toEqual([true, false])
  // A progress message holds the back button through `IN_PROGRESS` alone; listeners for pop-ups
  // must hear nothing of it.
  expect(emittedAs('GLOBAL-POPUP-VISIBLE')).toEqual([])
})

it('shows values as text and leaves the table as it is', async () => {
  const box = openBox()
  // The value is markup on purpose: put in as HTML it would create an image, put in as text it can
  // be read in the sentence.
  showMessage(RACCOLTA_FREQUENTE_TRASCORSA, { values: ['<img src=x onerror=alert(1)>'] })
  await nextTick()
  expect(box.find('img').exists()).toBe(false)
  expect(box.text()).toContain('n° <img src=x onerror=alert(1)> è chiuso')
  // The table entry is shared by all later requests. If filling in a value changed it, the
  // placeholder would be lost and the next message would show the old value.
  expect(RACCOLTA_FREQUENTE_TRASCORSA.desc).toContain('%@')
})

it('has an answer for a message that the table does not hold', async () => {
  const box = openBox()
  // Even without an entry the player gets a text and a button to leave the box; the value given
  // has no place in that text and does no harm.
  showMessage(undefined, { values: ['1'] })
  await nextTick()
  expect(box.text()).toContain('il Servizio non è disponibile.')
  expect(box.get('button').text()).toBe('OK')
})

it('carries its test identifiers', async () => {
  const box = openBox()
  const info = { titolo: 'Nota', desc: 'Dettaglio' }
  const buttons = ['Sì', 'No'].map((properties) => ({ properties, action: 'CLOSE-ALERT' as const }))
  showMessage({ ...CREDITO_INSUFFICIENTE, titolo: 'Titolo', desc: 'Testo', info }, { buttons })
  await nextTick()
  // Labels are numbered in reading order, title and text first and then those of `info`; buttons
  // follow the order of the request. The selector also requires each of them to lie inside the
  // box.
  const texts = ['lbl_1', 'lbl_2', 'lbl_3', 'lbl_4', 'button_1', 'button_2'].map((name) =>
    box.get(`#global-popup-alert #global-popup-alert_${name}`).text(),
  )
  expect(texts).toEqual(['Titolo', 'Testo', 'Nota', 'Dettaglio', 'Sì', 'No'])
})

it('takes the focus, keeps it under Tab and gives it back', async () => {
  const before = document.body.appendChild(document.createElement('button'))
  before.focus()
  const box = openBox()
  showMessage(CREDITO_INSUFFICIENTE, { buttons: true })
  // One tick draws the box; the focus is looked at only after a second one.
  await nextTick()
  await nextTick()
  expect(document.activeElement).toBe(box.get('[role="alertdialog"]').element)

  // A dispatched key event does not move the focus by itself, so any move is the work of the box.
  // With a single button, the first Tab goes from the dialog to the button and the second must
  // come round to it again.
  const pressTab = () => document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Tab' }))
  pressTab()
  pressTab()
  expect(document.activeElement).toBe(box.get('button').element)

  closeMessage()
  await nextTick()
  expect(document.activeElement).toBe(before)
  // This button was added by hand, so the automatic unmounting does not remove it.
  before.remove()
})
