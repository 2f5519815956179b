/*
 * Checks the live draw on the home: the video in its card, the floating window that takes it along
 * to other screens, and the ways in which the stream arrives. The helper openLiveDraw prepares the
 * draw and its player settings before the app opens. For the streams in real time the tests play
 * the server themselves: a second connection inside the page sends a painted canvas, and routes or
 * a web socket carry the descriptions between it and the app.
 */
import type { JSHandle, Page } from '@playwright/test'
import type { Operator } from '../operator/Operator'
import {
  closeCamera,
  drag,
  expect,
  expectAccessible,
  openApp,
  skipTutorial,
  startLiveDraw,
  test,
} from './steps/app'

const secondsPlayed = (page: Page) =>
  page.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime)

const floatingWindow = (page: Page) => page.getByRole('region', { name: 'Estrazione in diretta' })

async function expectPlaying(page: Page) {
  await expect(page.locator('video')).toHaveJSProperty('paused', false)
  // A video that is not paused may still stand still, so its time must also grow: from 3.0 s it
  // has to pass 3.2 s.
  const before = await secondsPlayed(page)
  await expect.poll(() => secondsPlayed(page)).toBeGreaterThan(before + 0.2)
}

/** Opens the home during the live 10eMarbo draw. */
async function openLiveDraw(page: Page, operator: Operator, videoPlayerConfig = {}) {
  await skipTutorial(page)
  startLiveDraw(operator, videoPlayerConfig)
  await openApp(page)
}

test('a live draw goes on in its own window over the other screens, until that is closed', async ({
  page,
  operator,
}) => {
  test.slow() // a video plays while the screens are checked
  const tab = (name: string) => page.getByRole('navigation').getByText(name)
  const floating = floatingWindow(page)

  await openLiveDraw(page, operator)
  await page.getByRole('button', { name: 'Riproduci il video' }).click()
  await expectPlaying(page)
  await expectAccessible(page)

  await tab('Conto Gioco').tap()
  await expect(floating).toBeVisible()
  await expectPlaying(page)
  await expectAccessible(page)

  // The screen of the camera hides the window without ending the draw: on the next tab it is back.
  await tab('Verifica vincite').tap()
  await expect(floating).toBeHidden()
  await closeCamera(page)
  await tab('Giocate').tap()
  await expect(floating).toBeVisible()

  await floating.getByRole('button', { name: 'Chiudi' }).tap()
  await expect(page.locator('video')).toHaveCount(0)
  await tab('Verifica vincite').tap()
  await closeCamera(page)
  await tab('Conto Gioco').tap()
  await expect(page).toHaveURL(/#\/profile$/)
  await expect(floating).toBeHidden()
})

test('the window follows a finger, even from its close button, and stays on the screen', async ({
  page,
  operator,
}) => {
  await openLiveDraw(page, operator)
  await page.getByRole('button', { name: 'Guarda in una finestra' }).tap()
  const floating = floatingWindow(page)
  // The pull goes far beyond the lower left corner, and the window has to stop with its left side
  // at 0 and its lower edge at the height of the screen.
  await drag(page, floating.getByRole('button', { name: 'Chiudi' }), -300, 900)
  const { x, y, height } = (await floating.boundingBox())!
  expect([x, Math.round(y + height)]).toEqual([0, page.viewportSize()!.height])

  // The drag that began on this button has not counted as a press: the window is still there, and
  // a tap closes it.
  await floating.getByRole('button', { name: 'Chiudi' }).tap()
  await expect(floating).toBeHidden()
})

test("the evening's garland hangs above the card's logo, on a tablet too", async ({
  page,
  operator,
}) => {
  const garlandDepthPerWidth = 14 / 390
  await page.setViewportSize({ width: 768, height: 1024 })
  await openLiveDraw(page, operator)
  const head = page.locator('.happyHour .draw-card__head')
  const { y, width } = (await head.boundingBox())!
  const logo = (await head.locator('.logo').boundingBox())!
  // The depth grows with the card: at a width of 700 px the logo must begin more than 25.1 px
  // below the top.
  expect(logo.y - y).toBeGreaterThan(width * garlandDepthPerWidth)
})

test.describe('a live draw in real time', () => {
  // Without them the browser hides the local addresses that the stream needs.
  test.use({ permissions: ['camera', 'microphone'] })

  const serverStream = {
    sdpUrl: 'wss://streaming.example/webrtc-session.json',
    applicationName: 'WebRTC',
    streamName: 'live_720p',
  }
  // The identifier makes the difference between the two ways: with it the app asks for a
  // subscription, without it the app talks to the socket.
  const subscribedStream = { ...serverStream, streamIdentifier: 'stream-1' }

  /** The streaming server's end of the connection, in the page itself. */
  const openSender = (page: Page) =>
    page.evaluateHandle(() => {
      const canvas = document.createElement('canvas')
      const brush = canvas.getContext('2d')!
      // A canvas gives a new frame when it is painted, so it is repainted every 40 ms in a
      // changing colour; a still one would not keep the video going.
      setInterval(() => {
        brush.fillStyle = `hsl(${Date.now() % 360} 80% 50%)`
        brush.fillRect(0, 0, canvas.width, canvas.height)
      }, 40)
      const sender = new RTCPeerConnection()
      for (const track of canvas.captureStream().getTracks()) sender.addTrack(track)
      return sender
    })

  const describe = (sender: JSHandle<RTCPeerConnection>) =>
    sender.evaluate(async (connection) => {
      // Without an argument this makes an answer if an offer has been accepted before, and
      // otherwise an offer, so both tests can use it.
      await connection.setLocalDescription()
      // The description is sent in one piece, so it has to wait until it holds all the addresses
      // found.
      while (connection.iceGatheringState !== 'complete') {
        await new Promise((resolve) => setTimeout(resolve, 20))
      }
      return connection.localDescription!.sdp
    })

  const accept = (sender: JSHandle<RTCPeerConnection>, description: RTCSessionDescriptionInit) =>
    sender.evaluate((connection, given) => connection.setRemoteDescription(given), description)

  async function play(page: Page) {
    await page.getByRole('button', { name: 'Riproduci il video' }).click()
    await expectPlaying(page)
  }

  test('comes by subscription', async ({ page, operator }) => {
    await page.route('**/live/subscriptions/stream-1', (route) =>
      route.fulfill({ json: { url: `${operator.origin}/live/view`, token: 'T1' } }),
    )
    await page.route('**/live/view', async (route) => {
      expect(route.request().headers().authorization).toBe('Bearer T1')
      const sender = await openSender(page)
      // Here the app makes the offer, which must be accepted before describe can give the answer
      // to it.
      await accept(sender, { type: 'offer', sdp: route.request().postData()! })
      await route.fulfill({ contentType: 'application/sdp', body: await describe(sender) })
    })
    await openLiveDraw(page, operator, { wowzaConfig: subscribedStream })
    await play(page)
    // Any video would satisfy the check in play; an active stream shows that this one comes over
    // the connection.
    await expect(page.locator('video')).toHaveJSProperty('srcObject.active', true)
  })

  test('comes from the streaming server itself', async ({ page, operator }) => {
    await page.routeWebSocket(serverStream.sdpUrl, (socket) => {
      // One sender for the whole socket: its offer and the app's answer must meet in the same
      // connection.
      const opened = openSender(page)
      socket.onMessage(async (message) => {
        const { command, sdp } = JSON.parse(String(message)) as { command: string; sdp?: string }
        const sender = await opened
        // The roles are turned round here: the server offers, and any other message brings the
        // app's answer.
        if (command === 'getOffer') socket.send(JSON.stringify({ sdp: await describe(sender) }))
        else await accept(sender, { type: 'answer', sdp })
      })
    })
    await openLiveDraw(page, operator, { wowzaConfig: serverStream })
    await play(page)
    await expect(page.locator('video')).toHaveJSProperty('srcObject.active', true)
  })

  test('that cannot be had can be played in its card, but in no window', async ({
    page,
    operator,
    expectedConsole,
  }) => {
    expectedConsole.push(/status of 503/)
    await page.route('**/live/subscriptions/stream-1', (route) => route.fulfill({ status: 503 }))
    // The failed subscription leaves a video that plays in the card, but it does not move to a
    // window when the home is left.
    await openLiveDraw(page, operator, { wowzaConfig: subscribedStream })
    await play(page)
    await page.getByRole('navigation').getByText('Conto Gioco').tap()
    await expect(page).toHaveURL(/#\/profile$/)
    await expect(page.locator('video')).toHaveCount(0)
  })
})
