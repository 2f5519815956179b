/*
 * Checks cleanMarkup while only its own patterns decide. The mocked library reports itself as
 * unsupported, so no sanitizer is ever installed and each result comes from the plain replacement.
 */
import { expect, it, vi } from 'vitest'
import { ZEVO_MESSAGES } from '@/core/messages'
import { cleanMarkup } from './cleanMarkup'

// What the library makes of a text only a real browser can show.
vi.mock('dompurify', () => ({ default: { isSupported: false, sanitize: (text: string) => text } }))

/**
 * Walks nested tables depth first; a value that is neither text nor an object adds nothing.
 */
function textsOf(table: unknown): string[] {
  if (typeof table === 'string') return [table]
  return typeof table === 'object' && table ? Object.values(table).flatMap(textsOf) : []
}

it('shows every text of the message table whole, without waiting for the library', () => {
  const texts = textsOf(ZEVO_MESSAGES).filter((text) => text.includes('<'))
  // With an empty list the next comparison would pass without checking anything.
  expect(texts).not.toHaveLength(0)
  expect(texts.map(cleanMarkup)).toEqual(texts)
})

it.each([
  ['<b>Ciao</b><img src=x onerror=run()><br/>a te', '<b>Ciao</b><br/>a te'],
  ['<b onclick="run()">Ciao</b><script>run()</script>', 'Ciao</b>'],
  ['<a href="javascript:run()">qui</a>', 'qui</a>'],
  ['<a href="https://x.example.test"onclick="run()">qui', 'qui'],
  ['<<i x>img src=x onerror=run()>', '&lt;img src=x onerror=run()>'],
  ['1 < 2 <img src=x onerror=run() ', '1 &lt; 2 &lt;img src=x onerror=run() '],
])('keeps the words of %s, and nothing that runs, without the library', async (markup, shown) => {
  expect(cleanMarkup(markup)).toBe(shown)
  // The first call has started the import. Once it has settled, the same answer shows that an
  // unsupported library was not put to use: the mock's sanitize would return the markup unchanged.
  await vi.dynamicImportSettled()
  expect(cleanMarkup(markup)).toBe(shown)
})
