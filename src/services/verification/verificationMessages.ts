import { isRecord } from '@/core/isRecord'
import { readText } from '@/core/readText'
import type { VerifyMessageEntry } from './receipt/receiptAnswer'

/**
 * The operator's message file: by game and then by result code. `cmsMessages` are the texts of the
 * verification's configuration.
 */
export type VerificationMessages = Readonly<Record<string, unknown>>

/** Own keys only: the code comes from outside. */
export function findVerifyMessage(
  messages: VerificationMessages | undefined,
  gameKey: string,
  code: unknown,
): VerifyMessageEntry | undefined {
  const entry = ownMember(ownMember(messages, gameKey), code)
  if (!isRecord(entry)) return undefined
  const { testoGrande, testoPiccolo, icon, esitoKey, link } = entry
  return {
    testoGrande: readText(testoGrande),
    testoPiccolo: readText(testoPiccolo),
    icon: readText(icon),
    ...(typeof esitoKey === 'string' && { esitoKey }),
    ...(link !== undefined && { link }),
  }
}

function ownMember(record: unknown, key: unknown): unknown {
  if (typeof key !== 'string' && typeof key !== 'number') return undefined
  return isRecord(record) && Object.hasOwn(record, key) ? record[key] : undefined
}
