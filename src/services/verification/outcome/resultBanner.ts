/*
 * Finds the banner for a scratch ticket's game in a JSON document fetched from a configured
 * address, and acts on a tap on it. The lookup narrows unknown data step by step and ends in a
 * banner or undefined, so a failed fetch costs the player only the banner. Opening a banner first
 * tracks the tap, then branches on the same `linkType` to a showcase callback, a deep link or a
 * plain content load.
 */
import { fillHosts } from '@/core/configuration/hostPlaceholders'
import { fetchDocument } from '@/core/http/fetchDocument'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { BUS } from '@/core/events/viewBus'

/** What the operator shows under the result of a scratch ticket. */
export interface ResultBoxBanner {
  image: string
  link: string
  linkType: string
}

/** The showcases that a banner can open at a page of theirs. */
export type BannerShowcase = 'vetrinaBigliettiSF' | 'vetrinaSF'

/** The last banner of the file that names the ticket's game. */
export async function callBannerPromo(
  address: string | undefined,
  game: number | string | undefined,
): Promise<ResultBoxBanner | undefined> {
  // A game of 0 or an empty string counts as no game, and nothing is fetched.
  if (!address || !game) return undefined
  try {
    const document = fillHosts(await fetchDocument(address, '_v'))
    const components: unknown = isRecord(document) ? document.components : undefined
    const entries = Array.isArray(components) ? (components as unknown[]) : []
    // Only the last match is read: if it has no usable image the result is undefined, and no
    // earlier entry is tried.
    const data = entries
      .map((entry) => (isRecord(entry) ? entry.data : undefined))
      .findLast((one) => isRecord(one) && gamesOf(one).includes(String(game)))
    return isRecord(data) ? readBanner(data) : undefined
  } catch (error) {
    logInfo('[result banner]', String(error))
    return undefined
  }
}

/**
 * The codes come as one comma-separated value: "12, 34" gives ['12', '34'], so game 34 matches but
 * game 3 does not.
 */
function gamesOf({ gamecode }: Record<string, unknown>): string[] {
  return String(gamecode)
    .split(',')
    .map((code) => code.trim())
}

function readBanner(data: Record<string, unknown>): ResultBoxBanner | undefined {
  const { linkType } = data
  // `promo` switches image and link together, so the two never come from different sets.
  const image = data.promo ? data.promoImage : data.image
  const link = data.promo ? data.promoLinkUrl : data.link
  // An image is required, whereas a missing link becomes an empty string.
  if (typeof image !== 'string' || !image) return undefined
  return { image, link: String(link ?? ''), linkType: String(linkType) }
}

/** Each section has its own way to tell a showcase what it is to begin with. */
export function openBannerLink(
  { image, link, linkType }: ResultBoxBanner,
  codiceBiglietto: string | undefined,
  openShowcase: (showcase: BannerShowcase, link: string) => void,
): void {
  if (linkType === 'pallavista') {
    BUS.emit('TRACKING-ADOBE-INTERACTION', 'VV_BANNER_PALLAVISTA', { url_immagine: image })
  } else {
    BUS.emit('TRACKING-ADOBE-INTERACTION', 'VV_BANNER_SCF', { file_immagine: image })
  }

  switch (linkType) {
    case 'scf':
      return openShowcase('vetrinaBigliettiSF', link)
    case 'scfonline':
      return openShowcase('vetrinaSF', link)
    case 'Nivarra':
      return BUS.emit('OPEN-DEEP-LINK', 'vetrinaNivarra')
    case 'pallavista':
      // Stored before the deep link goes out, so that the code is already there when the section
      // opens.
      if (codiceBiglietto) {
        sessionStorage.setItem(ZEVO_CONFIGURATIONS.nameSaveScontrinoPallavista, codiceBiglietto)
      }
      return BUS.emit('OPEN-DEEP-LINK', 'pallavista')
    // Any other type loads the link itself, inside the app unless the type is 'external'.
    default:
      return BUS.emit('LOAD-CONTENT', {
        link,
        target: linkType === 'external' ? 'external' : 'internal',
      })
  }
}
