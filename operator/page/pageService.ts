/*
 * Registers the routes of the operator's page: the page itself, built anew from the current state
 * for each request, and the files that it loads.
 */
import { fileURLToPath } from 'node:url'
import { html, redirect, text } from '../answers'
import { fileAnswer } from '../fileAnswer'
import type { Operator } from '../Operator'
import { operatorPage } from './operatorPage'

const SITE = fileURLToPath(new URL('./site', import.meta.url))

/** The page from which people steer the operator. */
export function pageService(operator: Operator) {
  // The slash matters: the script asks for relative addresses such as "requests", which lead to
  // /operator/requests only from a page at "/operator/".
  operator.answer('GET', '/operator', () => redirect('/operator/'))
  // Accounts without a password are not listed.
  operator.answer('GET', '/operator/', () =>
    html(
      operatorPage({
        now: operator.clock.now(),
        accounts: operator.accounts.list().filter(({ password }) => password),
        documentNames: operator.resources.documentNames(),
        partnerOrigin: operator.partnerOrigin,
      }),
    ),
  )
  operator.answer(
    'GET',
    '/operator/page/:name',
    async ({ params: { name } }) =>
      (await fileAnswer(SITE, `/${name}`)) ?? text(`There is no ${name}`, 404),
  )
}
