/**
 * What a handler may give back:
 * an `Answer` made by one of the functions below, or plain data, which is sent as JSON.
 */
export class Answer {
  constructor(
    readonly status: number,
    readonly contentType: string,
    readonly body: string | Buffer,
    readonly headers: Record<string, string> = {},
  ) {}
}

export const json = (data: unknown, status = 200, headers?: Record<string, string>) =>
  new Answer(status, 'application/json; charset=utf-8', JSON.stringify(data) ?? 'null', headers)

export const text = (body: string, status = 200) =>
  new Answer(status, 'text/plain; charset=utf-8', body)

export const xml = (body: string, status = 200) =>
  new Answer(status, 'application/xml; charset=utf-8', body)

export const html = (body: string, status = 200) =>
  new Answer(status, 'text/html; charset=utf-8', body)

/** Sends the player's browser on to another address. */
export const redirect = (address: string) =>
  new Answer(302, 'text/plain; charset=utf-8', '', { location: address })

export const toAnswer = (result: unknown): Answer =>
  result instanceof Answer ? result : json(result)

/** What every answer of the game service begins with. */
export const OK = { esito: 'OK', messaggio: null }
export const WRONG_PARAMETERS = { esito: 'KO', messaggio: 'PARAMETRI_MANCANTI' }
