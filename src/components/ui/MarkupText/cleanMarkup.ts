import { shallowRef } from 'vue'
import { logInfo } from '@/core/Logger'

const FORMATTING_TAGS = 'b strong i em u s small sub sup span br p div ul ol li'.split(' ')

/** Tags that can do no harm as they stand: bare formatting, and a link with only a web address. */
const PLAIN_TAG = new RegExp(
  `^<(/?(${FORMATTING_TAGS.join('|')}|a) ?/?|a href="https?://[^"\\s]*"( target="_(self|blank)")?)>$`,
  'i',
)
/** Takes in every "<" of a text: with what is no text to read, with its tag, or alone. */
const TAG = /<(script|style)\b[^]*?<\/\1>|<[a-z/!][^<>]*>|</gi

const sanitize = shallowRef<(markup: string) => string>()

/**
 * Answers at once, since a message cannot wait for a file. Plain tags, as our own texts have them,
 * need no library. Any other tag is left out until the library has come and judged it, and for good
 * when it doesn't come; a `computed` follows by itself.
 */
export function cleanMarkup(markup: string): string {
  const plain = markup.replace(TAG, (tag) => {
    if (PLAIN_TAG.test(tag)) return tag
    return tag === '<' ? '&lt;' : ''
  })
  if (plain === markup) return markup
  if (sanitize.value) return sanitize.value(markup)
  loadLibrary().catch((error: unknown) => logInfo('[markup]', String(error)))
  return plain
}

async function loadLibrary(): Promise<void> {
  const { default: library } = await import('dompurify')
  if (!library.isSupported) return // it would hand every text back as it came
  sanitize.value ??= (markup) =>
    library.sanitize(markup, {
      ALLOWED_TAGS: [...FORMATTING_TAGS, 'a'],
      ALLOWED_ATTR: ['href'],
      ALLOWED_URI_REGEXP: /^(https?:\/\/|tel:|mailto:)/i,
      ALLOW_ARIA_ATTR: false,
      ALLOW_DATA_ATTR: false,
    })
}
