export { default } from './marbo.vue'
