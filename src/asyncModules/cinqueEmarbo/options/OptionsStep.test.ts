/*
 * Drives the options step with the real root and engine, from ticks and counts up to the
 * pre-validation behind the summary. openOptions enters the game, mounts the step in a host,
 * announces the options as the current section and then fills the slip. Some tests click and
 * others emit events, since the step has to show the engine's records however they were changed.
 * The expected totals follow from the fixtures: 100 cents for a play and 100 more with Rodaz,
 * times draws and copies.
 */
import { mount } from '@vue/test-utils'
import { describe, expect, it, onTestFinished } from 'vitest'
import { defineComponent, h, provide, shallowRef } from 'vue'
import { showLayer } from '@/appState'
import { provideGame } from '@/components/ui/gamePopups'
import { LAYERS } from '@/core/constants'
import '@/core/draws/NextExtractionCinqueEMarboController'
import { BUS } from '@/core/events/viewBus'
import { CUT, settle } from '@/testing/gameNetwork'
import { button, hear, press } from '@/testing/gameScreens'
import { emitGame, GAME_EVENTS } from '../engine/gameEvents'
import {
  enterGame,
  fillSlip,
  FIVE,
  postLogOn,
  preValidation,
  setCount,
  SEVEN,
} from '../engine/testing'
import { gameRoot, type GameInputs } from '../root/gameContext'
import type { ReplayCard } from '../root/readReplayCard'
import { useDorabellaRoot, type DorabellaRoot } from '../root/useDorabellaRoot'
import OptionsStep from './OptionsStep.vue'

const OTHER = [1, 2, 3, 4, 5]

/** The options step as the current one, with the real root and engine. */
async function openOptions(slots: number[][], ...entry: Parameters<typeof enterGame>) {
  const engine = await enterGame(...entry)
  const inputs = { currentSection: 'cinqueEmarbo', remoteConfig: null } as GameInputs
  const step = shallowRef<InstanceType<typeof OptionsStep>>()
  let game!: DorabellaRoot
  const Host = defineComponent(() => {
    // The root's own replay does nothing here; the tests call the step's replay directly.
    game = useDorabellaRoot(inputs, () => {})
    provide(gameRoot, game)
    provideGame({ colourClass: 'is-dorabella', isEnabled: () => engine.state.enabled === true })
    return () => h('div', h(OptionsStep, { ref: step }))
  })

  showLayer(LAYERS.STACK)
  const host = mount(Host, { attachTo: document.body })
  onTestFinished(() => host.unmount())
  BUS.emit('NEW-VIEW-SECTION', 'cinqueEmarbo-options', 'cinqueEmarbo', undefined, null)
  fillSlip(...slots)
  await settle(3000) // for so long Vue's first app waits for the developer tools

  const box = (label: string) => host.get<HTMLInputElement>(`input[aria-label$="${label}"]`)
  // Indeterminate is looked at first, because it is separate from checked and a mixed box may have
  // either value there.
  const stateOf = ({ checked, indeterminate }: HTMLInputElement) =>
    indeterminate ? 'mixed' : Number(checked)
  return {
    ...engine,
    game,
    // Runs of white space become one blank, no-break spaces included, so the patterns do not
    // depend on the layout.
    text: () => host.text().replace(/\s+/g, ' '),
    ticks: () => host.findAll('input').map(({ element }) => stateOf(element)),
    async tick(label: string) {
      box(label).element.click()
      await settle()
    },
    async replay(card: Partial<ReplayCard>) {
      step.value!.replay({ tipo: 'CINQUEEMARBO', ...card })
      await settle()
    },
  }
}

it('shows the ticks and prices of the records, whoever has changed them', async () => {
  // The second row is unfinished and does not count, so OTHER in the third row is play 2 on this
  // screen.
  const screen = await openOptions([FIVE, [9], OTHER])
  expect(screen.text()).toContain('Stai compilando 2 giocate')
  expect(screen.text()).not.toContain('2°')

  await press('Vedi tutte')
  await screen.tick('giocata 2')
  // The cells run together in the text: "1°" is followed by 12, 3, 45, 7 and 30 in the order they
  // were tapped. Rodaz brings play 2 from 1,00 to 2,00 €.
  expect(screen.text()).toMatch(/1°12345730 ?1,00 €2°12345 ?2,00 €/)
  // In order: all plays, play 1, play 2 and the two draw times.
  expect(screen.ticks()).toEqual(['mixed', 0, 1, 0, 0])

  await screen.tick('tutte le giocate')
  expect(screen.ticks()).toEqual([1, 1, 1, 0, 0])
  await screen.tick('tutte le giocate')
  await press('Più estrazioni')
  expect(screen.ticks()).toEqual([0, 0, 0, 1, 1])
  expect(screen.text()).toContain('Stai giocando sulle prime 2 estrazioni consecutive')
  // Two plays at 1,00 € without Rodaz, for two draws.
  expect(screen.text()).toContain('Importo totale 4,00 €')
})

// Rodaz is on in each case, so seven numbers cost 3 × 2 = 6,00 € as a reduced system and 21 × 2 =
// 42,00 € as an integral one. The 6,00 € is for one draw although two are set. The look-ahead in
// the first row makes sure that a single play for one draw gets no addition such as "ad
// estrazione".
it.each([
  ['PLURIMA', [FIVE], 1, /Vincita max 1.000.000 €(?! a)/],
  ['PLURIMA', [FIVE], 2, /max 1.000.000 € ad estrazione/],
  ['PLURIMA', [FIVE, OTHER], 2, /max 1.000.000 € a giocata singola per estrazione/],
  ['SISTEMA_RIDOTTO', [SEVEN], 2, /3 GIOCATE GENERATE ?6,00 €.*max 1.000.000€ per singola comb/],
  [
    'SISTEMA_INTEGRALE',
    [SEVEN],
    1,
    /42,00 €.*min 30 € - max 1.009.400 € ?Vincita EXTRA Dorabella min 50 € - max 105.800 €/,
  ],
] as const)('words the win of %s %j for %i draws', async (kind, slots, draws, words) => {
  const screen = await openOptions([...slots], {}, kind)
  setCount('SubscriptionSelected', draws)
  await screen.tick('tutte le giocate')
  expect(screen.text()).toMatch(words)
})

it('names no win that the parameters do not say', async () => {
  const screen = await openOptions([SEVEN], { postLogon: postLogOn({ importoVincita: null }) })
  expect(screen.text()).not.toContain('Vincita')
})

describe('the subscriptions', () => {
  it('stay at two while both times are ticked, and the player hears why', async () => {
    const screen = await openOptions([FIVE])
    await press('Meno estrazioni', 'Numero di estrazioni', 'Nessun abbonamento')
    expect(screen.told()).toBeUndefined()

    // The second draw ticks both times, and both together need at least two draws, so the way back
    // to one is refused with the message. From three draws, "Nessun abbonamento" is refused
    // likewise and the count stays at 3.
    await press('Più estrazioni', 'Meno estrazioni')
    expect(screen.told()).toContain('deseleziona almeno uno')
    expect(screen.options.SubscriptionSelected).toBe(2)
    await press('Più estrazioni', 'Numero di estrazioni', 'Nessun abbonamento')
    expect(screen.options.SubscriptionSelected).toBe(3)

    // With one time left there is no such minimum, and all 7 draws are those of 20:30.
    await screen.tick('13:00')
    await press('Numero di estrazioni', '7')
    expect(screen.text()).toContain('7 estrazioni delle 20:30')
  })

  it('go up and down freely where the first draw is not offered', async () => {
    const screen = await openOptions([FIVE], { postLogon: postLogOn({ abilitato2nDR: false }) })
    await press('Più estrazioni', 'Meno estrazioni')
    expect(screen.text()).not.toContain('13:00')
    expect([screen.options.SubscriptionSelected, screen.told()]).toEqual([1, undefined])
  })

  it('are lowered by the answer to the message of a limit', async () => {
    const screen = await openOptions([FIVE])
    setCount('SubscriptionSelected', 10)
    // Ten draws are within the limit of 20 for one play, but a second play brings the limit of 5
    // from the parameters of the plurima. The answer lowers the count to 5, hence 2 plays × 100 ×
    // 5 = 1000 cents.
    fillSlip([], OTHER)
    await settle()
    expect(button('Vai al riepilogo')?.element.disabled).toBe(true)

    BUS.emit(GAME_EVENTS.viewEmit_5emarbo_callBack_max_subscription)
    await settle()
    await press('Vai al riepilogo')
    expect(screen.confirm.card?.importoTotale).toBe(1000)
  })

  it('of a slip begun under that message are not raised by its answer', async () => {
    const { options } = await openOptions([FIVE])
    setCount('SubscriptionSelected', 10)
    fillSlip([], OTHER)
    // The new slip starts at one draw while the message is still open. Its late answer must leave
    // that alone, though the limit of 5 lies above it.
    BUS.emit('CURRENT-SELECTED', 'cinqueEmarbo')
    await settle()
    BUS.emit(GAME_EVENTS.viewEmit_5emarbo_callBack_max_subscription)
    expect(options.SubscriptionSelected).toBe(1)
  })

  it("are explained with the limit in force, and with the service's times as plain text", async () => {
    // The tag in the time has to come out escaped, so that the player reads it as characters and
    // not as a link.
    const orariEstrazioni = { prima: '<a href="https://x.test">13</a>', seconda: '20:30' }
    const { game } = await openOptions([FIVE], { postLogon: postLogOn({ orariEstrazioni }) })
    await press('Informazioni: Abbonamento')
    expect(game.infoOpen?.titolo).toBe('Singola')
    expect(game.infoOpen?.desc).toMatch(/massimo di 20\..*\(&lt;a href.* o 20:30\)/)
  })
})

it("ends the summary's offer with Rodaz on every play, however the switch stood", async () => {
  const screen = await openOptions([FIVE, OTHER, [6, 7, 8, 9, 10]], { preconvalida: CUT })
  const updates = hear('UPDATE_PRECONVALIDA_WHEN_OPEN')
  await screen.tick('giocata 1')
  // Play 1 was the only one with Rodaz; without its row, two plays remain and neither has it.
  emitGame('viewEmit_5emarbo_Delete_slot', 0)

  // This first offer gets no card, as the pre-validation fails, but Rodaz is already set by then.
  // The second offer must not switch it off again: both requests carry it on both plays.
  BUS.emit('PLAY_EXTRA_PRECONVALIDA', true)
  await settle()
  screen.answers.preconvalida = preValidation
  BUS.emit('PLAY_EXTRA_PRECONVALIDA', true)
  await settle()

  const withRodaz = { cinquine: [{ overtimeSelezionato: true }, { overtimeSelezionato: true }] }
  expect(screen.sent('preconvalida')).toMatchObject([{ body: withRodaz }, { body: withRodaz }])
  // 2 plays × 200 cents. Only the second offer had an answer, so there is one update.
  expect(screen.confirm.card?.importoTotale).toBe(400)
  expect(updates).toHaveLength(1)
})

describe('a replayed card', () => {
  const giocate = [{ combinazione: 1, numeri: FIVE, importo: 200 }]

  // The importo of the card becomes the stake: 200 × 2 copies × 3 draws = 1200. Without plays the
  // stake stays at 100, so 20 draws make 2000. The total is the one the options reckon themselves,
  // since the scripted server prices a play at 100. A tipoAbbonamento given as text is sent as a
  // number.
  it.each([
    [{ giocate, multiple: 2, abbonamenti: 3, tipoAbbonamento: 0 }, 1200, 0],
    [{ giocate, abbonamenti: 2, tipoAbbonamento: '1' }, 400, 1],
    [{ abbonamenti: 20, tipoAbbonamento: 2 }, 2000, 2],
  ])('%j goes on to the pre-validation', async (card, totalAmount, tipoAbbonamento) => {
    const screen = await openOptions([FIVE])
    await screen.replay(card)
    expect(screen.options.totalAmount).toBe(totalAmount)
    expect(screen.sent('preconvalida')).toMatchObject([{ body: { tipoAbbonamento } }])
  })

  // Each card wants something the parameters do not offer: 30 draws where 20 are allowed, the
  // first draw of the day where it is switched off, 4 copies where 3 are allowed. No
  // pre-validation is sent, so the player sees the changed slip first.
  it.each([
    [{ abbonamenti: 30, tipoAbbonamento: 2 }, {}, '30 estrazioni'],
    [{ tipoAbbonamento: 1 }, { abilitato2nDR: false }, 'estrazione delle 13:00'],
    [{ multiple: 4 }, { massimoNumeroMultiple: 3 }, '4 schedine uguali'],
  ])('%j waits on the slip when that is withdrawn, and says so', async (card, changes, name) => {
    const screen = await openOptions([FIVE], { postLogon: postLogOn(changes) })
    await screen.replay(card)
    expect(screen.told()).toContain(`non sono disponibili: ${name}.`)
    expect(screen.sent('preconvalida')).toEqual([])
  })

  // The action alone makes the difference: a card without it goes straight on to the
  // pre-validation.
  it('only fills the options when it is to be edited', async () => {
    const screen = await openOptions([FIVE])
    await screen.replay({ giocate, abbonamenti: 3, action: 'EDITING' })
    expect(screen.options.SubscriptionSelected).toBe(3)
    expect(screen.sent('preconvalida')).toEqual([])
  })
})
