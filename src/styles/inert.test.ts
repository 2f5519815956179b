// @vitest-environment node
import { readdirSync, readFileSync } from 'node:fs'
import { expect, it } from 'vitest'
import { INERT } from '@/core/focus/inertPage'

// Cuts the shared INERT selector out of each file and then looks for a remaining [inert, since a
// bare [inert] matches by presence, whatever the value. Quotes are made equal first, so that INERT
// is found in either style.
it('takes nothing for inert that an old web view has marked inert="false"', () => {
  const found = readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter((file) => /(?<!\.test)\.(css|vue|ts)$/.test(file))
    .filter((file) =>
      readFileSync(`src/${file}`, 'utf8')
        .replaceAll("'", '"')
        .replaceAll(INERT, '')
        .includes('[inert'),
    )
  expect(found).toEqual([])
})
