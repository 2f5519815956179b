/*
 * Mounts the extraction table with a small draw and reads back which rows carry marks and which
 * headings carry symbols. The helper turns each mount into lists of wheel names, and the expected
 * lists follow the rules of isPlayed and hasSymbols in marboDraw.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import type { MarboDraw, MarboPlay, TableContext } from './marboDraw'
import MarboTableExtraction from './MarboTableExtraction.vue'

const wheel = (nome: string, numeriEstratti: number[]) => ({
  nome,
  ruota: nome.toUpperCase(),
  numeriEstratti,
})
/**
 * The number 7 is drawn on all three wheels, so which rows are marked for a play of 7 depends on
 * the wheels alone.
 */
const DRAW: MarboDraw = {
  ruote: [wheel('Bari', [7, 1, 2, 3, 4]), wheel('Roma', [5, 7, 6, 8, 9]), wheel('Nazionale', [7])],
  numeroOro: true,
  dedadudozi: { ruota: 'Roma', simboli: [3, 45] },
}

function table(extraction: MarboDraw | null, from: TableContext, giocata?: MarboPlay) {
  const mounted = mount(MarboTableExtraction, {
    props: { extraction, from, giocata },
    global: { stubs: { LogosTemp: true } },
  })
  const rowsWith = (selector: string) =>
    mounted.findAll('tbody tr').filter((row) => row.find(selector).exists())
  return {
    mounted,
    playedWheels: () => rowsWith('mark').map((row) => row.get('th').text()),
    symbolWheels: () => mounted.findAll('.has-symbols th').map((head) => head.text()),
  }
}

it.each([
  ['the wheels it names', ['BARI'], 'Roma', ['Bari']],
  ['every wheel but the national one', ['TUTTE'], 'Roma', ['Bari', 'Roma']],
  ['the national wheel, when named', ['NAZIONALE'], 'Roma', ['Nazionale']],
  ['all wheels of a draw with symbols for all', ['BARI'], 'TUTTE', ['Bari', 'Roma']],
])('marks the numbers of a play on %s', (_, ruota, ruotaSimboli, expected) => {
  // In the last case the play names only BARI, yet isPlayed also takes TUTTE from the wheel of the
  // symbols, so Roma is marked as well while NAZIONALE stays out.
  const draw = { ...DRAW, dedadudozi: { ruota: ruotaSimboli, simboli: [3] } }
  const { playedWheels } = table(draw, 'verificavincite', { numeri: [7], ruota })
  expect(playedWheels()).toEqual(expected)
})

it('marks the wheel of the symbols by its name, or by its code in a verification', () => {
  // hasSymbols compares exact text: 'ROMA' equals the ruota of the wheel, which counts in a
  // verification, but not its nome 'Roma'.
  const withCode = { ...DRAW, dedadudozi: { ruota: 'ROMA', simboli: [] } }
  expect(table(DRAW, 'homeCard').symbolWheels()).toEqual(['Roma'])
  expect(table(withCode, 'homeCard').symbolWheels()).toEqual([])
  expect(table(withCode, 'verificavincite').symbolWheels()).toEqual(['Roma'])
})

it('draws only what the draw carries', () => {
  expect(table(null, 'archivio').mounted.find('table').exists()).toBe(false)

  const full = table(DRAW, 'archivio').mounted
  expect(full.findAll('td.gold')).toHaveLength(2)
  // symbolsTitle joins the words with a no-break space; an ordinary one would not match.
  expect(full.get('h2').text()).toBe('Ruota di\u00a0Roma')

  const plain = table({ ruote: DRAW.ruote }, 'archivio').mounted
  expect(plain.find('.gold').exists()).toBe(false)
  expect(plain.find('h2').exists()).toBe(false)
})
