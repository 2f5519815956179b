/*
 * Holds the fallback content of the store page as plain data: which boxes are visible, their texts
 * and what their buttons open. {hostResource} stands in ordinary strings, so it stays in them
 * literally and has to be replaced by whoever reads the data.
 */
import { openSection } from './entries'
import { FAVORITE_TITLES } from './savedPlays'

const OPEN_SAMPLE_PAGE = {
  type: 'OPEN-LINK-INT',
  target: '{hostResource}info/pages/generiche/template.html',
}
/**
 * Gives the product of each banner in order: six times 10emarbo, twice dorabella, once marbo, so
 * nine banners. `fill` is needed because a new array of length 6 has only holes.
 */
const BANNER_PRODUCTS = [...Array<string>(6).fill('10emarbo'), 'dorabella', 'dorabella', 'marbo']

export const DEFAULT_STORE_FILE = {
  components: {
    QuickGames: { visible: true },
    ServicesPdv: {
      name: 'ServicesPdv',
      visible: false,
      title: 'Servizi in punto vendita',
      contents: [
        {
          name: 'WifiBrivana',
          type: 'infoBox',
          position: 0,
          subTitle: '',
          secondDescription: '',
          logo: '{hostResource}info/assets/img/store/icons/wifi_logo.png',
          description:
            'Scopri la connessione gratuita disponibile in più di 25.000 punti vendita in tutta Italia.',
          buttons: [
            {
              title: 'cerca',
              icon: 'cerca',
              subClass: '',
              action: openSection('storeLocator_WIFI'),
            },
            { title: 'Informazioni', icon: '', subClass: 'info', action: OPEN_SAMPLE_PAGE },
          ],
        },
      ],
    },
    QuickQR: {
      visible: true,
      banners: BANNER_PRODUCTS.map((product) => ({
        url: '{hostResource}info/assets/img/store/placeholder-304x240.svg',
        action: OPEN_SAMPLE_PAGE,
        product,
      })),
    },
    archivioBox: { tip_text: 'testo CMS' },
  },
  View: { Favorite: { Breadcrumb: FAVORITE_TITLES } },
}
