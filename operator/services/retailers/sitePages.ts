/*
 * Serves the web pages behind the app: the retailer's pages, the card top-up, the PDF receipts and
 * the captcha. A page finds its account from a token in the address, and the top-up page hands a
 * new one-shot token to its form, which the top-up handler redeems before it credits the money.
 */
import { randomUUID } from 'node:crypto'
import { Answer, html, redirect, text } from '../../answers'
import type { Operator } from '../../Operator'
import { captchaPage, receiptPdf, retailerPage, topUpForm } from '../../resources/retailerPages'
import { answerForRetailers } from './answerForRetailers'

/** The pages of the retailers' sites, which the app opens signed in, and the captcha page. */
export function sitePages(operator: Operator) {
  const { accounts } = operator

  answerForRetailers(operator, 'GET', '/pagine/:page', ({ params, query }, retailer) => {
    const { token = '', conto } = query
    const path = params.page ?? ''
    // The token is tried as a one-shot token first, then as a session token together with the
    // account number.
    const account = accounts.useOneShotToken(token) ?? accounts.session(token, conto)?.account
    const canTopUp = account && path === 'ricarica'
    // The form needs a token of its own, since the top-up takes one-shot tokens and not session
    // tokens.
    const content = canTopUp ? topUpForm(accounts.createOneShotToken(account)) : ''
    return html(retailerPage(retailer, path, account, content))
  })

  answerForRetailers(operator, 'POST', '/ricarica', ({ fields }, retailer) => {
    const account = accounts.useOneShotToken(String(fields.token))
    // The text 20 becomes 2000 cents; text that isn't a number becomes NaN, which is not among the
    // accepted amounts.
    const amountCents = Number(fields.euro) * 100
    if (!account || ![1000, 2000, 5000].includes(amountCents))
      return text('Ricarica rifiutata', 403)
    // The money goes to the first platform, in the retailer's order, on which the account is
    // registered.
    const platform = retailer.platforms.find((one) => account.isRegisteredOn(one))
    if (!platform) return text('Conto non registrato', 403)
    account.credit(platform, amountCents)
    const title = 'Ricarica con carta'
    // Crediting and recording are separate steps: without this one the balance would rise with no
    // movement to explain it.
    account.addMovement({ at: operator.clock.now(), type: 'RICARICA', title, amountCents })
    const thanks = `<p>Hai ricaricato ${fields.euro} €. Torna all’app e aggiorna il saldo.</p>`
    return html(retailerPage(retailer, 'ricarica', account, thanks))
  })

  answerForRetailers(operator, 'GET', '/ricevute/:name.pdf', ({ params }, { name }) => {
    const id = params.name?.replace(/\D/g, '')
    return new Answer(200, 'application/pdf', receiptPdf(`${name} - Ricevuta ${id}`))
  })

  // A function, so that each page served carries a new token.
  const captchaToken = () => ({ token: `gra-${randomUUID()}` })
  operator.answer('GET', '/gra/index.html', () => html(captchaPage(captchaToken())))
  // other ways in which a captcha can end; `graRemoteIframeUrlConfig` names the page
  operator.answer('GET', '/gra/no-token.html', () => html(captchaPage({})))
  operator.answer('GET', '/gra/silent.html', () => html(captchaPage(undefined)))
  // Leads to the same page on the partner's origin, which the last route answers.
  operator.answer('GET', '/gra/elsewhere.html', () =>
    redirect(`${operator.partnerOrigin}/gra/index.html`),
  )
  operator.answerPartner('GET', '/gra/index.html', () => html(captchaPage(captchaToken())))
}
