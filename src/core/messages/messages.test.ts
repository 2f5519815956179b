/*
 * Checks the message catalogue through its lookup functions. Keys assembled at run time are
 * rebuilt from prefix and ending, since a text search would not find them. The last test writes an
 * info text into the shared `ZEVO_MESSAGES`, where it stays for whatever runs later in this file.
 */
import { expect, it } from 'vitest'
import { findInfoText, findMessage, storeInfoText, ZEVO_MESSAGES, type MessageGroup } from '.'

it('has every message whose key is put together from parts', () => {
  const built: [prefix: string, endings: string[], group?: MessageGroup][] = [
    ['SELEZIONARE_GIOCO_', ['FREQUENT', 'MARBO', 'IMMEDIATE'], 'DIECIEMARBO'],
    ['ERRORE_OVERTIME_DISABILITATO_', ['FREQUENTE', 'MARBO', 'IMMEDIATA'], 'DIECIEMARBO'],
    ['CONFERMA_REGISTRAZIONE_', ['ZEVO', 'SCF', 'KDV', 'MULTI', 'GENERICO']],
    ['CODE', ['1', '2', '3', 'ERR'], 'NEARPDV'],
    ['ERRORE_DGK_SUPERATA_SOGLIA', ['', '_DETTAGLIO_RIVENDITORE'], 'CINQUEEMARBO'],
  ]
  // Gathers the missing keys rather than stopping at the first, so a failure names them all.
  const missing = built.flatMap(([prefix, endings, group]) =>
    endings.map((ending) => prefix + ending).filter((key) => !findMessage(key, group)),
  )
  expect(missing).toEqual([])
})

it('finds messages alone by a word from outside', () => {
  expect(findMessage('CREDITO_INSUFFICIENTE')?.cod).toBe(203)
  expect(findMessage('CONCORSO_CHIUSO', 'CINQUEEMARBO')?.titolo).toBe('Ops!')
  for (const word of ['MARBO', 'INFO', 'constructor', '__proto__', 'UNKNOWN', null, 7]) {
    expect(findMessage(word), String(word)).toBeUndefined()
  }
})

it('reaches an embedded page whole, with the info texts that a game added', () => {
  storeInfoText('MARBO', 'INFO_PROMO', { titolo: 'Promo', desc: 'Testo remoto' })

  expect(findInfoText('MARBO', 'INFO_PROMO')?.desc).toBe('Testo remoto')
  // Serialising loses functions and turns dates into texts, so such a member would fail here.
  expect(JSON.parse(JSON.stringify(ZEVO_MESSAGES))).toEqual(ZEVO_MESSAGES)
  expect(ZEVO_MESSAGES.INFO.MARBO).toHaveProperty('INFO_PROMO')
})
