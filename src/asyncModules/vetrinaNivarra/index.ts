export { default } from './vetrinaNivarra.vue'
