/*
 * Checks the favourites in both of their places: `FavoriteList` mounted alone, and the `preferite`
 * panel inside a game. The tests go through the buttons and compare the stored list, the session
 * storage and the events that follow.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { request } from '@/core/http/request'
import { button, DIECI, heard, MARBO, setUpCards, SYSTEM } from '../testing'
import FavoriteList from './FavoriteList.vue'
import preferite from './preferite.vue'

vi.mock('@/core/http/request')
enableAutoUnmount(afterEach)

it('edits the card that was chosen, whatever lies unseen before it', async () => {
  const editedElsewhere = { ...MARBO, idEdit: 1000 }
  // The broken text is not shown, so SYSTEM is the second card on screen but the third in the
  // list. The edit must stamp the stored position.
  const { favorites } = setUpCards(['{broken', editedElsewhere, SYSTEM])
  const opened = heard('OPEN-DEEP-LINK')
  const list = mount(FavoriteList, {
    props: { title: 'Preferite', emptyState: 'Niente' },
    attachTo: document.body,
  })
  const heads = list.findAll('[aria-expanded]')
  const expanded = () => heads.map((head) => head.attributes('aria-expanded'))
  expect(expanded()).toEqual(['true', 'false'])

  await heads[1]!.trigger('click')
  expect(expanded()).toEqual(['false', 'true'])
  await list.get('[aria-label="Altre azioni"]').trigger('click')
  expect(button('Elimina')).toBeUndefined()
  button('Modifica')!.click()

  // The id is not known beforehand; the test demands that the session and the stored card carry
  // the same one.
  const idEdit = Number(sessionStorage.getItem('EDIT_DR_CARD_ID'))
  expect(favorites.slice(1)).toEqual(
    [editedElsewhere, { ...SYSTEM, idEdit }].map((card) => JSON.stringify(card)),
  )
  expect(opened).toEqual([['sistemiIntegraliDorabella']])
})

it('inside a game lists its own cards, with its own Vure, and hands a replay back', async () => {
  const offered = { gongAbilitato: true }
  // The answer offers the Vure in the three draws while the store says it is off. The panel
  // follows the store until the answer arrives, then the answer.
  vi.mocked(request).mockResolvedValue({
    esito: 'OK',
    parametriGiocoPerTipoGiocata: { FREQUENTE: offered, MARBO: offered, IMMEDIATA: offered },
  })
  setUpCards([MARBO, DIECI, SYSTEM]).store.dieciEmarbo.gongStatus = false
  const opened = heard('OPEN-DEEP-LINK')
  const panel = mount(preferite, { props: { context: '10emarbo' }, attachTo: document.body })
  expect(panel.findAll('article')).toHaveLength(1)
  expect(panel.text()).toContain('Vure non è piu giocabile')
  await flushPromises()
  expect(panel.text()).not.toContain('Vure non è piu giocabile')

  button('Gioca')!.click()
  expect(sessionStorage.getItem('REPLAY_DIECIEMARBO')).toBe(JSON.stringify(DIECI))
  // The game is already open, so it gets an event in place of a deep link.
  expect(panel.emitted('rePlayGame')).toEqual([[]])
  expect(opened).toEqual([])

  await panel.get('[aria-label="Altre azioni"]').trigger('click')
  expect(button('Modifica')).toBeUndefined()
  button('Rimuovi dalle preferite')!.click()
  await flushPromises()
  expect(panel.text()).toBe('Nessuna schedina preferita')
})
