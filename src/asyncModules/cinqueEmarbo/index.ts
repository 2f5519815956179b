export { default } from './cinqueEmarbo.vue'
