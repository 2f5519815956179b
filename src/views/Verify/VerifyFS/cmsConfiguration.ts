/*
 * Fetches the operator's file and picks from it what surrounds a ticket's outcome: a promotion for
 * the game and a picture for game and result. `getCMSConfiguration` is the entry; its two helpers
 * read separate members of the same document. They differ in strictness, as `getPromoBanner`
 * throws on a malformed list, which costs the picture too, while `getBackGround` just returns
 * undefined.
 */
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { fillHosts } from '@/core/configuration/hostPlaceholders'
import { fetchDocument } from '@/core/http/fetchDocument'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import type { InstantTicketResult } from '@/services/verification/scratch/instantTicketAnswer'
import type { PromoBanner, TrackedPromoBanner } from '../components/PromoPopup/promoBanner'

type Game = number | string

interface ResultSurroundings {
  promoBanner?: TrackedPromoBanner
  /** The picture behind the outcome. */
  picture?: string
}

/** What the operator's file has for the result of a game's ticket; a faulty file brings nothing. */
export async function getCMSConfiguration(
  game: Game,
  result: InstantTicketResult,
): Promise<ResultSurroundings> {
  try {
    const address = ZEVO_CONFIGURATIONS.verificaVinciteScfConfiguration
    const { promo_banner, backgrounds } = fillHosts(await fetchDocument(address)) as Record<
      string,
      unknown
    >
    return {
      promoBanner: getPromoBanner(promo_banner, game),
      picture: getBackGround(backgrounds, game, result),
    }
  } catch (error) {
    logInfo('[verifyFS] configuration', String(error))
    return {}
  }
}

/** Part of the text is enough; a list names each game whole. */
function getPromoBanner(entries: unknown, game: Game): TrackedPromoBanner | undefined {
  if (!Array.isArray(entries)) throw new TypeError('promo_banner is missing')
  // `filter` visits the entries after the first match as well, so one without a gamecode throws
  // even when an earlier one fits. As text, `'17'` matches game 7; as a list, `['17']` does not.
  const matching = (entries as (PromoBanner & { gamecode: unknown })[]).filter(({ gamecode }) => {
    if (Array.isArray(gamecode)) return gamecode.map(String).includes(String(game))
    if (gamecode === undefined) throw new TypeError('a promotion has no gamecode')
    return String(gamecode).includes(String(game))
  })
  const [entry] = matching
  if (!entry) return undefined
  const tracking = {
    eventName: 'VERIFICA_VINCITE:PROMO_POPUP',
    name: `$event$:esito VV ScF:${game}`,
    type: 'popup esito verifica vincite',
  }
  return { ...entry, tracking }
}

function getBackGround(
  backgrounds: unknown,
  game: Game,
  result: InstantTicketResult,
): string | undefined {
  if (!isRecord(backgrounds)) return undefined
  const { types, gameCodeList } = backgrounds
  if (!isRecord(types) || !isRecord(types.DEFAULT) || !Array.isArray(gameCodeList)) return undefined

  // Not trimmed: a code after a blank counts for no group.
  const group = (gameCodeList as unknown[]).find(
    (entry) => isRecord(entry) && String(entry.gamecodes).split(',').includes(String(game)),
  )
  const own = isRecord(group) ? types[String(group.type)] : undefined
  // Tried in order: the group's picture for this result, the common one for it, then the common
  // default. An empty string counts as missing.
  const pictures = [isRecord(own) && own[result], types.DEFAULT[result], types.DEFAULT.DEFAULT]
  const picture = pictures.find((one) => typeof one === 'string' && one)
  // The time changes the address from call to call, so a cached picture is not reused.
  return picture ? `${String(picture)}?v=${Date.now()}` : undefined
}
