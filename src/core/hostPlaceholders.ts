import { ZEVO_CONFIGURATIONS } from './configurations'

/**
 * Replaces a placeholder in every text of a record. The value goes in as a part of JSON text, so
 * that a quote in it cannot break the record.
 */
export function PARSE_JSON_REPLACE<Value>(
  record: Value,
  placeholder: string,
  value: string,
): Value {
  const escaped = JSON.stringify(value).slice(1, -1)
  return JSON.parse(JSON.stringify(record).replaceAll(placeholder, () => escaped)) as Value
}

/** Puts the two hosts into a document of the resource host. */
export function fillHosts<Value>(document: Value): Value {
  const { hostResource, hostService } = ZEVO_CONFIGURATIONS
  const withResource = PARSE_JSON_REPLACE(document, '{hostResource}', hostResource)
  return PARSE_JSON_REPLACE(withResource, '{hostService}', hostService)
}
