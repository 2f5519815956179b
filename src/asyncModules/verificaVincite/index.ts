export { default } from './verificaVincite.vue'
