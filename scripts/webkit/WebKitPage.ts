/*
 * Steers a WebKit window over the WebDriver protocol, with plain HTTP requests to a driver process
 * that it starts itself. Opening finds a free port, starts the driver, waits for a session and
 * sizes the window; closing must follow, or the driver lives on. Pressing, typing and seeing send
 * scripts or commands and repeat them until they succeed or 30 seconds have passed. Callers
 * therefore need no pauses of their own between steps.
 */
import { type ChildProcess, spawn } from 'node:child_process'
import { createServer } from 'node:net'
import { setTimeout as wait } from 'node:timers/promises'

const LONGEST_WAIT_MS = 30_000
const LOOK_AGAIN_MS = 100
const PHONE = { width: 390, height: 844 }
/** The key under which the protocol names an element of the page. */
const ELEMENT_KEY = 'element-6066-11e4-a52e-4f735466cecf'

type ElementReference = Record<typeof ELEMENT_KEY, string>

/**
 * What the search script answers: the element to click and, if its centre is free, its position as
 * text such as "12,640".
 */
interface FoundControl {
  control: ElementReference
  /** Undefined while something lies over it. */
  place?: string
}

/** A page in WebKit, steered through its driver as a player would: by what stands on the screen. */
export class WebKitPage {
  private constructor(
    private readonly driver: ChildProcess,
    private readonly session: string,
  ) {}

  static async open(): Promise<WebKitPage> {
    const port = await findFreePort()
    const driver = spawn('WebKitWebDriver', [`--port=${port}`], { stdio: 'ignore' })
    try {
      const driverAddress = `http://127.0.0.1:${port}/session`
      // Only in full screen is there no bar, which would need more width than a phone has.
      const options = { args: ['--automation', '--full-screen'] }
      const capabilities = { alwaysMatch: { 'webkitgtk:browserOptions': options } }
      // The driver needs a moment before it listens. Until then the request is refused, which
      // `until` takes as a reason to try again.
      const { sessionId } = await until(
        () => command<{ sessionId: string }>(driverAddress, { capabilities }),
        'the driver answers',
      )
      const page = new WebKitPage(driver, `${driverAddress}/${sessionId}`)
      await command(`${page.session}/window/rect`, PHONE)
      return page
    } catch (error) {
      // The caller gets no page to close when opening fails, so the driver has to be ended here.
      driver.kill()
      throw error
    }
  }

  async close(): Promise<void> {
    await command(this.session, undefined, 'DELETE').catch(() => {}) // the driver ends it all the same
    this.driver.kill()
  }

  goto(url: string): Promise<unknown> {
    return command(`${this.session}/url`, { url })
  }

  /** The script is the body of a function. */
  run<Result>(script: string, ...args: unknown[]): Promise<Result> {
    return command<Result>(`${this.session}/execute/sync`, { script, args })
  }

  /** Clicks, with the browser's own pointer, the button or link that is in sight under this name. */
  async press(name: string | RegExp): Promise<void> {
    const { source, flags } = toPattern(name)
    let lastPlace: string | undefined
    await until(async () => {
      const found = await this.run<FoundControl | null>(FIND_CONTROL, source, flags)
      // A control must be found twice in a row at the same place, so one that is still sliding
      // isn't clicked. With "10,500", "10,480", "10,480" the click comes at the third look; the
      // first look never clicks.
      const isStill = found?.place !== undefined && found.place === lastPlace
      lastPlace = found?.place
      if (!found || !isStill) return false // the click would miss it
      await command(`${this.session}/element/${found.control[ELEMENT_KEY]}/click`, {})
      return true
    }, `a button "${name}" can be pressed`)
  }

  async type(selector: string, text: string): Promise<void> {
    // An element that isn't there yet comes back as null, which `until` treats as not done.
    const found = await until(
      () =>
        this.run<ElementReference | null>('return document.querySelector(arguments[0])', selector),
      `there is a field ${selector}`,
    )
    await command(`${this.session}/element/${found[ELEMENT_KEY]}/value`, { text })
  }

  /** Waits until the text stands in sight. */
  async see(text: string | RegExp): Promise<void> {
    const { source, flags } = toPattern(text, 'part')
    await until(() => this.run<boolean>(SEES_TEXT, source, flags), `"${text}" is in sight`)
  }

  async picture(): Promise<Buffer> {
    return Buffer.from(await command<string>(`${this.session}/screenshot`), 'base64')
  }
}

/**
 * The common head of both scripts, which run in the page and so can use nothing from this module
 * but their arguments. Sight is judged by size and by the horizontal edges only: what lies further
 * down the page still counts. The doubled backslash becomes a single one in the script.
 */
const IN_SIGHT = `
  const pattern = new RegExp(arguments[0], arguments[1])
  const textOf = (element) => element.innerText.replace(/\\s+/g, ' ').trim()
  const isInSight = (element) => {
    const { left, right, width, height } = element.getBoundingClientRect()
    return width > 0 && height > 0 && left < innerWidth && right > 0 && !element.closest('[inert]')
  }`

/**
 * A control answers to its aria-label, or else its text, and also to the alt text of its first
 * image. The first match in document order is taken. If something covers its centre, it is
 * scrolled to the middle and returned without a place, so that the next look can find it free.
 */
const FIND_CONTROL = `${IN_SIGHT}
  const controls = [...document.querySelectorAll('button:not(:disabled), a[href]')].filter(isInSight)
  const namesOf = (one) => [one.ariaLabel ?? textOf(one), one.querySelector('img')?.alt ?? '']
  const control = controls.find((one) => namesOf(one).some((name) => pattern.test(name)))
  if (!control) return null
  const { x, y, width, height } = control.getBoundingClientRect()
  const front = document.elementFromPoint(x + width / 2, y + height / 2)
  if (control.contains(front)) return { control, place: [x, y].join() }
  control.scrollIntoView({ block: 'center' })
  return { control }`

const SEES_TEXT = `${IN_SIGHT}
  return [...document.querySelectorAll('h1, h2, h3, p, li, b, strong, [role=status]')]
    .some((one) => isInSight(one) && pattern.test(textOf(one)))`

/**
 * Text is escaped to match literally. As a whole, "7" becomes `^7$` and doesn't press 17; as a
 * part it may stand anywhere. A RegExp is passed on as it is, since it has `source` and `flags`
 * itself.
 */
function toPattern(text: string | RegExp, extent: 'whole' | 'part' = 'whole') {
  if (text instanceof RegExp) return text
  const literal = text.replace(/[$()*+.?[\\\]^{|}]/g, '\\$&')
  return { source: extent === 'whole' ? `^${literal}$` : literal, flags: '' }
}

async function command<Result>(address: string, body?: object, method?: string): Promise<Result> {
  const answer = await fetch(address, {
    method: method ?? (body ? 'POST' : 'GET'),
    body: body && JSON.stringify(body),
  })
  const { value } = (await answer.json()) as {
    value: Result & { error?: string; message?: string }
  }
  // The protocol puts results and errors alike under `value`; only the HTTP status tells them
  // apart.
  if (!answer.ok) throw new Error(`${value.error}: ${value.message}`)
  return value
}

/** What can't be done yet, as a covered button can't be clicked, is tried again. */
async function until<Result>(attempt: () => Promise<Result>, aim: string) {
  const end = Date.now() + LONGEST_WAIT_MS
  for (;;) {
    let reason: unknown = ''
    try {
      const result = await attempt()
      // Any falsy result, such as null or false, means not yet, so an attempt must answer
      // something truthy when it is done.
      if (result) return result as NonNullable<Result>
    } catch (error) {
      reason = error
    }
    // The time is looked at only after a failed attempt, so there is at least one. The reason is
    // that of the last attempt alone.
    if (Date.now() > end) throw new Error(`waited in vain until ${aim}. ${String(reason)}`)
    await wait(LOOK_AGAIN_MS)
  }
}

function findFreePort(): Promise<number> {
  return new Promise((resolve, reject) => {
    const server = createServer().once('error', reject)
    // Port 0 lets the system choose. The server is closed before the number is handed on, because
    // the driver has to listen on that port itself.
    server.listen(0, '127.0.0.1', () => {
      const address = server.address()
      server.close(() => resolve(typeof address === 'object' && address ? address.port : 0))
    })
  })
}
