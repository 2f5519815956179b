import type { Browser } from '@playwright/test'
import {
  DORABELLA_PUBLISHED_AFTER_MS,
  nextDorabellaDraw,
} from '../../../operator/draws/dorabellaDraws'
import { goHome, logIn, openApp, openLink, waitForScreen } from '../appSteps'
import type { Figure } from '../results'
import { countRunning, frameFigures, leftoverFigure } from '../watchShow'
import { withPhone, type Phone } from '../withPhone'

const SHOWN_MS = 30_000
/** A drawn number: the show runs. */
const RUNNING = '.ten-marbo .number--drawn'
const DORABELLA_RUNNING = '.five .bounce-number'

const SHOWS = {
  /** It is joined at its last numbers, so that the gold ones and the first Rodaz come in that time. */
  async 'five-minute draw'({ page, operator }: Phone) {
    operator.clock.set('2025-12-04T10:05:34')
    await openLink(page, 'estrazione5minuti', RUNNING)
  },

  async 'immediate draw'({ page }: Phone) {
    await page.evaluate(() => {
      sessionStorage.setItem('idSchedinaImmediata', '{"idSchedina":"10E-1174-0228"}')
      const link = '@estrazioneImmediata@'
      window.brivana!.BUS.emit('LOAD-CONTENT', { target: 'component', link })
    })
    await waitForScreen(page, RUNNING)
  },

  async 'Dorabella draw'({ page, operator }: Phone) {
    operator.clock.set(
      nextDorabellaDraw(operator.clock.now()).startsAt + DORABELLA_PUBLISHED_AFTER_MS,
    )
    page.setDefaultTimeout(120_000) // the app asks for the next draw once a minute
    await openLink(page, 'estrazioniDorabella', DORABELLA_RUNNING)
  },
}

/** One after another: they would take each other's frames. */
export async function measure(browser: Browser) {
  const figures: Figure[] = []
  for (const [name, open] of Object.entries(SHOWS)) {
    figures.push(
      ...(await withPhone(browser, { hasSlowProcessor: true }, (phone) =>
        watch(phone, name, open),
      )),
    )
  }
  return figures
}

async function watch(
  phone: Phone,
  name: string,
  open: (phone: Phone) => Promise<void>,
): Promise<Figure[]> {
  const { page } = phone
  await openApp(page)
  await logIn(page)
  await goHome(page)
  const before = await countRunning(phone)

  await open(phone)
  const figures = await frameFigures(phone, name, () => page.waitForTimeout(SHOWN_MS))

  await goHome(page)
  return [...figures, leftoverFigure(name, before, await countRunning(phone))]
}
