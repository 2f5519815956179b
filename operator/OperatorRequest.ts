/** A request as the handlers see it and as the request log keeps it. */
export interface OperatorRequest {
  method: string
  /** As it was asked for, without the query. */
  path: string
  /** Values of the ":name" parts of the registered path. */
  params: Record<string, string>
  query: Record<string, string>
  headers: Record<string, string>
  /** Parsed JSON or form fields; any other body as text; undefined without a body. */
  body: unknown
  /** The fields of the body; empty when the body is no record. */
  fields: Record<string, unknown>
}

export type Handler = (request: OperatorRequest) => unknown
