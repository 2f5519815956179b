/*
 * Draws a ticket as an SVG string, with no randomness: the same index gives the same picture. The
 * colours repeat after four tickets.
 */
import { readFileSync } from 'node:fs'

const LOGO = readFileSync(
  new URL('files/info/assets/img/nivarra/logo.svg', import.meta.url),
  'utf8',
)

const COLOURS = [
  ['#ffd400', '#0b1f40'],
  ['#004896', '#ffffff'],
  ['#ff7f17', '#0b1f40'],
  ['#64c3d9', '#0b1f40'],
] as const

/** The front of a lottery ticket: houses of the square under the winter's moon. */
export function lotteryPicture(index: number): string {
  const [ground, ink] = COLOURS[index % COLOURS.length] ?? COLOURS[0]
  const houses = [40, 150, 260, 370, 480]
    .map((x, place) => {
      // Heights run from 120 to 189: for index 1 the third house gets 120 + (74 + 23) % 70 = 147,
      // so its walls start at 213.
      const height = 120 + ((place * 37 + index * 23) % 70)
      const top = 360 - height
      return `<path d="M${x} 360V${top}l45-34 45 34v${height}z"/>`
    })
    .join('')
  const logo = LOGO.replace('<svg ', '<svg x="40" y="36" width="248" height="60" ').replace(
    /fill="[^"]*"/g,
    `fill="${ink}"`,
  )
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 640 360">
<rect width="640" height="360" fill="${ground}"/>
<g fill="${ink}"><circle cx="560" cy="68" r="34"/>${houses}</g>
${logo}
</svg>`
}
