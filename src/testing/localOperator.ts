import { vi } from 'vitest'
import { drawNumbers, seededRandom } from '../../operator/draws/randomNumbers'
import { Operator } from '../../operator/Operator'
import { visitFolder } from '../../operator/services/plays/testing'

type Service = NonNullable<ConstructorParameters<typeof Operator>[0]>[number]

/** Lets the local operator answer a game's requests, as for a player who can pay for anything. */
export function connectOperator(service: Service, folder: string, moment: string) {
  const operator = new Operator([service])
  operator.clock.set(moment)
  const { ask, account } = visitFolder(operator, folder, 'giulia')
  account!.credit('ZEVO', 1e12)

  vi.stubGlobal('fetch', async (url: string, { body }: { body?: string }) => {
    const answer = ask(url.slice(url.indexOf(folder)), body ? JSON.parse(body) : undefined)
    return { ok: true, status: 200, text: () => Promise.resolve(JSON.stringify(answer)) }
  })
  return { operator, balanceCents: () => account!.balanceCents('ZEVO') }
}

/** Choices for generated slips: the same seed always makes the same ones. */
export function seededChoices(seed: string) {
  const random = seededRandom(seed)
  const between = (least: number, most: number) => least + Math.floor(random() * (most - least + 1))
  const some = <Item>(items: readonly Item[], count: number) =>
    drawNumbers(random, count, items.length).map((place) => items[place - 1]!)
  return {
    between,
    some,
    one: <Item>(items: readonly Item[]) => some(items, 1)[0]!,
    oneIn: (count: number) => between(1, count) === 1,
  }
}
