import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { CLIENT, type Retailer } from '@/core/store'
import { logFailure } from './accountLog'
import type { LoginForm } from './accountState'
import { findRetailer, readStoredRetailer } from './retailerRecord'
import { storageUtils } from './storageUtils'

// The names of both keys stand in the configuration table, as other scripts read them there.
const { nameCurrentRetailerStore: PLAIN_KEY, nameCurrentRetailerStoreV4: KEY } = ZEVO_CONFIGURATIONS

export function hasStoredRetailer(): boolean {
  return Boolean(localStorage.getItem(KEY))
}

/** Earlier versions stored the retailer in the clear, with the user name in it. */
export async function migrateRememberedRetailer(): Promise<void> {
  const text = localStorage.getItem(PLAIN_KEY)
  if (!text) return
  try {
    const retailer = readStoredRetailer(text)
    if (retailer._nu) retailer._nu = await storageUtils('encrypt', retailer._nu)
    await store(retailer)
    localStorage.removeItem(PLAIN_KEY)
    console.warn('[auth] migration localStorage complete')
  } catch (error) {
    logFailure('migrateRememberedRetailer', error)
  }
}

/** Makes the remembered retailer the current one. */
export async function restoreRememberedRetailer(): Promise<void> {
  const retailer = await readRemembered()
  if (!retailer || CLIENT.currentRetailer) return // a slow safe loses against the player's choice
  CLIENT.currentRetailer = retailer
  CLIENT.defaultRetailer = CLIENT.currentRetailer
  CLIENT.defaultActive = true
  CLIENT.lastDefaultIdRetailer = retailer.codice
  CLIENT.lastSavedUsername = retailer._nu ?? ''
}

export async function restoreDefaultRetailer(): Promise<void> {
  const retailer = await readRemembered()
  if (retailer) CLIENT.defaultRetailer = retailer
}

/** The stored record takes over what the new list says of its retailer. */
export async function updateCurrentRetailerSaved(): Promise<void> {
  const stored = await readRemembered()
  const listed = stored && findRetailer(CLIENT.retailers, stored.codice)
  if (!listed || !stored._nu) return
  try {
    await store({ ...listed, _nu: stored._nu })
  } catch (error) {
    logFailure('updateCurrentRetailerSaved', error)
  }
}

/** Keeps the retailer and the user name for the next login, or forgets them. */
export async function rememberRetailer({ username, remember }: LoginForm): Promise<void> {
  const retailer = CLIENT.currentRetailer
  if (!remember || !retailer || !username) {
    forgetRetailer()
    localStorage.removeItem(KEY)
    return
  }
  try {
    const encryptedName = await storageUtils('encrypt', username)
    retailer._nu = encryptedName
    CLIENT.lastSavedUsername = encryptedName
    CLIENT.lastDefaultIdRetailer = retailer.codice
    CLIENT.defaultActive = true
    CLIENT.defaultRetailer = retailer
    await store(retailer)
  } catch (error) {
    logFailure('rememberRetailer', error)
  }
}

/** In memory alone: the stored record stays until the next login decides. */
export function forgetRetailer(): void {
  CLIENT.defaultActive = false
  CLIENT.defaultRetailer = null
  CLIENT.lastDefaultIdRetailer = ''
  CLIENT.lastSavedUsername = ''
}

async function readRemembered(): Promise<Retailer | null> {
  const text = localStorage.getItem(KEY)
  if (!text) return null
  try {
    return readStoredRetailer(await storageUtils('decrypt', text))
  } catch (error) {
    logFailure('remembered retailer', error)
    return null
  }
}

async function store(retailer: Retailer): Promise<void> {
  localStorage.setItem(KEY, await storageUtils('encrypt', JSON.stringify(retailer)))
}
