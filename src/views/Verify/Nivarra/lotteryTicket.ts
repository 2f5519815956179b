export interface NivarraTicket {
  serie: string
  numero: string
  codice: string
}

/**
 * What the address in a ticket's QR code says of it. The address itself is a stranger's: it is never
 * opened. Undefined for a text that names no ticket, since the services might call that one lost.
 */
export function readTicket(qrCode: string): NivarraTicket | undefined {
  try {
    const { searchParams } = new URL(qrCode)
    const member = (name: string) => searchParams.get(name)?.trim() ?? ''
    const ticket = { serie: member('s'), numero: member('n'), codice: member('tv') }
    return ticket.serie && ticket.numero ? ticket : undefined
  } catch {
    return undefined
  }
}
