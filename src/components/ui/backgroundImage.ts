/** A style for a picture from outside: quoted, so that no character of its address ends the value. */
export function backgroundImage(address: string | undefined) {
  return address ? { backgroundImage: `url(${JSON.stringify(address)})` } : undefined
}
