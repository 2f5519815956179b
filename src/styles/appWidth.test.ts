// @vitest-environment node
import { readdirSync, readFileSync } from 'node:fs'
import { expect, it } from 'vitest'

const COLUMN_PX = 430
/**
 * Finds sizes such as 100vw, 50dvw or 10vmin, and the two ways in which a script reads the
 * window's width. Heights in vh pass.
 */
const WINDOW_WIDTH = /\d+[dls]?v(w|min|max)\b|\binnerWidth\b|documentElement\.clientWidth/g

/** A query for a width above the column's holds for the window too, unless it names the pointer. */
function asksBeyondColumn(query: string) {
  // A query for min-width: 600px gives [600], which is above 430 and gets reported; one for 400px
  // passes. Without a px value the maximum is -Infinity, so it passes too.
  const widths = [...query.matchAll(/(\d+)px/g)].map(([, px]) => Number(px))
  return query.includes('width') && !query.includes('pointer') && Math.max(...widths) > COLUMN_PX
}

it("takes every size from --app-width: on a computer the window's width is not the app's", () => {
  const found = readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter((file) => /(?<!\.test)\.(css|vue|ts)$/.test(file))
    .flatMap((file) => {
      const text = readFileSync(`src/${file}`, 'utf8')
      const queries = text.match(/(@media|matchMedia).*/g) ?? []
      const uses = [...(text.match(WINDOW_WIDTH) ?? []), ...queries.filter(asksBeyondColumn)]
      return uses.map((use) => `${file.replaceAll('\\', '/')}: ${use}`)
    })

  // The only uses allowed: one more fails the test, and so does one less.
  expect(found.sort()).toEqual(['dev/kit.ts: innerWidth', 'styles/tokens.css: 100vw'])
})
