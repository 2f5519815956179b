import FindPdv from './FindPdv.vue'
import NearPdv from './NearPdv.vue'
import ServicesPdv from './ServicesPdv.vue'
import YourCards from './YourCards.vue'

/** The boxes that lead to a point of sale, by `componentName`: a part of the cart screen's table. */
export const SHOP_BOXES = { YourCards, FindPdv, ServicesPdv, NearPdv }
