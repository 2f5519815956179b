/*
 * Mounts the footer over a stubbed fetch and checks its text, links, logos and its absence after a
 * failed load. The helper wraps the given content as the file does and waits until it has been
 * read.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { expectConsole } from '@/testing/expectConsole'
import { stubService } from '@/testing/stubService'
import Footer from './Footer.vue'

async function show(content: unknown) {
  vi.stubGlobal('fetch', () => Promise.resolve(new Response(JSON.stringify({ content }))))
  const footer = mount(Footer)
  await flushPromises()
  return footer
}

const action = { type: 'OPEN-LINK-EXT', target: 'www.example.test/gioco' }

afterEach(() => vi.unstubAllGlobals())

// A missing second placeholder puts the second link at the end. Without the first one the text is
// dropped altogether, and just the two links remain.
it.each([
  [
    'Leggi $link$ oppure$secondLink$per i dettagli.',
    'Leggi LINK oppure questa pagina per i dettagli.',
  ],
  ['Leggi $link$ tutto', 'Leggi LINK tutto questa pagina'],
  ['Senza collegamenti', 'LINK questa pagina'],
])('puts the links into "%s"', async (microcopy, shown) => {
  const footer = await show({ title: 'Titolo', microcopy, action, secondAction: action })
  const text = footer.get('p').element.textContent!.replace(/\s+/g, ' ').trim()
  // The first link shows its target as its label, so LINK is replaced by that address.
  expect(text).toBe(shown.replace('LINK', action.target))
})

it('opens links and logos as configured', async () => {
  const execAction = vi.fn()
  stubService('ActionsService', { execAction })
  const section = { type: 'OPEN-SECTION', target: 'verify' }
  const footer = await show({
    microcopy: '',
    action,
    secondAction: { type: 'ALTRO', target: 'x' },
    logos: [{ url: 'https://host/img/logo.png', action: section }],
  })
  for (const link of footer.findAll('a')) await link.trigger('click')
  expect(execAction.mock.calls).toEqual([
    ['OPEN-LINK-EXT', { link: 'https://www.example.test/gioco', target: 'external' }],
    ['OPEN-SECTION', section],
  ])
})

it('leaves out the logos that have no picture', async () => {
  const urls = [null, undefined, '', 'https://host/img/logo.png']
  const footer = await show({ logos: urls.map((url) => ({ url, action })) })
  // The one logo left takes its alternative text from its file name.
  expect(footer.findAll('img').map((logo) => logo.attributes('alt'))).toEqual(['logo'])
})

it('takes no room when its file cannot be read', async () => {
  expectConsole('warn', /footerConfig/)
  vi.stubGlobal('fetch', () => Promise.reject(new Error('offline')))
  const footer = mount(Footer)
  await flushPromises()
  expect(footer.find('footer').exists()).toBe(false)
})
