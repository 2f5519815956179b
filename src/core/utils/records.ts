/** A deep copy through JSON text: functions and absent values are dropped, dates become texts. */
export function cloneJSObject<T>(record: T): T {
  return JSON.parse(JSON.stringify(record)) as T
}

/** Deletes every member that is null, to any depth, in the record itself. */
export function removeNullPropertiesFromObj<T extends object>(record: T): T {
  for (const [name, value] of Object.entries(record)) {
    if (value === null) Reflect.deleteProperty(record, name)
    else if (typeof value === 'object') removeNullPropertiesFromObj(value as object)
  }
  return record
}
