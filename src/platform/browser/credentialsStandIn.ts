/*
 * Stores sample accounts as one JSON list in `localStorage`, and marks encoded text with a prefix
 * so that `decrypt` can tell its own work. Operator and user name together identify an account.
 */
import { isRecord } from '@/core/isRecord'
import type { StoredAccount } from '../credentials'

const STORAGE_KEY = 'brivanaDevice.credentials'
const MARK = 'sealed:'

/** Keeps its accounts across page loads. They are samples, so Base64 stands in for encryption. */
export const credentialsStandIn = {
  // `btoa` throws on characters beyond Latin-1, so the text is percent-encoded first: "€" becomes
  // "%E2%82%AC". `decrypt` undoes the two steps in reverse.
  encrypt: (text: string) => MARK + btoa(encodeURIComponent(text)),

  decrypt(text: string): string {
    if (!text.startsWith(MARK)) throw new Error('not encrypted here')
    return decodeURIComponent(atob(text.slice(MARK.length)))
  },

  readAll: () => localStorage.getItem(STORAGE_KEY) ?? '[]',

  read(wanted: unknown): string {
    const account = accounts().find((one) => isSame(one, wanted))
    if (!account) throw new Error('no such account')
    return JSON.stringify(account)
  },

  save(account: unknown): string {
    // Saving a known account replaces it and moves it to the end of the list, so no pair occurs
    // twice through here.
    const others = accounts().filter((one) => !isSame(one, account))
    localStorage.setItem(STORAGE_KEY, JSON.stringify([...others, account]))
    return 'OK'
  },
}

function accounts(): StoredAccount[] {
  return JSON.parse(credentialsStandIn.readAll()) as StoredAccount[]
}

function isSame(account: StoredAccount, other: unknown): boolean {
  return (
    isRecord(other) &&
    account.operatorId === other.operatorId &&
    account.userName === other.userName
  )
}
