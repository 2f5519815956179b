/*
 * Hands out captchas for receipts and turns a solved one into a signed promotion code. getCaptcha
 * stores the letters under a random value, verificaCaptcha looks them up by that value and, when
 * they match, answers with a code and its signature. The partner's entry page later recomputes the
 * signature from the code in its address, so issued codes are not stored.
 */
import { createHash, randomInt, randomUUID } from 'node:crypto'
import { html, OK, text, WRONG_PARAMETERS } from '../answers'
import type { Operator } from '../Operator'
import { captchaPicture } from '../resources/captchaPicture'
import { PROMOTIONS } from '../resources/promo'
import { entryPage, invitationPage } from '../resources/promoPages'

const CONTEXT = /^VERIFICA_VINCITA_(QRCODE|BARCODE)_[BDK]$/
const ALPHABET = 'ABCDEFHKLMNPRTUVXYZ'
const LIFETIME_MS = 120_000
const PATIENCE = 3

interface Captcha {
  elemento: string
  value: string
  letters: string
  madeAt: number
}

/** The promotion for verified receipts: its document, the captcha, and the partner's two pages. */
export function promotionService(operator: Operator) {
  const open = new Map<string, Captcha>()
  // Counted by receipt, not by captcha, so asking for a new picture does not start the count
  // again.
  const wrongTries = new Map<string, number>()

  operator.serveDocument('info/data/config/promo.json', () => PROMOTIONS)

  operator.answer('POST', '/serviziFE/jsonrest/getCaptcha.json', ({ fields }) => {
    const { elemento, contesto } = fields
    if (typeof elemento !== 'string' || !CONTEXT.test(String(contesto))) return WRONG_PARAMETERS
    const value = randomUUID()
    const letters = Array.from({ length: 5 }, () => ALPHABET[randomInt(ALPHABET.length)]).join('')
    open.set(value, { elemento, value, letters, madeAt: operator.clock.now() })
    return { ...OK, image: captchaPicture(letters), value }
  })

  operator.answer('POST', '/serviziFE/jsonrest/verificaCaptcha.json', ({ fields }) => {
    const { elemento, value, user } = fields
    const captcha = open.get(String(value))
    if (!captcha || captcha.elemento !== elemento) return WRONG_PARAMETERS
    // A captcha exactly 120,000 ms old still counts. An expired one stays in the map, which is why
    // it gets its own message here instead of WRONG_PARAMETERS.
    if (isExpired(captcha)) return { ...OK, messaggio: 'CAPTCHA_SCADUTO' }
    // The alphabet has capitals only, so the player may type in either case.
    if (String(user).toUpperCase() !== captcha.letters) {
      const tries = (wrongTries.get(captcha.elemento) ?? 0) + 1
      wrongTries.set(captcha.elemento, tries)
      return { ...OK, messaggio: tries > PATIENCE ? 'TROPPI_TENTATIVI' : 'CAPTCHA_ERRATO' }
    }
    // Removing it makes the captcha good for one code only.
    open.delete(captcha.value)
    const codice = captcha.value.slice(0, 8).toUpperCase()
    return { ...OK, promo: { codice, firma: signatureOf(codice) } }
  })

  operator.answer('GET', '/operator/captchas', () =>
    [...open.values()].filter((captcha) => !isExpired(captcha)),
  )

  // A function, so that the origin is read when a page is asked for and not while the service is
  // being set up.
  const resourceHost = () => `${operator.origin}/app/`
  operator.answerPartner('GET', '/promo/', () => html(invitationPage(resourceHost())))
  operator.answerPartner('GET', '/promo/partecipa', ({ query: { codice = '', firma } }) =>
    firma === signatureOf(codice)
      ? html(entryPage(resourceHost(), codice))
      : text('Codice non valido', 403),
  )

  const isExpired = ({ madeAt }: Captcha) => operator.clock.now() - madeAt > LIFETIME_MS
}

const signatureOf = (code: string) =>
  createHash('sha256').update(`promo ${code}`).digest('hex').slice(0, 16)
