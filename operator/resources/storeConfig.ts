/*
 * Derives the store settings from the app's built-in ones, so that only the differences are
 * written out. The built-in settings are made once, with the same placeholder for both origins.
 * One export adds shop boxes behind the cart's own components; the other picks parts of the
 * defaults and alters them. The copies are shallow: parts that are not replaced remain the same
 * objects as in BUILT_IN.
 */
import { builtInStores } from '../../src/services/store/builtIn'
import { entry, openSection } from '../../src/services/store/builtIn/entries'

const BUILT_IN = builtInStores({ services: '{partnerOrigin}', receipts: '{partnerOrigin}' })
const { components, View } = BUILT_IN.defaultConfigCMS

/**
 * The boxes follow the cart's own in this order. The second argument runs from 4 to 7 in step with
 * it, so a box put in between means renumbering those after it.
 */
const SHOP_BOXES = [
  entry(
    'NearPdv',
    4,
    {
      query_slgraph: {
        query:
          'query ($latitudine: Float!, $longitudine: Float!) { list(latitudine: $latitudine, longitudine: $longitudine) { pdvs { id_ps categoria indirizzo business } } }',
        variables: {},
      },
      numberShowNearPdv: 4,
      empty_text: 'Nessun punto vendita nelle vicinanze',
    },
    { title: 'Punti vendita vicino a te' },
  ),
  entry(
    'FindPdv',
    5,
    { subtitle: 'Gioca le tue schedine dove ti è più comodo.' },
    { title: 'Cerca un punto vendita' },
  ),
  entry('ServicesPdv', 6, {}),
  entry(
    'YourCards',
    7,
    {
      buttons: [
        { title: 'Preferite', icon: 'ico-heartEmpty', action: openSection('favorite') },
        { title: 'Verifica', icon: 'verifica', action: openSection('verify') },
      ],
    },
    { title: 'Le tue schedine' },
  ),
]

/** `storesConfigurations` of the configuration file: the app's own, and more boxes by the cart. */
export const STORES_CONFIGURATIONS = {
  ...BUILT_IN,
  MyCart: { components: [...BUILT_IN.MyCart.components, ...SHOP_BOXES] },
}

/**
 * Ends up under View.PuntoVendita.Online.Nivarra in the store file. PuntoVendita is set after the
 * spread of View and not merged, so a built-in one would be replaced whole. ServicesPdv, by
 * contrast, spreads its old settings first and sets `visible` alone.
 */
const SAVED_LOTTERY_TICKETS = {
  header_box_text: {
    enable: true,
    text: 'I biglietti Nivarra che hai registrato. Toccane uno per verificarlo di nuovo.',
  },
  empty: 'Nessun biglietto Nivarra registrato',
  tips_box: {
    enable: true,
    title: 'Conserva i tuoi biglietti',
    text: 'Per riscuotere un premio serve il biglietto originale.',
  },
  end_text: "L'edizione Nivarra è terminata. A presto!",
}

/** The store file, info/data/config/storeConfig.json. */
export const STORE_CONFIG = {
  components: { ...components, ServicesPdv: { ...components.ServicesPdv, visible: true } },
  View: { ...View, PuntoVendita: { Online: { Nivarra: SAVED_LOTTERY_TICKETS } } },
  HomeStore: { pageOptions: BUILT_IN.HomeStore.pageOptions },
  globalOptions: {
    kdv_not_in_range_text: 'La vendita dei biglietti Nivarra è terminata. A presto!',
  },
}
