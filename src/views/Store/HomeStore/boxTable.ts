import Breadcrumb from '@/components/ui/Breadcrumb.vue'
import ArchivioGiocate from './boxes/ArchivioGiocate.vue'
import GiocatePDV from './boxes/GiocatePDV.vue'
import GiocoOnline from './boxes/GiocoOnline.vue'
import PreferiteCercaPDV from './boxes/PreferiteCercaPDV.vue'
import ScansioneScontrino from './boxes/ScansioneScontrino.vue'
import ArchivioBox from './summaries/ArchivioBox.vue'
import ArchivioBoxOnline from './summaries/ArchivioBoxOnline.vue'
import CartBox from './summaries/CartBox.vue'
import PreferiteBox from './summaries/PreferiteBox.vue'

/** What the operator's layout can place on the store's home, by `componentName`. */
export const HOME_STORE_BOXES = {
  Breadcrumb,
  scansioneScontrino: ScansioneScontrino,
  archivioGiocate: ArchivioGiocate,
  giocatePDV: GiocatePDV,
  preferite_cercaPDV: PreferiteCercaPDV,
  giocoOnline: GiocoOnline,
  preferiteBox: PreferiteBox,
  archivioBoxOnline: ArchivioBoxOnline,
  archivioBox: ArchivioBox,
  cartBox: CartBox,
}
