import { isRecord } from '@/core/isRecord'
import { PlatformError } from './PlatformError'
import { askPlugin } from './plugins'

export interface StoredAccount {
  userName: string
  password: string
  /** The retailer's `codice`. */
  operatorId: string
  loginType: string
}

/** The device's safe for accounts and texts. In a browser every operation fails. */
export const credentials = {
  async encryptData(text: string): Promise<string> {
    return readText(
      await askPlugin('CredentialsStorage', (plugin, ...callbacks) =>
        plugin.encryptData(...callbacks, text),
      ),
    )
  },

  async decryptData(text: string): Promise<string> {
    return readText(
      await askPlugin('CredentialsStorage', (plugin, ...callbacks) =>
        plugin.decryptData(...callbacks, text),
      ),
    )
  },

  /** "finger", "faceid" or "biometric". */
  async supportedBiometricFeatures(): Promise<string> {
    return readText(
      await askPlugin('CredentialsStorage', (plugin, ...callbacks) =>
        plugin.supportedBiometricFeatures(...callbacks),
      ),
    )
  },

  async readAllCredentials(): Promise<StoredAccount[]> {
    const answer = await askPlugin('CredentialsStorage', (plugin, ...callbacks) =>
      plugin.readAllCredentials(...callbacks),
    )
    const accounts = parse(answer)
    if (!Array.isArray(accounts)) throw unreadable()
    return accounts.map(readAccount)
  },

  /** Runs the device's biometric check first; fails when the player cancels it. */
  async readCredentials(account: Pick<StoredAccount, 'operatorId' | 'userName'>) {
    const answer = await askPlugin('CredentialsStorage', (plugin, ...callbacks) =>
      plugin.readCredentials(...callbacks, account),
    )
    return readAccount(parse(answer))
  },

  /** Replaces the account of the same retailer and user name. Answers the safe's own word. */
  async saveCredentials(account: StoredAccount): Promise<string> {
    const answer = await askPlugin('CredentialsStorage', (plugin, ...callbacks) =>
      plugin.saveCredentials(...callbacks, account),
    )
    return typeof answer === 'string' ? answer : ''
  },
}

function readText(answer: unknown): string {
  if (typeof answer !== 'string') throw unreadable()
  return answer
}

function parse(answer: unknown): unknown {
  try {
    return JSON.parse(readText(answer))
  } catch {
    throw unreadable() // the parser's own error would quote the text, a password perhaps
  }
}

function readAccount(account: unknown): StoredAccount {
  if (!isRecord(account)) throw unreadable()
  const { userName, password, operatorId, loginType } = account
  return {
    userName: String(userName ?? ''),
    password: String(password ?? ''),
    operatorId: String(operatorId ?? ''),
    loginType: String(loginType ?? ''),
  }
}

function unreadable(): PlatformError {
  return new PlatformError('CredentialsStorage', 'refused', 'unreadable answer')
}
