export { default } from './archive10eMarbo.vue'
