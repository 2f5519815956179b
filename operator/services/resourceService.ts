/*
 * Registers the fixed documents, pages and scripts that the app loads from the resource host. The
 * scripts are read from disk and completed once, when the module loads; documents are given as
 * functions, so those that depend on the clock or on digests can change later. Each goes out
 * through the operator as a document, a plain answer or code.
 */
import { readFileSync } from 'node:fs'
import { html, text, xml } from '../answers'
import { prizeTables } from '../draws/tenNumbersPrizes'
import type { Operator } from '../Operator'
import { APP_TRACKING_ADOBE } from '../resources/appTrackingAdobe'
import { CLOUD_SETTINGS } from '../resources/cloudSettings'
import { CONFIGURATIONS } from '../resources/configurations'
import { HOME_CONFIG } from '../resources/homeConfig'
import { infoPageHtml } from '../resources/infoPages'
import { NEWS_INFO } from '../resources/newsInfo'
import { NIVARRA_PAGE } from '../resources/nivarraPage'
import { retailerListXml } from '../resources/retailers'
import { NEWS_SLIDES, TOP_WIN_SLIDES } from '../resources/slideFiles'
import { totalWins } from '../resources/totalWins'
import { TRACKING_DATA } from '../resources/trackingData'
import { TRACKING_DATA_ADOBE } from '../resources/trackingDataAdobe'

/** Documents that hold nothing yet but must be there. */
const PLAIN_DOCUMENTS = {
  'static/gameProposals.json': {},
}

/**
 * The path is resolved against this module, not the working directory. The read is synchronous, so
 * a missing file stops the module from loading.
 */
const codeFile = (name: string) =>
  readFileSync(new URL(`../resources/code/${name}`, import.meta.url), 'utf8')

/**
 * The script names its prize tables by placeholders, and the tables are written in as JSON. Each
 * replace changes the first match only and leaves the text as it is when there is none, so the
 * script must keep the exact wording "= DRAW_PRIZES" and "= EXTRA_PRIZES".
 */
const DIECI_EMARBO_CALCULATOR = codeFile('calcoloMinMax10eMarbo_singola.js')
  .replace('= DRAW_PRIZES', `= ${JSON.stringify(prizeTables(20))}`)
  .replace('= EXTRA_PRIZES', `= ${JSON.stringify(prizeTables(15))}`)
const MARBO_CALCULATOR = codeFile('calcoloMinMax_singolaGiocata_DedadudoziV2.js')

/** Configuration files, info pages and downloaded code of the resource host. */
export function resourceService(operator: Operator) {
  // The inner spread keeps the other configurations while `integrity` is added or replaced. The
  // digests are taken inside the function, when the document is built, not during setup.
  operator.serveDocument('static/configurations.json', () => ({
    ...CONFIGURATIONS,
    configurations: {
      ...CONFIGURATIONS.configurations,
      integrity: { value: operator.resources.digests() },
    },
  }))
  operator.serveDocument('info/data/config/homeConfig.json', () => HOME_CONFIG)
  operator.serveDocument('info/data/config/newsInfo.json', () => NEWS_INFO)
  operator.serveDocument('info/data/config/nivarra.json', () => NIVARRA_PAGE)
  operator.serveDocument('info/data/config/totalwins.mobile.json', () =>
    totalWins(operator.clock.now()),
  )
  operator.serveDocument('info/data/news.json', () => NEWS_SLIDES)
  operator.serveDocument('info/data/topWins.json', () => TOP_WIN_SLIDES)
  operator.serveDocument('static/trackingData.json', () => TRACKING_DATA)
  operator.serveDocument('static/trackingDataAdobe.json', () => TRACKING_DATA_ADOBE)
  operator.serveDocument('static/appTrackingAdobe.json', () => APP_TRACKING_ADOBE)
  for (const [name, document] of Object.entries(PLAIN_DOCUMENTS)) {
    operator.serveDocument(name, () => document)
  }

  operator.answer('GET', '/cloud/remoteConfig.json', () => CLOUD_SETTINGS)
  operator.answer('GET', '/app/static/rivenditori.xml', () =>
    xml(operator.fillPartnerOrigin(retailerListXml())),
  )

  // Pages lie two or three levels deep. The parts are joined in the order of the address, so
  // section a, sub b and page c look up "a/b/c"; a name without a page answers 404.
  for (const path of [':section/:sub', ':section/:sub/:page']) {
    operator.answer('GET', `/app/info/pages/${path}.html`, ({ params }) => {
      const page = infoPageHtml(Object.values(params).join('/'))
      return page ? html(page) : text('Pagina non trovata', 404)
    })
  }

  // These are plain strings, not templates: serveCode receives the text {hostService} literally.
  operator.serveCode(
    '{hostService}/vetrinaDieciEMarbo/calcoloVincitePotenziali/calcoloMinMax10eMarbo_singola.js',
    DIECI_EMARBO_CALCULATOR,
  )
  operator.serveCode(
    '{hostService}/vetrinaMarbo/calcoloVincitePotenziali/calcoloMinMax_singolaGiocata_DedadudoziV2.js',
    MARBO_CALCULATOR,
  )
}
