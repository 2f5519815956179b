/** Undefined for what is no page's address. */
export function originOf(address: string | null | undefined): string | undefined {
  if (!address) return undefined
  try {
    const { protocol, origin } = new URL(address, location.href)
    return protocol.startsWith('http') ? origin : undefined
  } catch {
    return undefined // a page that cannot be loaded says nothing either
  }
}
