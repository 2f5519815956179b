export { default } from './template.vue'
