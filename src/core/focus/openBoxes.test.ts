/*
 * Opens and closes boxes on a small page and checks two things after each change: which element
 * has the focus, and which elements lie outside anything inert. The page is rebuilt before every
 * test, but the record of open boxes outlives it, so the boxes have to be closed again afterwards.
 * Assertions come after `change` or `flushPromises`, because the page is brought up to date only
 * once pending promises and mutation records have been handled.
 */
import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it } from 'vitest'
import { focusInPage, openBox } from './openBoxes'

const find = (id: string) => document.getElementById(id)!
const focused = () => document.activeElement?.id
const usable = () => [...document.querySelectorAll('[id]')].filter(isUsable).map(({ id }) => id)
const isUsable = (element: Element) => !element.closest('[inert]')

const closers = new Map<string, () => void>()

/**
 * Closing and opening happen in one go before the wait, so a box that replaces another counts as a
 * single change and the page between them gets no focus.
 */
async function change({ open = [], close = [] }: { open?: string[]; close?: string[] }) {
  for (const id of close) closers.get(id)!()
  for (const id of open) closers.set(id, openBox(find(id)))
  await flushPromises()
}

beforeEach(() => {
  // The stacking is cover 310, message 300, then panel and sheet with 200 each. The panel lies
  // inside the screen, the others beside it.
  document.body.innerHTML = `
    <div style="z-index: 310"><div id="cover" tabindex="-1"></div></div>
    <div style="z-index: 300"><div id="message" tabindex="-1"><input id="code" autofocus></div></div>
    <main id="screen" tabindex="-1">
      <input id="field"><div id="panel" style="z-index: 200" tabindex="-1"></div>
    </main>
    <div style="z-index: 200"><div id="sheet" tabindex="-1"><button id="apply"></button></div></div>`
  find('field').focus()
})
// Ids are never taken out of `closers`, so a box may be closed a second time here, which must do
// no harm.
afterEach(() => change({ close: [...closers.keys()] }))

it('hands the focus along a chain of boxes and back, without the page between them', async () => {
  let returns = 0
  find('field').addEventListener('focus', () => returns++)
  await change({ open: ['cover'] })
  expect([focused(), usable()]).toEqual(['cover', ['cover']])
  await change({ close: ['cover'], open: ['message'] })
  expect([focused(), usable(), returns]).toEqual(['code', ['message', 'code'], 0])
  await change({ close: ['message'] })
  expect([focused(), document.querySelector('[inert]')]).toEqual(['field', null])
})

it.each([
  ['disabled', () => find('field').setAttribute('disabled', '')],
  ['gone', () => find('field').remove()],
])('gives the focus to the screen when its field is %s', async (_state, loseField) => {
  await change({ open: ['message'] })
  loseField()
  await change({ close: ['message'] })
  expect(focused()).toBe('screen')
})

it('serves the box that is drawn on top, whichever came last', async () => {
  await change({ open: ['sheet'] })
  find('apply').focus()
  await change({ open: ['cover'] })
  await change({ open: ['message', 'panel'] })
  expect(usable()).toEqual(['cover'])
  await change({ close: ['cover', 'message'] })
  // Panel and sheet share a z-index. The sheet stands later in the document and wins, although the
  // panel was opened after it.
  expect([focused(), usable()]).toEqual(['apply', ['sheet', 'apply']])
})

it('covers what comes later, and leaves the inertness of a template alone', async () => {
  find('panel').setAttribute('inert', '')
  await change({ open: ['cover'] })
  document.body.insertAdjacentHTML('beforeend', '<button id="late"></button>')
  find('screen').removeAttribute('inert')
  await flushPromises()
  expect(usable()).toEqual(['cover'])

  // The attribute is already there because of the cover, but setting it again still yields a
  // mutation record. That makes it the template's own, so closing the box leaves it in place.
  find('screen').setAttribute('inert', '')
  await change({ close: ['cover'] })
  expect([...document.querySelectorAll('[inert]')].map(({ id }) => id)).toEqual(['screen', 'panel'])
})

it('lets the app go when an open box has left with its screen', async () => {
  await change({ open: ['panel'] })
  expect(usable()).toEqual(['screen', 'panel'])
  // The screen holds the open panel. Once it is inert by other hands, the panel no longer counts
  // as available and the sheet's button is freed.
  find('screen').setAttribute('inert', '')
  await flushPromises()
  expect(usable()).toContain('apply')
})

it('takes the focus out of a closed box, though it has nowhere to go', async () => {
  await change({ open: ['sheet'] })
  find('apply').focus()
  // The field that had the focus before the sheet goes with the screen, and so does the screen as
  // a substitute.
  find('screen').remove()
  await change({ close: ['sheet'] })
  expect(document.activeElement).toBe(document.body)
})

it('gives the focus of a screen to its heading, also when that comes later or is replaced', async () => {
  find('screen').setAttribute('data-screen', '')
  await change({ open: ['cover'] })
  focusInPage(find('screen'))
  await change({ close: ['cover'] })
  expect(focused()).toBe('screen')
  // The inert heading comes first in the document and must be passed over.
  find('field').insertAdjacentHTML('beforebegin', '<h1 id="old" inert></h1><h1 id="title"></h1>')
  await flushPromises()
  expect(focused()).toBe('title')
  find('title').outerHTML = '<h1 id="replaced"></h1>'
  await flushPromises()
  expect(focused()).toBe('replaced')

  // Focus that has moved to the screen by other means ends the search for a heading: neither new
  // content nor a closing box may pull it back there.
  find('screen').focus() // as a tap on an iPhone does
  find('field').insertAdjacentHTML('afterend', '<p></p>')
  await flushPromises()
  expect(focused()).toBe('screen')
  await change({ open: ['cover'] })
  await change({ close: ['cover'] })
  expect(focused()).toBe('screen')

  await change({ open: ['sheet'] })
  // A target inside the open box gets the focus at once; one outside it has to wait until the box
  // closes.
  focusInPage(find('apply'))
  expect(focused()).toBe('apply')
})

it('moves the focus to a new screen only when the box has gone', async () => {
  await change({ open: ['message'] })
  focusInPage(find('screen'))
  expect(focused()).toBe('code')
  await change({ close: ['message'] })
  expect(focused()).toBe('screen')
})
