import { EndedInMessage } from './appSteps'
import type { Result } from './results'
import type { Phone } from './withPhone'

declare global {
  function countTimers(): number
}

type Held = Record<(typeof KINDS)[number], number>

const KINDS = ['nodes', 'listeners', 'handlers', 'timers'] as const
/** What is made once and then kept is no leak. */
const WARM_UP_ROUNDS = 3
/** Time for late answers and for the app's own clocks to come to rest. */
const REST_MS = 2000
const LOOKS = 4

/** Repeats a round that ends where it began, and tells by how much the most grown count has grown. */
export async function measureGrowth(
  phone: Phone,
  section: string,
  rounds: number,
  round: () => Promise<void>,
): Promise<Result> {
  const name = `${section}: growth in ${rounds} rounds`
  async function countAfter(times: number) {
    for (let time = 0; time < times; time++) await round()
    return countHeld(phone)
  }

  try {
    const counts = [await countAfter(WARM_UP_ROUNDS), await countAfter(rounds)]
    // A new draw on the home raises a count once; a leak does it again.
    if (growth(counts) > 0) counts.push(await countAfter(rounds))
    const detail = KINDS.map((kind) => `${kind} ${counts.map((held) => held[kind]).join(' → ')}`)
    return { name, value: growth(counts), unit: 'count', limit: 0, detail: detail.join(', ') }
  } catch (error) {
    if (error instanceof EndedInMessage) return { name: section, endsInMessage: error.message }
    throw error
  }
}

function growth(counts: Held[]): number {
  const steadyGrowth = (kind: keyof Held) =>
    Math.min(...counts.slice(1).map((held, before) => held[kind] - counts[before]![kind]))
  return Math.max(...KINDS.map(steadyGrowth))
}

async function countHeld(phone: Phone): Promise<Held> {
  await phone.page.waitForTimeout(REST_MS)
  // The least of a few looks: a countdown that ticks between sweep and count leaves its old digits.
  const least = await sweepAndCount(phone)
  for (let look = 1; look < LOOKS; look++) {
    const held = await sweepAndCount(phone)
    for (const kind of KINDS) least[kind] = Math.min(least[kind], held[kind])
  }
  return least
}

async function sweepAndCount({ page, devtools }: Phone): Promise<Held> {
  await devtools.send('Performance.enable')
  await devtools.send('HeapProfiler.collectGarbage')
  const { metrics } = await devtools.send('Performance.getMetrics')
  const metric = (name: string) => metrics.find((one) => one.name === name)?.value ?? NaN
  return {
    nodes: metric('Nodes'), // also those that have left the document but are still held
    listeners: metric('JSEventListeners'),
    handlers: await page.evaluate(() => window.brivana!.BUS.size),
    timers: await page.evaluate(() => countTimers()),
  }
}
