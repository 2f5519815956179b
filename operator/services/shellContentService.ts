import type { Operator } from '../Operator'
import { FOOTER_CONFIG } from '../resources/footerConfig'
import { TUTORIAL_CONFIG } from '../resources/tutorialConfig'

/** What stands around the screens: the footer and the tutorial. */
export function shellContentService(operator: Operator) {
  operator.serveDocument('info/data/config/footerConfig.json', () => FOOTER_CONFIG)
  operator.serveDocument('info/data/config/tutorialConfig.json', () => TUTORIAL_CONFIG)
}
