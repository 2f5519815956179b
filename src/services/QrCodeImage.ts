/** The shared generator of QR-code images: set its fields, then read the picture. */
export class QrCodeImage {
  value = 'brivana'
  /** Side of the picture in pixels. */
  size = 240
  level: 'L' | 'M' | 'Q' | 'H' = 'M'
  /** Free space around the code, in cells. */
  padding = 0
  foreground = '#000000'

  /** Draws the fields as they are now: the next user may set them while this picture is made. */
  async toDataURL(): Promise<string> {
    const { value, size, level, padding, foreground } = this
    const { encode } = await import('uqr') // most starts of the app show no picture
    const { data, size: cells } = encode(value, { ecc: level, border: padding })
    const path = data
      .flatMap((row, y) => row.map((isDark, x) => (isDark ? `M${x} ${y}h1v1h-1z` : '')))
      .join('')
    const picture =
      `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}"` +
      ` viewBox="0 0 ${cells} ${cells}" shape-rendering="crispEdges">` +
      `<path fill="#fff" d="M0 0h${cells}v${cells}H0z"/><path fill="${foreground}" d="${path}"/></svg>`
    return `data:image/svg+xml,${encodeURIComponent(picture)}`
  }
}
