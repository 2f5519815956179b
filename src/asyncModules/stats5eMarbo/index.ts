export { default } from './stats5eMarbo.vue'
