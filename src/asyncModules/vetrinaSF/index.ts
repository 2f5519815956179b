export { default } from './vetrinaSF.vue'
