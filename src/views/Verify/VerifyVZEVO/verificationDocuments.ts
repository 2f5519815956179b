/*
 * Loads the two documents of the verification and picks from them the banners that its screens
 * show. `loadVerificationDocuments` comes first: its `remoteCMSConfig` is what the functions for
 * the entry, result and promotion banners read, while the footer banner is handed in from outside.
 * The documents are edited elsewhere and so are taken as unknown, with members checked before use;
 * a banner that doesn't fit is left out and doesn't raise an error.
 */
import { runCameraAction } from '@/components/shared/tickets/camera/cameraDocument'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { isActionType } from '@/core/constants'
import { fillHosts } from '@/core/configuration/hostPlaceholders'
import { fetchDocument } from '@/core/http/fetchDocument'
import { isRecord } from '@/core/isRecord'
import { readText } from '@/core/readText'
import { settledWithin } from '@/core/settledWithin'
import { recordsIn } from '@/services/games/answerMembers'
import { runAfterUpdate } from '@/services/navigation/configuredActions'
import type { VerificationMessages } from '@/services/verification/verificationMessages'
import type { PromoBanner, TrackedPromoBanner } from '../components/PromoPopup/promoBanner'

type Configuration = Record<string, unknown>

/** The verification can do without its banners, and a shop often has hardly any signal. */
const PATIENCE_MS = 4_000

export interface VerificationDocuments {
  remoteCMSConfig: Configuration
  messages: VerificationMessages
}

/** Fails when the messages cannot be had. */
export async function loadVerificationDocuments(): Promise<VerificationDocuments> {
  const { verificaVinciteConfiguration, fileVerificaVinciteData } = ZEVO_CONFIGURATIONS
  let remoteCMSConfig: Configuration = {}
  // Writes to the variable outside and returns nothing, so that the empty configuration simply
  // stays in place if the document is late or isn't a record.
  const loadConfiguration = async () => {
    const document = await fetchDocument(verificaVinciteConfiguration)
    if (isRecord(document)) remoteCMSConfig = fillHosts(document)
  }
  // Both requests start together. Only the messages are waited for without the time limit, and a
  // failure to fetch them rejects the whole.
  const [file] = await Promise.all([
    fetchDocument(fileVerificaVinciteData),
    settledWithin(PATIENCE_MS, loadConfiguration()),
  ])
  if (!isRecord(file)) throw new TypeError('the verification has no messages')
  // Taken from the configuration, whose hosts are already filled. The message file is spread after
  // it, so a `cmsMessages` member of its own would win.
  const cmsMessages = remoteCMSConfig.messages
  return {
    remoteCMSConfig,
    messages: { ...(isRecord(cmsMessages) && { cmsMessages }), ...fillHosts(file) },
  }
}

/** A picture button below the code. */
export interface EntryBanner {
  picture: string
  /** Names the picture for those who cannot see it. */
  title: string
  run: () => void
}

export function entryBanners({ digita_manualmente: entry }: Configuration): EntryBanner[] {
  const banners = recordsIn(isRecord(entry) ? entry.banners : undefined)
  return banners.flatMap(({ enabled, image_url: picture, title, action }) => {
    // An empty list makes `flatMap` drop the entry, so a button without a picture or an action
    // never gets to the screen.
    if (!enabled || typeof picture !== 'string' || !isRecord(action)) return []
    const { type } = action
    // The type is checked only on the tap: a banner with an unknown type is still shown, but does
    // nothing.
    const run = () => isActionType(type) && runAfterUpdate(type, action)
    return [{ picture, title: readText(title), run }]
  })
}

/** The camera's own banner stays in sight while its code is typed. */
export function readFooterBanner(banner: unknown): EntryBanner | undefined {
  if (!isRecord(banner) || !banner.linkImage || typeof banner.linkImage !== 'string')
    return undefined
  return {
    picture: banner.linkImage,
    title: readText(banner.title),
    run: () => runCameraAction(banner),
  }
}

/** What stands under the result of a game. */
export function resultBanner({ banner }: Configuration, gameKey: string): object | undefined {
  // The key has to be equal and the first match wins, so a banner for `10EMARBO` isn't shown for
  // `10EMARBO_MULTIBET`.
  return recordsIn(banner).find(({ typeGame }) => typeGame === gameKey)
}

type PopupTheme = 'dieciEmarbo' | 'marbo' | 'dorabella'

/**
 * Holds only the games that differ from the `marbo` theme, which `getPromoBanner` uses for any
 * other key.
 */
const POPUP_THEMES: Partial<Record<string, PopupTheme>> = {
  '10EMARBO': 'dieciEmarbo',
  DORABELLA: 'dorabella',
}

export type ReceiptPromoBanner = TrackedPromoBanner & { classNameType: PopupTheme }

/** The popup over the result of a game; the entry's own words for it go first. */
export function getPromoBanner(
  { promo_banner: promotions }: Configuration,
  gameKey: string,
): ReceiptPromoBanner | undefined {
  // `includes` serves both shapes: in a list the key has to equal an element, in a string it is
  // searched for as a part. The first fitting entry is taken.
  const entry = recordsIn(promotions).find(({ typeGame }) =>
    Array.isArray(typeGame) || typeof typeGame === 'string' ? typeGame.includes(gameKey) : false,
  )
  if (!entry) return undefined
  const classNameType = POPUP_THEMES[gameKey] ?? 'marbo'
  // The trace spells one theme differently: for `10EMARBO` the class is `dieciEmarbo`, but the
  // name ends in `:10emarbo`.
  const tracking = {
    eventName: 'VERIFICA_VINCITE:PROMO_POPUP',
    name: `:esito VV ZEVO:${classNameType === 'dieciEmarbo' ? '10emarbo' : classNameType}`,
    type: 'popup esito verifica vincite',
  }
  // The entry is spread last, so a `tracking` or `classNameType` of its own replaces the ones made
  // here.
  return { classNameType, tracking, ...(entry as object as PromoBanner) }
}
