export { default } from './verificaVinciteSF.vue'
