import { ZEVO_CONFIGURATIONS } from './configurations'

/** Replaces a placeholder in every text of a record. */
export function PARSE_JSON_REPLACE<Value>(
  record: Value,
  placeholder: string,
  value: string,
): Value {
  return fillPlaceholders(record, { [placeholder]: value })
}

/** Puts the two hosts into a document of the resource host. */
export function fillHosts<Value>(document: Value): Value {
  const { hostResource, hostService } = ZEVO_CONFIGURATIONS
  return fillPlaceholders(document, {
    '{hostResource}': hostResource,
    '{hostService}': hostService,
  })
}

/** A value goes in as a part of JSON text, so that a quote in it cannot break the record. */
function fillPlaceholders<Value>(record: Value, values: Record<string, string>): Value {
  let text = JSON.stringify(record)
  for (const [placeholder, value] of Object.entries(values)) {
    text = text.replaceAll(placeholder, () => JSON.stringify(value).slice(1, -1))
  }
  return JSON.parse(text) as Value
}
