import { isActionType } from '@/core/constants'
import { fillHosts } from '@/core/configuration/hostPlaceholders'
import { fetchDocument } from '@/core/http/fetchDocument'
import { isRecord } from '@/core/isRecord'
import { settledWithin } from '@/core/settledWithin'
import type { CameraScreenModel } from '@/platform'
import { runAfterUpdate } from '@/services/navigation/configuredActions'
import { linkQuery } from '@/services/navigation/linkQuery'

/** The texts, and the actions behind the buttons, that the operator wants on a camera's screen. */
export type CameraDocument = Record<string, unknown>

/** A place in the document, which is the same in the model. */
export type CameraField = {
  [Group in keyof CameraScreenModel]-?: readonly [
    Group,
    keyof NonNullable<CameraScreenModel[Group]> & string,
  ]
}[keyof CameraScreenModel]

/** A shop often has hardly any signal, and the camera can do without its texts. */
const PATIENCE_MS = 4_000

/** Undefined when it does not come in time. */
export async function loadCameraDocument(address: string): Promise<CameraDocument | undefined> {
  let document: unknown
  const load = async () => {
    document = await fetchDocument(address)
  }
  await settledWithin(PATIENCE_MS, load())
  return isRecord(document) ? fillHosts(document) : undefined
}

/** Copies field by field, up to the first whose group is missing: false. The rest stays as it is. */
export function copyCameraFields(
  document: CameraDocument | undefined,
  model: CameraScreenModel,
  fields: readonly CameraField[],
): boolean {
  for (const [group, name] of fields) {
    const members = document?.[group]
    if (!isRecord(members)) return false
    const value = members[name]
    const isPlain = typeof value === 'string' || typeof value === 'boolean'
    Object.assign(model[group] ?? {}, { [name]: isPlain ? value : undefined })
  }
  return true
}

/**
 * Runs the action that a group of the document names. A section needs a key, the others a link.
 * The values may be what the camera has read, and so whatever somebody has printed.
 */
export function runCameraAction(group: unknown, values?: Record<string, string>): void {
  if (!isRecord(group) || !isActionType(group.type) || typeof group.target !== 'string') return
  const { type, target } = group
  runAfterUpdate(type, { target, link: target, ...(values && { query: linkQuery(type, values) }) })
}
