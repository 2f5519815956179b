/*
 * Exercises the scanner with a pretended camera that shows prepared pictures of codes. An init
 * script wraps `getUserMedia` and collects the opened tracks, which lets the tests see whether the
 * camera was really switched off and not merely hidden. `showCodes` has to come before the scanner
 * opens, and `watchCameras` before the app does. The later tests take away the decoder or the
 * camera itself, and finally scan the samples page from the screen.
 */
import type { Page } from '@playwright/test'
import { scratchTicketSamples } from '../operator/services/scratchTicketService'
import { receiptSamples } from '../operator/services/ticketService'
import { expect, expectAccessible, openApp, skipTutorial, test } from './steps/app'
import { camera, typeCode } from './steps/camera'
import { scanScreen } from './steps/cart'
import { button, openTab } from './steps/game'
import { PRETENDED_CAMERA, removePicture, showCodes } from './steps/pretendedCamera'

/**
 * The end of the address to which a code of each format leads. Two bar code formats share a
 * screen.
 */
const SCREENS = {
  QRCODE: 'verifyVZEVODetails',
  CODE128: 'verifyVZEVO',
  ITF: 'verifyVZEVO',
  PDF417: 'verifyFS',
} as const

declare global {
  interface Window {
    openedCameras: MediaStreamTrack[]
  }
}

/** Before the app opens. */
const watchCameras = (page: Page) =>
  page.addInitScript(() => {
    // Init scripts run anew in each document, so a page load starts with an empty list.
    window.openedCameras = []
    const { mediaDevices } = navigator
    // Bound because `getUserMedia` throws when it is called without its `mediaDevices` object.
    const open = mediaDevices.getUserMedia.bind(mediaDevices)
    mediaDevices.getUserMedia = async (wanted) => {
      const stream = await open(wanted)
      // Reached only when the camera opened. A refusal passes on to the caller and leaves the list
      // as it was.
      window.openedCameras.push(...stream.getTracks())
      return stream
    }
  })

/**
 * Tracks cannot be handed out of the page, so only their states are: 'live' while the camera runs,
 * 'ended' once it is stopped.
 */
const cameraStates = (page: Page) =>
  page.evaluate(() => window.openedCameras.map(({ readyState }) => readyState))

test.use(PRETENDED_CAMERA)
test.beforeEach(({ page }) => skipTutorial(page))
test.afterAll(removePicture)

test('every kind of code is read, even askew, and then the camera is off', async ({
  page,
  operator,
}) => {
  await watchCameras(page)
  // Collects where the decoder is loaded from. It must be empty after the start, as the decoder is
  // fetched only for a scan, and hold a single entry after four scans.
  const decoders: string[] = []
  page.on('request', (request) => {
    if (request.url().endsWith('.wasm')) decoders.push(new URL(request.url()).origin)
  })
  await openApp(page)
  expect(decoders).toEqual([])

  const [receipt, other] = receiptSamples(operator)
  const [ticket] = scratchTicketSamples()
  const askewTicket = { ...ticket!.codes[0]!, askewDeg: -17 }
  const codes = [...receipt!.codes, other!.codes[1]!, askewTicket]
  // Guards the loop below: if the samples changed their order or formats, a kind of code could
  // otherwise go untested unnoticed.
  expect(codes.map(({ format }) => format)).toEqual(['QRCODE', 'CODE128', 'ITF', 'PDF417'])
  for (const code of codes) {
    // A receipt shows both of its codes, of which the QR code says more.
    await showCodes(...(code === receipt!.codes[0] ? receipt!.codes : [code]))
    await openTab(page, 'Verifica vincite')
    // The `$` matters, because `verifyVZEVO` is also the beginning of `verifyVZEVODetails`.
    await expect(page).toHaveURL(new RegExp(`/${SCREENS[code.format]}$`))
    if (SCREENS[code.format] === 'verifyVZEVO') {
      await expect(page.getByRole('textbox')).toHaveValue(code.text)
    }
    await expect(camera(page)).toHaveCount(0)
    // Each opening appends its track, so the last state belongs to the scan just made.
    expect((await cameraStates(page)).at(-1)).toBe('ended')
    await openTab(page, 'Home')
  }
  expect(decoders).toEqual([operator.origin])
})

test('the camera goes off with its screen, whichever way that is left', async ({ page }) => {
  await watchCameras(page)
  // Without a code in the picture nothing is recognised, and the scanner stays open until the test
  // leaves it.
  await showCodes()
  await openApp(page)
  for (const leave of [
    () => page.goBack(),
    () => button(camera(page), 'Chiudi').click(),
    () => page.keyboard.press('Escape'),
  ]) {
    await openTab(page, 'Verifica vincite')
    // Waits until the picture is running. Only then is the track sure to be in the list, and
    // leaving tests a working camera.
    await expect(camera(page).locator('video')).toHaveJSProperty('paused', false)
    expect((await cameraStates(page)).at(-1)).toBe('live')
    await leave()
    await expect(page).toHaveURL(/#\/home$/)
    await expect(camera(page)).toHaveCount(0)
    expect((await cameraStates(page)).at(-1)).toBe('ended')
  }
})

test('a decoder that did not come is fetched anew at the next scan', async ({
  page,
  operator,
  expectedConsole,
}) => {
  // The aborted download may be reported in several wordings, hence the alternatives.
  expectedConsole.push(/wasm|ERR_FAILED|ArrayBuffer/)
  await showCodes(receiptSamples(operator)[0]!.codes[0]!)
  await openApp(page)
  await page.route('**/*.wasm', (route) => route.abort())
  await openTab(page, 'Verifica vincite')
  await expect(camera(page)).toContainText('La fotocamera non è disponibile')
  await button(camera(page), 'Chiudi').click()

  // With the route lifted, the same page must succeed without a reload. A failed download that was
  // remembered would break this second scan.
  await page.unroute('**/*.wasm')
  await openTab(page, 'Verifica vincite')
  await expect(page).toHaveURL(/\/verifyVZEVODetails$/)
})

test('without a camera a code can be typed, and so can the serial of a lottery ticket', async ({
  page,
}) => {
  // Defined on `navigator` itself to hide the inherited property, which has no setter. It must be
  // in place before the app looks for a camera.
  await page.addInitScript(() =>
    Object.defineProperty(navigator, 'mediaDevices', { value: undefined }),
  )
  await openApp(page)
  await openTab(page, 'Verifica vincite')
  await expect(camera(page)).toContainText('Accesso alla fotocamera disabilitato')
  await expectAccessible(page)
  await button(camera(page), 'Audio').click()
  await typeCode(camera(page), '1234 5678 9012 3456')
  // The blanks typed between the groups are dropped.
  await expect(page.getByRole('textbox')).toHaveValue('1234567890123456')
  expect(await page.evaluate(() => localStorage.getItem('VVAudioStatus'))).toBe('false')

  await openTab(page, 'Verifica vincite')
  // The sound was switched off in the previous scanner, and a newly opened one must take up the
  // stored choice.
  await expect(button(camera(page), 'Audio')).toHaveAttribute('aria-pressed', 'false')
  await button(camera(page), 'Verifica un biglietto Nivarra').click()
  const reader = page.getByRole('dialog', { name: 'Verifica Nivarra' })
  await reader.getByLabel('Serie e numero').fill(' a000001 ')
  await expectAccessible(page)
  // The wait starts before the click, or a popup that opens quickly would be missed.
  const opened = page.waitForEvent('popup')
  await button(reader, 'Conferma').click()
  const facts = (await opened).getByRole('definition')
  // ' a000001 ' is trimmed, put in capitals and split into the series A and the number 000001.
  await expect(facts).toHaveText(['A', '000001', /estrazione finale del 06\/01\/2026/])
  await button(page, 'Riapri la fotocamera').click()
  await button(reader, 'Chiudi').click()
  await expect(page).toHaveURL(/#\/home$/)
})

test('the printed samples can be scanned, and say what the clock makes of them', async ({
  page,
  operator,
}) => {
  const [receipt] = receiptSamples(operator)
  await page.goto('/operator/samples')
  // `scanScreen` can only find codes that are in view.
  await page.getByText(receipt!.codes[1]!.text).scrollIntoViewIfNeeded()
  expect(await scanScreen(page)).toContain(receipt!.codes[0]!.text)
  await button(page, 'Nivarra FASE7').click()
  await expect(page.getByText(/Nivarra è in FASE7/)).toBeVisible()
  await expect(page.getByText('Edizione conclusa').first()).toBeVisible()
})
