/**
 * Draws letters into an SVG and returns it as text.
 */
const WIDTH = 180
const HEIGHT = 60

/** The letters, each turned a little, as a data address. */
export function captchaPicture(letters: string): string {
  // Four letters stand at 36, 72, 108 and 144, leaving margins.
  const step = WIDTH / (letters.length + 1)
  const drawn = [...letters].map((letter, index) => {
    const x = step * (index + 1)
    // Turns range from -20 to 20 degrees: "A" gives 455 % 41 - 20 = -16.
    const turn = ((letter.charCodeAt(0) * 7) % 41) - 20
    return `<text x="${x}" y="43" transform="rotate(${turn} ${x} 32)">${letter}</text>`
  })
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}">
<rect width="${WIDTH}" height="${HEIGHT}" fill="#f4e9d9"/>
<path d="M0 40q45-34 90-8t90-14" fill="none" stroke="#fb7e17" stroke-width="2"/>
<g fill="#0b1f3f" font-family="Georgia, serif" font-size="34" text-anchor="middle">${drawn.join('')}</g>
</svg>`
  // Unencoded, the "#" of a colour would end the data.
  return `data:image/svg+xml,${encodeURIComponent(picture)}`
}
