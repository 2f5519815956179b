export { default } from './dieciEmarbo.vue'
