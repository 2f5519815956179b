/*
 * Serialises the configuration documents to one JSON string and checks that the section targets
 * found in it are keys of DEEP_LINKS.
 */
import { expect, it } from 'vitest'
import { DEEP_LINKS } from './deepLinks'
import { FOOTER_CONFIG } from './footerConfig'
import { HOME_CONFIG } from './homeConfig'
import { LOTTERY_CHECK, lotteryCheckTexts } from './lotteryCheck'
import { NEWS_INFO } from './newsInfo'
import { NIVARRA_PAGE } from './nivarraPage'
import { PROFILE_CONFIG } from './profileConfig'
import { STORE_CONFIG, STORES_CONFIGURATIONS } from './storeConfig'

it('knows every section that a document offers: a button without its link does nothing', () => {
  const documents = JSON.stringify([
    HOME_CONFIG,
    PROFILE_CONFIG,
    FOOTER_CONFIG,
    STORE_CONFIG,
    STORES_CONFIGURATIONS,
    NEWS_INFO,
    NIVARRA_PAGE,
    LOTTERY_CHECK,
    lotteryCheckTexts(''),
  ])
  // Matches where "target" directly follows "type", so builders of these actions must keep that
  // key order.
  const offered = [...documents.matchAll(/"OPEN-SECTION","target":"([^"]+)"/g)]
  // Without this, a pattern that matched nothing would pass the next check.
  expect(offered).not.toHaveLength(0)
  expect(offered.map(([, target = '']) => target).filter((key) => !(key in DEEP_LINKS))).toEqual([])
})
