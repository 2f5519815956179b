/*
 * Plays an evening in WebKit against an operator started in this process: start, login, purchase,
 * cart, live draw and receipt. The steps run one after another on the same page and share its
 * state, so the login must come before the purchases and their order matters. The first failure
 * ends the walk, leaves a picture of the screen and sets the exit code. Page and operator are
 * closed in either case.
 */
import { mkdirSync, writeFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { startOperator } from '../../operator/startOperator'
import { WebKitPage } from './WebKitPage'

const fromProject = (path: string) => fileURLToPath(new URL(`../../${path}`, import.meta.url))

/** A Tuesday with a Marbo draw, just after a five-minute draw. */
const PLAYING_TIME = '2025-12-02T10:00:30'
const BEFORE_A_DRAW = '2025-12-02T10:04:50'

/**
 * Port 0 leaves the choice of the port to the system, so the address is known only from `origin`.
 * The app must have been built into dist before.
 */
const { operator, origin, close } = await startOperator({ port: 0, appFolder: fromProject('dist') })
operator.clock.set(PLAYING_TIME)
const page = await WebKitPage.open()

/**
 * Starts from the home button, so it works from whichever screen the step before has left, as long
 * as that button is in sight there.
 */
async function fillSlip() {
  await page.press('Home')
  await page.press('Gioca 10eMarbo')
  for (const number of ['7', '21', '45']) await page.press(number)
  await page.press('PROSEGUI')
  await page.press('1 €')
  await page.press(/^5 Minuti/)
  await page.press('CONFERMA')
}

/** In the order of an evening; each begins where the one before has ended. */
const STEPS: Record<string, () => Promise<void>> = {
  async 'the start'() {
    await page.goto(origin)
    await page.press('Salta')
    // 120 fits ten hours with twelve five-minute draws each, so this number hangs on PLAYING_TIME.
    await page.see(/^Estrazione n° 120 /)
  },
  async 'the login'() {
    await page.press('Conto Gioco')
    await page.press('Scegli il tuo rivenditore')
    await page.press(/Ormavero/)
    await page.type('input[name=username]', 'giulia')
    await page.type('input[type=password]', 'Prova123')
    await page.press('Accedi')
    await page.see('Giochi Marbo')
  },
  async 'a purchase'() {
    await fillSlip()
    await page.press('ONLINE')
    await page.press('NO, NON CONSENTIRE')
    await page.see('Giocata effettuata con successo!')
    await page.press('CHIUDI')
  },
  async 'the code of the cart'() {
    await fillSlip()
    await page.press('PUNTO VENDITA')
    await page.press('VEDI SCHEDINE')
    await page.see('Importo totale: € 1')
  },
  async 'a live draw'() {
    // Moves the operator to ten seconds before 10:05, so that the show begins within the time
    // `see` is willing to wait.
    operator.clock.set(BEFORE_A_DRAW)
    await page.press('Home')
    await page.press(/^Segui l'estrazione/)
    await page.see(/^\d+° Numero estratto: \d+$/)
    await page.press('Indietro')
  },
  async 'a typed receipt'() {
    await page.press('Verifica vincite')
    await page.type('input[name=code]', 'BRIVANA-MARBO-VINCE')
    await page.press('Conferma')
    await page.see(/^2,72/)
  },
}

/**
 * Declared outside the `try` so that the message can name the step that failed.
 */
let step = ''
try {
  for (const [name, walk] of Object.entries(STEPS)) {
    step = name
    await walk()
    console.log(`${name}: good`)
  }
} catch (error) {
  const picture = fromProject('test-results/webkit.png')
  mkdirSync(fromProject('test-results'), { recursive: true })
  // The picture has to be taken here, while the page is still open: `finally` closes it.
  writeFileSync(picture, await page.picture())
  console.error(`${step}: ${String(error)}\nThe screen then: ${picture}`)
  // Sets the code instead of leaving at once, so that `finally` still ends the driver and the
  // operator.
  process.exitCode = 1
} finally {
  await page.close()
  await close()
}
