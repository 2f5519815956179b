/*
 * Mounts the buttons, footer links and info boxes with configuration-like props and checks what
 * they show and what a press sets off. Actions end in a mocked `execAction`, installed as the
 * ActionsService before each test, so a press is recorded and nothing is opened. What a component
 * tells its host is read from its emitted events or handlers, and tracking from the bus.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { routeLocationKey } from 'vue-router'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { install } from '@/core/instanceServices'
import { BUS } from '@/core/events/viewBus'
import type { ActionsService } from '@/services/navigation/ActionsService'
import { expectConsole } from '@/testing/expectConsole'
import Button from './Button.vue'
import FooterLinks from './FooterLinks.vue'
import InfoBox from './InfoBox.vue'
import InfoBoxRound from './InfoBoxRound.vue'
import InfoCardBox from './InfoCardBox.vue'

const execAction = vi.fn<ActionsService['execAction']>()

beforeEach(() => {
  // Drops the recorded calls and also the implementation, which one test sets to write into its
  // own list of steps.
  execAction.mockReset()
  install('ActionsService', { execAction } as unknown as ActionsService)
})

it('presses a button: its host first, then the action', async () => {
  const steps: string[] = []
  const action = { type: 'OPEN-LINK-EXT', target: '{hostResource}a.html' }
  const button = mount(Button, {
    props: {
      title: 'Accedi',
      action,
      classes: 'genWhiteBlue',
      subClass: 'big',
      icon: 'accedi',
      onEmitter: () => steps.push('emitter'),
      onTracking: ({ title }) => steps.push(`tracking ${title}`),
    },
  })
  // `void` discards the new length that `push` returns, so the mock returns nothing.
  execAction.mockImplementation((type, data) => void steps.push(`${type} ${data?.link}`))
  // The classes prop is taken as it is, while subClass and icon each get the prefix 'but_'.
  expect(button.classes()).toEqual(['genWhiteBlue', 'but_big', 'but_accedi'])

  await button.trigger('click')
  const page = `${ZEVO_CONFIGURATIONS.hostResource}a.html`
  // One list for all three receivers proves their order. The last entry also shows that the host
  // placeholder in `target` was filled in and handed over as `link`.
  expect(steps).toEqual(['emitter', 'tracking Accedi', `OPEN-LINK-EXT ${page}`])
})

it('runs the action of a button whose press cannot be tracked', async () => {
  // The throwing handler leaves two messages, Vue's own warning and the button's error; both are
  // announced here as expected. The action must still run once.
  expectConsole('warn', /Unhandled error/)
  expectConsole('error', /Failed to track in button/)
  const onTracking = () => {
    throw new Error('no tracking')
  }
  const action = { type: 'OPEN-COMPONENT', url: '@archive@' }
  await mount(Button, { props: { action, onTracking } }).trigger('click')
  expect(execAction).toHaveBeenCalledOnce()
})

// An href wins over the action type: the element is an anchor, and the host hears no 'emitter'
// event.
it('is a plain link with an href', async () => {
  const link = mount(Button, { props: { action: { href: 'tel:0', type: 'OPEN-SECTION' } } })
  link.element.addEventListener('click', (event: Event) => event.preventDefault()) // nobody is called
  await link.trigger('click')
  expect([link.element.tagName, link.attributes('target')]).toEqual(['A', '_blank'])
  expect(link.emitted('emitter')).toBeUndefined()
})

it('orders the footer links, and offers the privacy preferences on the home screen only', () => {
  // The positions arrive as 2, 0, 1, so the expected order can only come from sorting.
  const entries = [2, 0, 1].map((position) => ({ title: `link ${position}`, position }))
  // Sorting a frozen array in place throws, so the component has to sort a copy.
  const contents = Object.freeze(entries) // the configuration is everyone's
  // The current route is provided directly, with just its name, so no router is needed.
  const titles = (screen: string, oneTrustStarted: boolean) =>
    mount(FooterLinks, {
      props: {
        remoteConfig: { NIVARRA_CONFIGURATION: { links: { contents } } },
        sectionConfigKey: 'NIVARRA_CONFIGURATION',
        name: 'links',
        oneTrustStarted,
      },
      global: { provide: { [routeLocationKey as symbol]: { name: screen } } },
    })
      .findAll('button')
      .map((link) => link.text())

  const links = ['link 0', 'link 1', 'link 2']
  expect(titles('home', true)).toEqual([...links, 'Gestione preferenze privacy'])
  expect(titles('home', false)).toEqual(links)
  expect(titles('newsinfo', true)).toEqual(links)
})

// A title always heads the box, and a subtitle always keeps the logo out. In the second row the
// empty title leaves no heading at all: the logo stops the subtitle from standing in, and the
// subtitle stops the logo from showing.
it.each([
  [{ title: 'T', subTitle: 'S', logo: 'l' }, 'T', false],
  [{ title: '', subTitle: 'S', logo: 'l' }, null, false],
  [{ subTitle: 'S' }, 'S', false],
  [{ logo: 'l' }, null, true],
])('heads an info box with %o', (subItem, heading, hasLogo) => {
  const box = mount(InfoBox, { props: { subItem } })
  expect(box.find('h2').exists() ? box.get('h2').text() : null).toBe(heading)
  expect(box.find('img').exists()).toBe(hasLogo)
})

it('asks for the tutorial, and keeps the buttons of a round box with its texts', async () => {
  const buttons = [{ title: 'Apri', action: { type: 'open-tutorial' } }]
  const round = mount(InfoBoxRound, { props: { subItem: { title: 'T', buttons } } })
  // With a title alone the round box shows no button, although one is configured; the description
  // set next brings it out.
  expect(round.find('button').exists()).toBe(false)
  await round.setProps({ subItem: { description: 'D', buttons } })
  await round.get('button').trigger('click')
  // The action type contains 'tutorial', so the press reaches the host as an event.
  expect(round.emitted('handleTutorial')).toHaveLength(1)
})

it('runs an all-tappable card once, from anywhere', async () => {
  const track = vi.spyOn(BUS, 'emit')
  const trackingData = { type: 't', name: 'n' }
  const onTap = { action: { type: 'OPEN-SECTION', target: '{hostResource}a' }, trackingData }
  const card = mount(InfoCardBox, { props: { subItem: { title: 'T', onTap, allTappable: true } } })
  // An all-tappable card has two buttons, the arrow and one for the whole card. The arrow is
  // inert, which leaves a single way to press.
  const [arrow, whole] = card.findAll('button')
  expect(arrow?.attributes()).toHaveProperty('inert')
  await whole?.trigger('click')
  // Gives a second run that was queued behind the click the chance to be counted.
  await nextTick()
  expect(execAction).toHaveBeenCalledExactlyOnceWith('OPEN-SECTION', {
    type: 'OPEN-SECTION',
    target: `${ZEVO_CONFIGURATIONS.hostResource}a`,
  })
  expect(track).toHaveBeenCalledExactlyOnceWith('APP-TRACKING', 'DYNAMIC:EVENT', trackingData)
  expect(card.emitted('emitter')).toHaveLength(1)

  await card.setProps({ subItem: { title: 'T', onTap } })
  await card.get('button').trigger('click')
  // The counts include the first press: without `allTappable` the arrow runs the action a second
  // time, but no further tracking goes over the bus.
  expect([execAction.mock.calls.length, track.mock.calls.length]).toEqual([2, 1])
})
