/** The shared generator of QR-code images: set its fields, then read the picture. */
export class QrCodeImage {
  value = 'brivana'
  /** Side of the picture in pixels. */
  size = 240
  level: 'L' | 'M' | 'Q' | 'H' = 'M'
  /** Free space around the code, in cells. */
  padding = 0
  foreground = '#000000'

  /** The generator comes with the first picture: most starts of the app show none. */
  async toDataURL(): Promise<string> {
    const { encode } = await import('uqr')
    const { data, size: cells } = encode(this.value, { ecc: this.level, border: this.padding })
    const path = data
      .flatMap((row, y) => row.map((isDark, x) => (isDark ? `M${x} ${y}h1v1h-1z` : '')))
      .join('')
    const picture =
      `<svg xmlns="http://www.w3.org/2000/svg" width="${this.size}" height="${this.size}"` +
      ` viewBox="0 0 ${cells} ${cells}" shape-rendering="crispEdges">` +
      `<path fill="#fff" d="M0 0h${cells}v${cells}H0z"/><path fill="${this.foreground}" d="${path}"/></svg>`
    return `data:image/svg+xml,${encodeURIComponent(picture)}`
  }
}
